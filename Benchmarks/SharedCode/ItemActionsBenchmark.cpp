// Actions on the items of an advanced player, including their messages.
#include "Platform/Model/ConfigValidationResult.h"
#include "SharedCode/Artifacts/ArtifactActions.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Modules/ModuleActions.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardSource.h"
#include "SharedCode/Robots/RobotModuleActions.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"
#include "benchmark/benchmark.h"

namespace vettle {
namespace {

constexpr int kModulesOfAType = 40, kArtifacts = 500;

ModuleTemplateId ModuleId(ModuleType type, int number) { return Format("{0}_{1}", type, number); }

std::shared_ptr<const SharedGameConfig> MakeConfig() {
    auto config = std::make_shared<SharedGameConfig>();
    config->modulePrices.Add({"all", {1, 1}});
    config->moduleMilestones.Add({"all", Empty});
    config->moduleRanks.Add({"all", {RankData()}});
    for (const ModuleType type : RobotSaveData::AllModuleSlotTypes)
        for (int i = 0; i < kModulesOfAType; ++i) {
            ModuleSharedData module;
            module.templateId = ModuleId(type, i);
            module.type = type;
            module.levelUpPrice = ConfigRef<ModulePriceConfig>("all");
            module.milestones = ConfigRef<ModuleMilestonesConfig>("all");
            module.ranks = ConfigRef<ModuleRankConfig>("all");
            config->modulesConfig.Add(module);
        }
    config->artifactRaritiesConfig.Add({});
    config->artifactSetsConfig.Add({"berserk", {}, 1, {}, {}});
    config->artifactSlotsConfig.Add({"chip", {}, ArtifactSlotType::Chip, 1, New, {}});
    ConfigValidationResult problems;
    config->Link(problems);
    return config;
}

struct GrownPlayer : PlayerModel, MessageReceiver {
    GrownPlayer() {
        const auto config = MakeConfig();
        SetActiveConfig(config);
        StartClock(EpochTime(1));
        GameInitializeNewPlayerModel(EpochTime(1), {}, "Rusty");
        for (const ModuleSharedData& module : config->modulesConfig)
            Inventory().AddModule(*this, module.templateId, 0, CheatRewardSource);
        for (int i = 0; i < kModulesOfAType; ++i)
            Robots().robots.Add(RobotSaveData(std::to_string(i), ModuleId(ModuleType::Skeleton, i)));
        ArtifactItem artifact{.slotConfig = &config->artifactSlotsConfig["chip"],
                              .setConfig = &config->artifactSetsConfig["berserk"],
                              .rarityConfig = &config->artifactRaritiesConfig[Rarity::Common]};
        for (; artifact.level < kArtifacts; ++artifact.level) Artifacts().Add(artifact, 1);
        Currencies().SetCurrency(CurrenciesType::Vettle, 1'000'000'000, *this, CheatRewardSource);
        Messages().ConnectTo(this);
    }
    void Receive(std::type_index, const void* message) override { benchmark::DoNotOptimize(message); }
};

template <class Action> void MustSucceed(GrownPlayer& player, const Action& action) {
    if (action.Execute(player, true) != ActionResult::Success) throw std::logic_error("the action has failed");
}

void LevelUpModule(benchmark::State& state) {
    GrownPlayer player;
    const ModuleTemplateId last = ModuleId(ModuleType::RightHand, kModulesOfAType - 1);
    const LevelUpModuleAction levelUp(last);
    for (auto _ : state) {
        MustSucceed(player, levelUp);
        player.Inventory().FindModule(last)->level = 0;
    }
}
BENCHMARK(LevelUpModule);

void MoveModuleBetweenRobots(benchmark::State& state) {
    GrownPlayer player;
    const ModuleTemplateId torso = ModuleId(ModuleType::Torso, 0);
    const AttachModuleAction actions[]{{"0", torso}, {std::to_string(kModulesOfAType - 1), torso}};
    for (std::size_t i = 0; auto _ : state) MustSucceed(player, actions[i++ % 2]);
}
BENCHMARK(MoveModuleBetweenRobots);

void ChangeArtifact(benchmark::State& state) {
    GrownPlayer player;
    ArtifactItem first = *player.Artifacts().TryGetArtifactOfSlotType(ArtifactSlotType::Chip), last = first;
    last.level = kArtifacts - 1;
    const ModuleTemplateId skeleton = ModuleId(ModuleType::Skeleton, 0);
    const AttachArtifactAction actions[]{{skeleton, first}, {skeleton, last}};
    for (std::size_t i = 0; auto _ : state) MustSucceed(player, actions[i++ % 2]);
}
BENCHMARK(ChangeArtifact);

} // namespace
} // namespace vettle
