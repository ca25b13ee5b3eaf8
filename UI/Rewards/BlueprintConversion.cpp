#include "UI/Rewards/BlueprintConversion.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Values/Wrapping.h"
#include "Services/GameServices.h"
#include "Services/Player/NewsService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Player/ActionResult.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/ProcessingPlant/ProcessingPlantActions.h"
#include "SharedCode/ProcessingPlant/ProcessingPlantData.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "UI/Rewards/RewardItemView.h"

namespace vettle {

namespace {

struct BlueprintCell {
    RewardItemView* view;
    const BlueprintReward* blueprint;
};

std::vector<BlueprintCell> FindBlueprints(const std::vector<RewardItemViewBase*>& cells) {
    std::vector<BlueprintCell> found;
    for (RewardItemViewBase* const cell : cells) {
        auto* const view = dynamic_cast<RewardItemView*>(cell);
        const PlayerReward* const reward = cell->model ? cell->model->Reward() : nullptr;
        if (const auto* const blueprint = dynamic_cast<const BlueprintReward*>(reward); blueprint && view)
            found.push_back({view, blueprint});
    }
    return found;
}

// Returns the dust for each blueprint. Returns 0 if the player has no rule that converts it, or no longer owns the
// blueprints.
int FindDustPerBlueprint(const PlayerModel& player, const ModuleTemplateId& id, int amount) {
    BlueprintAutoConversion::Outcome outcome;
    const ResolveResult result = BlueprintAutoConversion::TryResolve(player, id, amount, outcome);
    if (result == ResolveResult::Success)
        return player.Inventory().IsBlueprintAvailable(id, amount) ? outcome.scrapDustAmount / amount : 0;
    if (!BlueprintAutoConversion::IsNotConvertedByDesign(result))
        LogError(Format("{0} can't become scrap dust: {1}", id.AsText(), result));
    return 0;
}

} // namespace

std::vector<ConvertedBlueprint> ConvertBlueprints(const std::vector<RewardItemViewBase*>& cells, const Text& newsId,
                                                  bool keepsNew) {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    if (!player) return {};
    const std::vector<BlueprintCell> blueprints = FindBlueprints(cells);
    BlueprintDust dust = Services().news.GetScrapDust(newsId);
    OrderedMap<ModuleTemplateId, int> newBlueprints, toConvert;
    for (const auto& [view, blueprint] : blueprints)
        if (!dust.Contains(blueprint->templateId)) newBlueprints[blueprint->templateId] += blueprint->amount;
    for (const auto& [id, amount] : newBlueprints) {
        dust[id] = keepsNew ? 0 : FindDustPerBlueprint(*player, id, amount);
        if (dust[id] > 0) toConvert[id] = amount;
    }
    if (!toConvert.IsEmpty()) {
        const ActionOutcome outcome =
            Services().backend.ExecuteAction(ConvertBlueprintsToScrapDustAction(toConvert, true));
        if (outcome != ActionResult::Success) {
            LogError(std::string("blueprints could not become scrap dust: ") + outcome.Name());
            return {};
        }
    }
    if (!newBlueprints.IsEmpty()) Services().news.SaveScrapDust(newsId, dust);
    std::vector<ConvertedBlueprint> converted;
    for (const auto& [view, blueprint] : blueprints)
        if (const int ofEach = dust[blueprint->templateId]; ofEach > 0)
            converted.push_back({Handle<RewardItemView>(*view), WrappingMultiply(ofEach, blueprint->amount)});
    return converted;
}

Task<> ShowConversionAsync(std::vector<ConvertedBlueprint> converted) {
    if (converted.empty()) co_return;
    constexpr Duration kHalf = Seconds(0.16);
    co_await Delay(Seconds(1));
    Services().audio.PlaySound(GameSound::UninstallRobot);
    for (const ConvertedBlueprint& each : converted)
        if (each.cell) Play(ScaleTo(*each.cell, 0, kHalf).With(Ease::InQuad));
    co_await Delay(kHalf);
    for (const ConvertedBlueprint& each : converted) {
        if (!each.cell) continue;
        // the item info uses the same model, so it is changed in place
        const std::shared_ptr<ItemViewModel> item = each.cell->model;
        *item = {Poly<PlayerReward>(CurrencyReward(CurrenciesType::ScrapDust, each.scrapDust))};
        each.cell->Show(item);
        each.cell->MarkReceived(); // changes only the text of the item info; the cell gets no mark
        Play(ScaleTo(*each.cell, 1, kHalf * 1.5).With(Ease::OutBack));
    }
}

} // namespace vettle
