#include "Features/ProcessingPlant/PlantPopups.h"

#include "Services/Analytics/AnalyticsSenderService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "Services/Texts/NameKeys.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/ProcessingPlant/ProcessingPlantActions.h"
#include "SharedCode/ProcessingPlant/ProcessingPlantData.h"
#include "UI/Controls/DeliberateTaps.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/RewardItemViewBase.h"

namespace vettle {

void ConfirmConversionPopup::DoInitialize() {
    const PlantTrade& trade = TradeOf(payload.kind);
    Services().analytics.HandleScreenShow(trade.confirmScreen, "processing_plant");
    _confirmButton->text = Translate(trade.confirmButton);
    PlantItems items;
    for (PlantItem& item : trade.list(Services().backend.Player()))
        if (payload.selection.Contains(item.id)) items.push_back(std::move(item));
    const auto used = std::ranges::count_if(items, &PlantItem::isUsed);
    _title->text = Translate(used > 0 ? "feature_processing_plant_confirm_reset_used" : trade.confirmTitle, used);
    const auto amount = [this](const PlantItem& item) { return payload.selection[item.id]; };
    OrderBy(items, &PlantItem::rarity, ItemsSortDirection::Descending);
    OrderBy(items, amount, ItemsSortDirection::Descending);
    if (!trade.hasAmounts) OrderBy(items, &PlantItem::level, ItemsSortDirection::Descending);
    OrderBy(items, &PlantItem::isUsed, ItemsSortDirection::Descending); // the title warns of them
    for (const PlantItem& item : items) {
        RewardItemViewBase& cell = trade.createCell(item, _items->Content());
        cell.isShowTooltip = false;
        if (trade.hasAmounts) trade.mark(cell, amount(item));
    }
    const Vector2 room = _items->Size();
    _items->layoutSize = {std::min(room.x, _items->Content().PreferredSize(room.x).x), room.y};
    CreateRewardCells(payload.rewards, *_rewards);
    _arrow->SetActive(!payload.rewards.IsEmpty());
    IgnoreAccidentalTaps(*_confirmButton);
    _confirmButton->OnClick([this] {
        GivePressFeedback(GameSound::ClickDefault);
        CloseWithResultAsync(true);
    });
    CloseOn(*_closeButton);
}

void ProcessingPlantAutoConversionPopup::DoInitialize() {
    Services().analytics.HandleScreenShow("auto_convertation_popup", "processing_plant");
    CloseOn(*_closeButton);
    _saveButton->OnClick([this] {
        if (_pending.empty()) return Services().audio.PlaySound(GameSound::ClickInactiveButton);
        Save();
    });
    for (int i = 0; i < _items.Count(); ++i)
        _items[i].OnClick([this, rarity = static_cast<Rarity>(i)] { OnRulePressed(rarity); });
    Listen(_filterBar->filterChanged, [this](ModuleType type) {
        _filter = type;
        Refresh();
    });
    _filterBar->SetFilter(_filter);
    Listen<&ProcessingPlantAutoConversionPopup::OnSessionStarted>(Services().appState.onSessionStarted);
    Refresh();
}

bool ProcessingPlantAutoConversionPopup::IsEnabled(const Rule& rule) const {
    const auto pending = _pending.find(rule);
    if (pending != _pending.end()) return pending->second;
    return Services().backend.Player().ProcessingPlant().IsAutoConvertEnabled(rule.first, rule.second);
}

void ProcessingPlantAutoConversionPopup::OnRulePressed(Rarity rarity) {
    GivePressFeedback(GameSound::ClickDefault);
    const Rule rule{_filter, rarity};
    const bool isEnabled = !IsEnabled(rule);
    _pending.erase(rule);
    if (IsEnabled(rule) != isEnabled) _pending[rule] = isEnabled;
    Refresh();
}

// The new session may already have some of these rules, or may no longer allow them.
void ProcessingPlantAutoConversionPopup::OnSessionStarted() {
    const PlayerModel& player = Services().backend.Player();
    std::erase_if(_pending, [&](const auto& change) {
        const auto& [rule, isEnabled] = change;
        return !BlueprintScrapDustFormula::CanAutoConvert(player.Config(), rule.second) ||
               player.ProcessingPlant().IsAutoConvertEnabled(rule.first, rule.second) == isEnabled;
    });
    Refresh();
}

void ProcessingPlantAutoConversionPopup::Refresh() {
    const SharedGameConfig& config = Services().backend.Player().Config();
    std::map<ModuleType, int> enabled;
    for (const Rarity rarity : ValuesOf<Rarity>()) {
        const bool isAllowed = BlueprintScrapDustFormula::CanAutoConvert(config, rarity);
        for (const ModuleType type : ValuesOf<ModuleType>())
            if (isAllowed && type != ModuleType::None) enabled[type] += IsEnabled({type, rarity});
        const int index = static_cast<int>(rarity);
        if (index >= _items.Count()) continue;
        _items[index].SetActive(isAllowed);
        _items[index].text = Translate(GetRarityLocalizedKey(rarity));
        _items[index].SetSubViewsState(IsEnabled({_filter, rarity}));
    }
    _filterBar->SetSelectedAmounts(enabled);
    _saveButton->SetSubViewsState(!_pending.empty());
}

void ProcessingPlantAutoConversionPopup::Save() {
    GivePressFeedback(GameSound::ClickDefault);
    for (const auto& [rule, isEnabled] : std::exchange(_pending, {}))
        (void)Services().backend.ExecuteAction(SetBlueprintAutoConvertAction(rule.first, rule.second, isEnabled));
    if (payload.onSaved) payload.onSaved();
    CloseWithResultAsync();
}

void ProcessingPlantInfoPopup::DoInitialize() {
    Services().analytics.HandleScreenShow("processing_plant_info", "processing_plant");
    CloseOn(*_closeButton);
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    if (player && !player->ProcessingPlant().isHowToPlayVisited)
        (void)Services().backend.ExecuteAction(SetProcessingPlantHowToPlayVisitedAction());
}

} // namespace vettle
