#include "Features/Promotions/PromoCornerItemsView.h"

#include "Features/Promotions/PromoPopupController.h"
#include "Services/GameServices.h"
#include "Services/Sound/AudioService.h"

namespace vettle {

void PromoCornerEntryViewBase::OnCreated() {
    SetNotification(false, false);
    _entryButton->OnClick([this] {
        Services().audio.PlaySound(GameSound::ClickTab);
        OnEntryClicked();
    });
}

void PromoCornerEntryViewBase::SetNotification(bool isGift, bool isAttention) {
    _giftNotify->SetActive(isGift);
    _attentionNotify->SetActive(isAttention && !isGift);
}

void PromoCornerEntryViewBase::OnEntryExpired() {
    SetActive(false);
    expired.Raise();
}

void PromoCornerItemsView::OnCreated() {
    for (const auto& [source, kind] : Services().promotions.corner)
        if (kind.listen) kind.listen(_sources, [this] { RefreshItems(); });
    RefreshItems();
}

// If an entry can't be created, its place stays empty.
void PromoCornerItemsView::RefreshItems() {
    for (const Handle<PromoCornerEntryViewBase>& entry : _entries)
        if (entry) entry->Destroy();
    _entries.clear();

    std::vector<PromoCornerItem> items;
    for (const auto& [source, kind] : Services().promotions.corner)
        std::ranges::move(kind.items(_promoLocation), std::back_inserter(items));
    std::ranges::stable_sort(items, {}, &PromoCornerItem::priority);
    for (const PromoCornerItem& item : items | std::views::take(_maxPromosToShow.Get())) {
        PromoCornerEntryViewBase* const entry = item.create(*_promosParent);
        if (!entry) continue;
        entry->SetPromoLocation(_promoLocation);
        entry->expired.Add([entry] { entry->Destroy(); });
        _entries.push_back(Handle(*entry));
    }
}

} // namespace vettle
