#include "Features/ProcessingPlant/PlantSectionView.h"

#include "Features/ProcessingPlant/PlantPopups.h"
#include "Services/Player/CurrenciesResourceProvider.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/ExecuteAndCatch.h"
#include "Services/Texts/Amounts.h"
#include "Services/Texts/NameKeys.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Modules/InventoryMessages.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/ProcessingPlant/ProcessingPlantData.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "UI/Controls/Lists.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/KeepUpToDate.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Rewards/RewardItemView.h"
#include "UI/Rewards/RewardScreens.h"
#include "UI/Tooltips/UITooltipManager.h"

namespace vettle {
namespace {

constexpr int kCellsInAFrame = 5;
constexpr int kFirstLevel = 1; // as shown to the player
constexpr Duration kCountingLength = Seconds(0.3);

std::string DustSprite() {
    const auto* const looks = Services().resourceContainer.GetResourceProvider<CurrenciesResourceProvider>();
    const StandaloneCurrencyStaticData* const look = looks ? looks->GetStaticData(CurrenciesType::ScrapDust) : nullptr;
    return look ? look->commonData.sprite.String() : "";
}

} // namespace

void PlantYield::Show(int amount) {
    _counting.Kill(); // it may still be counting to an older value
    if (amount == _shown) return;
    _counting.Start(ChangeFrom(0.0, 1.0, kCountingLength, [this, from = _shown, amount](double share) {
        _shown = share < 1 ? from + static_cast<int>(share * (amount - from)) : amount;
        _amount->text = "+" + FormattedAmount(_shown);
    }));
}

void PlantSectionView::Construct() {
    _sort = {GetTrade().criteria[0], ItemsSortDirection::Descending};
    _tabButton->OnClick([this] { tabPressed.Raise(); });
    Listen(_filterBar->filterChanged, [this](ModuleType type) {
        _filter = type;
        FilterAndSort();
    });
    _filterBar->SetFilter(_filter);
    _sortButton->OnClick([this] { OnSortPressed(); });
    _infoButton->OnClick([this] { OnInfoPressed(); });
    _tradeButton->OnClick([this] {
        if (_selected.IsEmpty()) return Services().audio.PlaySound(GameSound::ClickInactiveButton);
        GivePressFeedback(GameSound::ClickTab);
        TradeAsync();
    });
    if (_resetLevelText) _resetLevelText->text = Translate("feature_processing_plant_txt_reset_modules", kFirstLevel);
    if (_autoConvertButton)
        _autoConvertButton->OnClick([this] {
            GivePressFeedback(GameSound::ClickTab);
            Services().popups.EnqueueLast<ProcessingPlantAutoConversionPopup>({[this] { RefreshAutoButton(); }});
        });
    using Self = PlantSectionView;
    KeepUpToDate<&Self::RefreshFromModel, BlueprintUpdateMessage, ModuleLevelResetMessage, ModuleLevelUpMessage>(*this);
    Hide();
}

void PlantSectionView::Show() {
    _content->SetActive(true);
    _tabButton->SetSubViewsState(true);
    RefreshFromModel();
    RefreshAutoButton();
}

void PlantSectionView::Hide() {
    _building.End();
    _content->SetActive(false);
    _tabButton->SetSubViewsState(false);
}

// Selected items stay selected as far as the player still has them. Several messages of one action rebuild the list
// only once.
void PlantSectionView::RefreshFromModel() {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    if (!player) return;
    PlantSelection kept;
    for (const PlantItem& item : GetTrade().list(*player))
        if (const int* const amount = _selected.Find(item.id)) kept[item.id] = std::min(*amount, item.amount);
    _selected = std::move(kept);
    if (_content->IsActive()) _building.Start([this] { return BuildCellsAsync(); });
}

Task<> PlantSectionView::BuildCellsAsync() {
    co_await NextFrame();
    PlantItems items = GetTrade().list(Services().backend.Player());
    SortForPlant(items, _sort);
    // Cells of unchanged items stay, so that the list keeps its place.
    std::erase_if(_cells, [&](const Cell& cell) {
        if (std::erase(items, cell.item) > 0) return false;
        cell.view->DestroyAtOnce();
        _amountCell = nullptr;
        return true;
    });
    for (std::size_t i = 0; i < items.size(); ++i) {
        if (i > 0 && i % kCellsInAFrame == 0) {
            FilterAndSort();
            co_await NextFrame();
        }
        RewardItemViewBase& view = GetTrade().createCell(items[i], _list->Content());
        view.isShowTooltip = false;
        view.OnClick([this, item = items[i], &view] { OnCellPressed(item, view); });
        _cells.push_back({items[i], &view});
    }
    FilterAndSort();
}

void PlantSectionView::FilterAndSort() {
    PlantItems shown;
    for (const Cell& cell : _cells) {
        const bool isShown = _filter == ModuleType::None || cell.item.type == _filter;
        cell.view->SetActive(isShown);
        const int* const selected = _selected.Find(cell.item.id);
        GetTrade().mark(*cell.view, selected ? *selected : 0);
        if (isShown) shown.push_back(cell.item);
    }
    SortForPlant(shown, _sort);
    for (const PlantItem& item : shown)
        std::ranges::find(_cells, item, &Cell::item)->view->SetSiblingIndex(std::numeric_limits<int>::max());
    _emptyText->SetActive(shown.empty());
    RefreshYields();
}

void PlantSectionView::RefreshYields() {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    if (!player) return;
    _tradeButton->SetSubViewsState(!_selected.IsEmpty());
    const List<Poly<PlayerReward>> worth = GetTrade().worth(*player, _selected);
    for (PlantYield* const yield : _yields) {
        int amount = 0;
        for (const Poly<PlayerReward>& reward : worth)
            if (const auto* const currency = reward.As<CurrencyReward>(); currency->type == yield->Type())
                amount += currency->amount;
        yield->Show(amount);
    }
    std::map<ModuleType, int> chosen{{ModuleType::None, _selected.Size()}};
    for (const Cell& cell : _cells)
        if (_selected.Contains(cell.item.id)) ++chosen[cell.item.type];
    _filterBar->SetSelectedAmounts(chosen);
    ShowSheets();
}

// Shows one sheet in the machine for each selected item, as far as there is room.
void PlantSectionView::ShowSheets() {
    std::vector<Rarity> sheets;
    for (const auto& [id, amount] : _selected)
        if (const auto cell = std::ranges::find(_cells, id, [](const Cell& any) { return any.item.id; });
            cell != _cells.end())
            sheets.push_back(cell->item.rarity);
    for (int i = 0; i < _sheets.Count(); ++i) {
        const bool isFed = i < std::ssize(sheets);
        _sheets[i].SetActive(isFed);
        if (isFed) _sheets[i].rarity = sheets[static_cast<std::size_t>(i)];
        _sheets[i].sprite = GetTrade().sheet;
    }
    if (_heap) _heap->SetActive(!sheets.empty());
}

void PlantSectionView::RefreshAutoButton() {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    if (player && _autoConvertButton) _autoConvertButton->SetSubViewsState(HasAnyAutoConvertRule(*player));
}

// A tap that only closes the tooltip for the amount does not change the selection.
void PlantSectionView::OnCellPressed(const PlantItem& item, RewardItemViewBase& cell) {
    const bool hadTooltip = std::exchange(_amountCell, nullptr) == &cell;
    if (hadTooltip && Services().tooltips.IsToolTipHiddenDuringCurrentTouch()) return;
    GivePressFeedback(GameSound::ClickItem);
    const bool isChosen = !_selected.Contains(item.id);
    if (isChosen)
        _selected[item.id] = 1;
    else
        _selected.Remove(item.id);
    GetTrade().mark(cell, isChosen);
    RefreshYields();
    if (isChosen && GetTrade().hasAmounts) AskForAmount(item, cell);
}

void PlantSectionView::AskForAmount(const PlantItem& item, RewardItemViewBase& cell) {
    const SharedGameConfig& config = Services().backend.Player().Config();
    _amountCell = &cell;
    auto& blueprint = static_cast<RewardItemView&>(cell);
    blueprint.SetGlowState(GlowState::LightBlue);
    SelectItemsAmountPayload payload;
    payload.name = Translate("feature_processing_plant_txt_select_hint_convert");
    payload.description = FormattedAmount(BlueprintScrapDustFormula::GetScrapDustFor(config, item.rarity, 1));
    payload.anchorPosition = TooltipAnchorPosition::MiddleLeft;
    payload.costIcon = DustSprite();
    payload.maxAmount = item.amount;
    payload.amountChanged = [this, id = item.id, shown = Handle<RewardItemView>(blueprint)](int amount) {
        _selected[id] = amount;
        if (shown) GetTrade().mark(*shown, amount);
        RefreshYields();
    };
    payload.closed = [shown = Handle<RewardItemView>(blueprint)] {
        if (shown) shown->SetGlowState(GlowState::None);
    };
    Services().tooltips.ShowTooltipForRect<SelectItemsAmountTooltip>(cell, std::move(payload));
}

void PlantSectionView::OnSortPressed() {
    GivePressFeedback(GameSound::ClickTab);
    if (Services().tooltips.IsToolTipHiddenDuringCurrentTouch()) return;
    ItemsSortingPayload payload;
    payload.criteria = {GetTrade().criteria.begin(), GetTrade().criteria.end()};
    payload.current = _sort;
    payload.selected = [this](ItemsSortMode mode) {
        GivePressFeedback(GameSound::ClickTab);
        _sort = mode;
        FilterAndSort();
        ScrollToTop(*_list);
    };
    Services().tooltips.ShowTooltip<ItemsSortingTooltip>(*_sortButton, std::move(payload));
}

// Shows the dust for a blueprint of each rarity, or explains what happens to modules.
void PlantSectionView::OnInfoPressed() {
    GivePressFeedback(GameSound::ClickTab);
    if (Services().tooltips.IsToolTipHiddenDuringCurrentTouch()) return;
    std::string text = Translate("feature_processing_plant_hint_info_list", kFirstLevel);
    if (_kind == PlantTradeKind::Blueprints) {
        text.clear();
        const SharedGameConfig& config = Services().backend.Player().Config();
        for (const Rarity rarity : ValuesOf<Rarity>())
            if (const int dust = BlueprintScrapDustFormula::GetScrapDustFor(config, rarity, 1))
                text += (text.empty() ? "" : "\n") + Translate(GetRarityLocalizedKey(rarity)) + ": " +
                        FormattedAmount(dust);
    }
    Services().tooltips.ShowTooltip<PreloadedUITooltip>(*_infoButton,
                                                        {.name = Translate("feature_processing_plant_txt_rates"),
                                                         .description = std::move(text),
                                                         .anchorPosition = TooltipAnchorPosition::MiddleTop});
}

Task<> PlantSectionView::TradeAsync() {
    const PlantSelection selection = _selected;
    const List<Poly<PlayerReward>> worth = GetTrade().worth(Services().backend.Player(), selection);
    const auto answer =
        co_await Services().popups.EnqueueLast<ConfirmConversionPopup>({_kind, selection, worth}).AwaitClosed();
    if (!answer.output) co_return;
    if (Services().backend.ExecuteAction(GetTrade().action(selection)) != ActionResult::Success) co_return;
    _selected = {};
    Services().audio.PlaySound(GameSound::Claim);
    if (!worth.IsEmpty()) co_await ShowRewardScreensAsync(worth);
}

} // namespace vettle
