#include "UI/Tooltips/HintTooltips.h"

#include "Platform/Engine/UI/EventSystem.h"
#include "Services/Sound/AudioService.h"
#include "UI/Controls/Translate.h"
#include "UI/Tooltips/UITooltipManager.h"

namespace vettle {
namespace {

constexpr int kMinAmount = 1;
constexpr Duration kCounting = Seconds(0.2);

const char* GetLabelKey(ItemsSortCriterion criterion) {
    switch (criterion) {
    case ItemsSortCriterion::Level: return "feature_roster_btn_text_sort_lvl";
    case ItemsSortCriterion::Amount: return "feature_sort_by_amount";
    case ItemsSortCriterion::Rarity: return "feature_sort_by_rarity";
    }
    throw std::out_of_range("criterion");
}

} // namespace

void ItemsSortingTooltip::Initialize() {
    for (const ItemsSortCriterion criterion : payload.criteria) {
        const ItemsSortingRow& row = _row.Instantiate(*this);
        row.label->text = Translate(GetLabelKey(criterion));
        Bind(*row.descending, {criterion, ItemsSortDirection::Descending});
        Bind(*row.ascending, {criterion, ItemsSortDirection::Ascending});
    }
}

void ItemsSortingTooltip::Bind(Button& option, ItemsSortMode mode) {
    if (mode == payload.current) {
        option.SetBox("steel");
        option.interactable = false;
        option.colors = ButtonColors{.normal = {}, .disabled = {}};
    }
    option.OnClick([this, mode] {
        if (payload.selected) payload.selected(mode);
        Services().tooltips.DestroyCurrentTooltip();
    });
}

void SelectItemsAmountTooltip::Initialize() {
    // declares interest in drags, so that the list behind does not scroll
    Pointer().dragBegun.Add([](const PointerEvent&) {});
    _maxAmount = std::max(kMinAmount, payload.maxAmount);
    _displayedAmount = _amount = std::clamp(payload.initialAmount, kMinAmount, _maxAmount);
    _costIcon->sprite = payload.costIcon;
    _costIcon->SetActive(!payload.costIcon.empty());
    _amountText->text = std::to_string(_amount);
    AddStep(*_minButton, [] { return kMinAmount; });
    AddStep(*_minusOneButton, [this] { return _amount - 1; });
    AddStep(*_plusOneButton, [this] { return _amount + 1; });
    AddStep(*_maxButton, [this] { return _maxAmount; });
    RefreshButtons();
}

// A button whose step changes nothing can still be pressed. It then plays another sound.
void SelectItemsAmountTooltip::AddStep(Button& button, std::function<int()> amount) {
    button.OnClick([this, amount = std::move(amount)] {
        const int next = std::clamp(amount(), kMinAmount, _maxAmount);
        Services().audio.PlaySound(next == _amount ? GameSound::ClickInactiveButton : GameSound::ClickItem);
        SetAmount(next);
    });
}

void SelectItemsAmountTooltip::SetAmount(int amount) {
    if (amount == _amount) return;
    _amount = amount;
    RefreshButtons();
    const auto show = [this](int shown) {
        _displayedAmount = shown;
        _amountText->text = std::to_string(shown);
    };
    _amountTween.Start(ChangeFrom(_displayedAmount, _amount, kCounting, show), {.clock = Clock::Real});
    if (payload.amountChanged) payload.amountChanged(_amount);
}

void SelectItemsAmountTooltip::RefreshButtons() {
    constexpr float kInactive = 0.45f;
    for (Button* button : {&*_minButton, &*_minusOneButton}) button->group.alpha = _amount > kMinAmount ? 1 : kInactive;
    for (Button* button : {&*_plusOneButton, &*_maxButton}) button->group.alpha = _amount < _maxAmount ? 1 : kInactive;
}

void SelectItemsAmountTooltip::OnDisabled() {
    _amountTween.Kill();
    if (const auto closed = std::exchange(payload.closed, {})) closed();
}

} // namespace vettle
