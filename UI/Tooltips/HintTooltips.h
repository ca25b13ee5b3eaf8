// Tooltips in which the player makes a choice.
#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Button.h"
#include "UI/Tooltips/UITooltip.h"

namespace vettle {

VETTLE_ENUM(ItemsSortCriterion, Level, Amount, Rarity);
VETTLE_ENUM(ItemsSortDirection, Descending, Ascending);

struct ItemsSortMode {
    ItemsSortCriterion criterion{};
    ItemsSortDirection direction{};

    bool operator==(const ItemsSortMode&) const = default;
};

// Keeps the order of equal items. To sort by two keys, sort by the less important one first.
template <std::ranges::random_access_range List> void OrderBy(List& list, auto&& key, ItemsSortDirection direction) {
    if (direction == ItemsSortDirection::Descending)
        std::ranges::stable_sort(list, std::ranges::greater(), key);
    else
        std::ranges::stable_sort(list, std::ranges::less(), key);
}

struct ItemsSortingPayload : TooltipPayload {
    std::vector<ItemsSortCriterion> criteria = {};
    ItemsSortMode current = {};
    std::function<void(ItemsSortMode)> selected = {};
};

class ItemsSortingRow : public View {
public:
    Part<Label> label{this, "label"};
    Part<Button> descending{this, "descending"};
    Part<Button> ascending{this, "ascending"};
};

class ItemsSortingTooltip : public UITooltip<ItemsSortingPayload> {
public:
    bool IsInteractive() const override { return true; }

private:
    void Initialize() override;
    void Bind(Button& option, ItemsSortMode mode);

    Template<ItemsSortingRow> _row{this, "row"};
};

struct SelectItemsAmountPayload : TooltipPayload { // `description` is the cost of one item
    std::string costIcon = {};
    int initialAmount = 1;
    int maxAmount = 1;
    std::function<void(int)> amountChanged = {};
    std::function<void()> closed = {};
};

class SelectItemsAmountTooltip : public UITooltip<SelectItemsAmountPayload> {
public:
    bool IsInteractive() const override { return true; }
    int Amount() const { return _amount; }

private:
    void Initialize() override;
    void OnDisabled() override;
    void AddStep(Button& button, std::function<int()> amount);
    void SetAmount(int amount);
    void RefreshButtons();

    Part<Image> _costIcon{this, "costIcon"};
    Part<View> _steps{this, "steps"};
    Part<Button> _minButton{this, "minButton", Required, "steps"};
    Part<Button> _minusOneButton{this, "minusOneButton", Required, "steps"};
    Part<Label> _amountText{this, "amountText", Required, "steps"};
    Part<Button> _plusOneButton{this, "plusOneButton", Required, "steps"};
    Part<Button> _maxButton{this, "maxButton", Required, "steps"};

    int _maxAmount = 1;
    int _amount = 1;
    int _displayedAmount = 1; // counts to `_amount`
    LatestTween _amountTween;
};

} // namespace vettle
