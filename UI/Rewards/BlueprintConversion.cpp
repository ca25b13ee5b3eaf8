#include "UI/Rewards/BlueprintConversion.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/GameServices.h"
#include "Services/Player/NewsService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Player/ActionResult.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/ProcessingPlant/ProcessingPlantActions.h"
#include "SharedCode/ProcessingPlant/ProcessingPlantData.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "UI/Rewards/RewardItemView.h"

namespace vettle {

std::vector<ConvertedBlueprint> ConvertBlueprints(const std::vector<RewardItemViewBase*>& cells, const Text& news) {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    if (!player) return {};
    const OrderedMap<ModuleTemplateId, int>* const before = Services().news.FindScrapDust(news);
    OrderedMap<ModuleTemplateId, int> amounts, scrapDust = Empty;
    std::vector<ConvertedBlueprint> converted;
    for (RewardItemViewBase* const cell : cells) {
        const PlayerReward* const reward = cell->model ? cell->model->Reward() : nullptr;
        const auto* const blueprint = dynamic_cast<const BlueprintReward*>(reward);
        auto* const view = dynamic_cast<RewardItemView*>(cell);
        if (!blueprint || !view) continue;
        if (before) {
            if (const int* const dust = before->Find(blueprint->templateId))
                converted.push_back({Handle<RewardItemView>(*view), *dust});
            continue;
        }
        BlueprintAutoConversion::Outcome outcome;
        const ResolveResult result =
            BlueprintAutoConversion::TryResolve(*player, blueprint->templateId, blueprint->amount, outcome);
        if (result != ResolveResult::Success) {
            if (!BlueprintAutoConversion::IsNotConvertedByDesign(result))
                LogError(Format("{0} can't become scrap dust: {1}", blueprint->templateId.AsText(), result));
            continue;
        }
        amounts[blueprint->templateId] += outcome.blueprintAmount;
        scrapDust[blueprint->templateId] += outcome.scrapDustAmount;
        converted.push_back({Handle<RewardItemView>(*view), outcome.scrapDustAmount});
    }
    if (before) return converted;
    if (!converted.empty()) {
        const ActionOutcome outcome =
            Services().backend.ExecuteAction(ConvertBlueprintsToScrapDustAction(amounts, true));
        if (outcome != ActionResult::Success) {
            LogError(std::string("blueprints could not become scrap dust: ") + outcome.Name());
            return {};
        }
    }
    Services().news.NoteScrapDust(news, std::move(scrapDust));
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
        const std::shared_ptr<ItemViewModel> item = each.cell->model; // the item info goes through the same ones
        *item = {Poly<PlayerReward>(CurrencyReward(CurrenciesType::ScrapDust, each.scrapDust))};
        each.cell->Show(item);
        each.cell->MarkReceived(); // it explains itself so, and looks as new as the others
        Play(ScaleTo(*each.cell, 1, kHalf * 1.5).With(Ease::OutBack));
    }
}

} // namespace vettle
