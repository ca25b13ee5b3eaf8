#include "Features/Shop/OffersGroupContents.h"

#include "Features/Shop/ShopWindow.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/UI/LayoutGroup.h"
#include "Platform/Values/Format.h"
#include "Services/Offers/OfferService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Shop/ShopOffersQueries.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/NotificationsData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Controls/Translate.h"

namespace vettle {
namespace {

LocalizationKey NameOfTab(const ShopTab& tab) {
    const std::string key = tab.tabAssetKey ? tab.tabAssetKey->value.String() : "";
    const auto data = Services().assetLoader.LoadNow<ShopTabStaticData>(key);
    if (data) return data.Asset().nameLocalizationKey;
    LogError(Format("Failed to load shop tab TabAssetKey {0} asset", key));
    return {};
}

RewardSource SourceInShop(const OfferInGroup& offer) {
    return ShopRewardSource(Services().backend.Player().Config(), *offer.offer);
}

std::vector<OfferInGroup> OffersOf(const ShopTab& tab) {
    return Services().offers.GetOffersByPlacementIds(tab.placementIds.Items());
}

ShopSectionNotificationType BadgeOfTab(const SectionId& section, const ShopTab& tab) {
    const PlayerModel& player = Services().backend.Player();
    if (HasPurchasableOffer(tab.placementIds, player, true)) return ShopSectionNotificationType::GiftBox;
    const SectionTabId id{section, tab.tabId};
    const NotificationsData& seen = player.Notifications();
    const bool isNew = !seen.visitedShopPlacements.Contains(id) || seen.unseenActivationTabs.Contains(id);
    return isNew ? ShopSectionNotificationType::Attention : ShopSectionNotificationType::None;
}

} // namespace

void ShopShelf::Show(const ShopTab& tab) {
    _nameText->text = Translate(NameOfTab(tab));
    OffersContent& offers = Attach<OffersContent>(*_cards, SourceInShop);
    offers.Show(OffersOf(tab));
    LayoutGroup& row = *_cards->GetLayoutGroup();
    const float gaps = static_cast<float>(std::max(1, offers.Count() - 1));
    const float overhang = row.Measure(_cards->Size().x).x - _cards->Size().x;
    // Moves the cards closer together until all fit.
    if (overhang > 0) row.spacing = row.spacing.Get() - Vector2{overhang / gaps, 0};
}

void ShopGroupContentCurrency::Initialize(const ShopSection& section, UICurrencyComponent&) {
    for (const ShopTab* tab : GetOfferTabs(*section.config, Services().backend.Player()))
        _shelf.Instantiate(_contentRoot->Content()).Show(*tab);
}

void ShopGroupContentTabs::Initialize(const ShopSection& section, UICurrencyComponent&) {
    _section = section;
    _gifts = &Attach<OffersContent>(*_giftsPlace, SourceInShop);
    _offers = &Attach<OffersContent>(_contentNavigation->Content(), SourceInShop);
    for (OffersContent* list : {_gifts, _offers}) {
        list->countChanged.Add([this] {
            RefreshBadges();
            _nothingMore->SetActive(_offers->Count() == 0 && _gifts->Count() > 0);
            contentUpdated.Raise();
        });
        list->purchased.Add([this] { RefreshBadges(); });
    }
    const PlayerModel& player = Services().backend.Player();
    _tabs = GetOfferTabs(*section.config, player);
    const bool hasRow = !_tabs.empty() && !FindOnlyTab(*section.config, player);
    _tabNavigation->SetActive(hasRow);
    if (hasRow) // the offers begin below the tabs
        _contentNavigation->SetOffsets(_contentNavigation->OffsetMin(),
                                       {_contentNavigation->OffsetMax().x, _tabNavigation->OffsetMin().y});
    for (int i = 0; hasRow && i < std::ssize(_tabs); ++i) {
        const ShopTab& tab = *_tabs[static_cast<std::size_t>(i)];
        ShopOfferTab& button = _tab.Instantiate(_tabNavigation->Content());
        button.name = "Tab_" + tab.tabId.String();
        button.Show({}, Translate(NameOfTab(tab)));
        button.OnClick([this, i] {
            if (i == _selected) return;
            SendShopNavigation(_section.Id(), _tabs[static_cast<std::size_t>(i)]->tabId,
                               ShopPlaceName(_section.Id(), _tabs[static_cast<std::size_t>(_selected)]->tabId));
            Services().audio.PlaySound(GameSound::ClickShopNavigation);
            SelectTab(i);
        });
        _buttons.push_back(&button);
    }
    if (!_tabs.empty()) SelectTab(0);
}

void ShopGroupContentTabs::SelectTab(int index) {
    _selected = index;
    const ShopTab& tab = *_tabs[static_cast<std::size_t>(index)];
    std::vector<OfferInGroup> gifts, offers;
    for (const OfferInGroup& offer : OffersOf(tab)) (IsFreeOffer(*offer.offer) ? gifts : offers).push_back(offer);
    for (const auto& [list, shown] : {std::pair(_gifts, &gifts), std::pair(_offers, &offers)}) {
        list->Clear();
        list->Show(*shown);
    }
    _nothingMore->SetActive(offers.empty() && !gifts.empty());
    for (int i = 0; i < std::ssize(_buttons); ++i) {
        _buttons[static_cast<std::size_t>(i)]->SetSelected(i == index);
        _buttons[static_cast<std::size_t>(i)]->SetDelimiterEnabled(i < std::ssize(_buttons) - 1 && i != index - 1);
    }
    if (!_buttons.empty()) {
        MarkActivationsSeen(Services().backend, {_section.Id(), tab.tabId});
        MarkVisited(Services().backend, {_section.Id(), tab.tabId});
        RefreshBadges();
    }
    contentUpdated.Raise();
}

void ShopGroupContentTabs::RefreshBadges() {
    for (std::size_t i = 0; i < _buttons.size(); ++i) _buttons[i]->ShowBadge(BadgeOfTab(_section.Id(), *_tabs[i]));
}

bool ShopGroupContentTabs::ContentIsEmpty() const { return !_offers || _gifts->Count() + _offers->Count() == 0; }

} // namespace vettle
