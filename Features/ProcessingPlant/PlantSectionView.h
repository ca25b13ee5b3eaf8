#pragma once

#include "Features/ProcessingPlant/PlantTrade.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/UI/Scenery.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "UI/Items/ItemTile.h"
#include "UI/Items/ModuleFilterBar.h"

namespace vettle {

// The yield of the selection in one currency. A change is animated.
class PlantYield : public View {
public:
    CurrenciesType Type() const { return _type; }
    void Show(int amount);

private:
    Setting<CurrenciesType> _type{this, "type", CurrenciesType::ScrapDust};
    Part<Image> _icon{this, "icon"};
    Part<Label> _amount{this, "amount"};
    int _shown = 0;
    LatestTween _counting;
};

// One tab of the plant: the player selects items, sees their yield, and converts them.
class PlantSectionView : public View {
public:
    Event<> tabPressed;

    void Construct(); // once, when the window opens
    void SortByLowestRarity() { _sort = {ItemsSortCriterion::Rarity, ItemsSortDirection::Ascending}; }
    void Show();
    void Hide();
    const PlantTrade& GetTrade() const { return TradeOf(_kind); }

private:
    void RefreshFromModel();
    Task<> BuildCellsAsync();
    void FilterAndSort();
    void RefreshYields();
    void ShowSheets();
    void RefreshAutoButton();

    void OnCellPressed(const PlantItem& item, RewardItemViewBase& cell);
    void AskForAmount(const PlantItem& item, RewardItemViewBase& cell);
    void OnSortPressed();
    void OnInfoPressed();
    Task<> TradeAsync();

    struct Cell {
        PlantItem item;
        RewardItemViewBase* view;
    };

    Setting<PlantTradeKind> _kind{this, "kind"};
    Part<TwoStatesButton> _tabButton{this, "tabButton"};
    Part<View> _content{this, "content"};
    Part<ModuleFilterBar> _filterBar{this, "filterBar", Required, "content"};
    Part<Button> _sortButton{this, "sortButton", Required, "content"};
    Part<ScrollView> _list{this, "list", Required, "content"};
    Part<Label> _emptyText{this, "emptyText", Required, "content"};
    PartList<ItemTile> _sheets{this, "sheets", 3, "content"}; // between the machine's teeth
    Part<Scenery> _heap{this, "heap", Optional, "content"};   // of dust, below the sheets
    PartList<PlantYield> _yields{this, "yields", 1, "content"};
    Part<Button> _infoButton{this, "infoButton", Required, "content"};
    Part<TwoStatesButton> _tradeButton{this, "tradeButton", Required, "content"};
    Part<Label> _resetLevelText{this, "resetLevelText", Optional, "content"}; // only for modules
    Part<TwoStatesButton> _autoConvertButton{this, "autoConvertButton", Optional, "content"};

    std::vector<Cell> _cells;
    PlantSelection _selected;
    ModuleType _filter{};
    ItemsSortMode _sort;
    RewardItemViewBase* _amountCell = nullptr; // its tooltip asks for an amount; null after the next tap on a cell
    Latest _building;
};

} // namespace vettle
