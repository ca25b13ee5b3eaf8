#include "SharedCode/Tutorial/TutorialStepState.h"

#include "SharedCode/Chests/GachaChestData.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Map/MapData.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Robots/RobotActions.h"
#include "SharedCode/Robots/RobotModules.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"
#include "SharedCode/Robots/SquadData.h"
#include "SharedCode/Tasks/TaskFacts.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"
#include "SharedCode/TrophyRoad/TrophyRoadMessages.h"
#include "SharedCode/Tutorial/TutorialConfigs.h"

namespace vettle::TutorialStepStateUtils {

namespace {

void RemoveOtherRobots(PlayerModel& player, const ModuleSharedData* skeleton) {
    std::vector<Text> others;
    for (const Owned<RobotSaveData>& robot : player.Robots().robots)
        if (!skeleton || robot->skeletonModuleId != skeleton->templateId) others.push_back(robot->id);
    for (const Text& id : others) RemoveRobotAction::RemoveRobot(player, id);
}

// Sets currencies that the step does not list to 0, except experience.
void SetCurrencies(PlayerModel& player, const TutorialStepRewardConfig& step, const RewardSource& source) {
    OrderedMap<CurrenciesType, int> targets;
    for (const Owned<CurrencySaveData>& owned : player.Currencies().currencies)
        targets[owned->type] = step.AmountOf(owned->type);
    for (const Owned<InitialCurrency>& listed : step.currencies)
        targets[listed->currency] = step.AmountOf(listed->currency);
    for (const auto& [currency, amount] : targets) {
        if (currency != CurrenciesType::XP && amount != player.Currencies().GetAmount(currency))
            player.Currencies().SetCurrency(currency, amount, player, source);
    }
}

void SetTrophyRoad(PlayerModel& player, const TutorialStepRewardConfig& step, const RewardSource& source) {
    TrophyRoadData& road = player.TrophyRoad();
    const int oldLevel = road.playerLevel, oldExperience = road.currentPlayerExperience;
    road.SetTutorialProgress(player.Config(), step.playerExperience, step.trophyRoadClaimedLevel);
    player.Publish(
        PlayerExperienceUpdatedMessage{oldLevel, road.playerLevel, step.playerExperience - oldExperience, source});
}

void SetModules(PlayerModel& player, const TutorialStepRewardConfig& step, const RewardSource& source) {
    InventoryData& inventory = player.Inventory();
    inventory.modules.RemoveIf([&](const Owned<ModuleSaveData>& module) {
        return std::ranges::none_of(
            step.modules, [&](const auto& listed) { return listed->id.Key() == module->TemplateId().AsText(); });
    });
    for (const Owned<TutorialStepModule>& listed : step.modules) {
        const ModuleTemplateId id = listed->id.Key();
        if (ModuleSaveData* module = inventory.FindModule(id)) {
            module->level = listed->level;
            module->rank = 0;
        } else {
            inventory.AddModule(player, id, listed->level, source);
        }
    }
    inventory.blueprints.Clear();
}

void SetPveLevels(PlayerModel& player, int completedLevels) {
    for (Owned<SectorProgressData>& sector : player.Map().sectorsData)
        sector->levelCompletionData.RemoveIf(
            [=](const Owned<LevelCompletionData>& level) { return level->level > completedLevels; });
}

ActionOutcome ApplyRobotModules(PlayerModel& player, RobotSaveData& robot,
                                const List<ConfigRef<ModuleSharedData>>& listed) {
    ModuleSet modules = RobotModuleEquipUtils::GetCurrentModules(player, robot);
    std::erase_if(modules, [](const ModuleSaveData* module) { return module->Type() != ModuleType::Skeleton; });
    for (const ConfigRef<ModuleSharedData>& id : listed) {
        const ModuleSaveData* module = nullptr;
        if (RobotModuleEquipUtils::TryResolveModule(player, id.Key(), module) != ActionResult::Success)
            return ActionResult::ModuleNotInInventory;
        modules.push_back(module);
    }
    const ActionOutcome result = RobotModuleEquipUtils::Validate(modules);
    if (result == ActionResult::Success) RobotModuleEquipUtils::Apply(player, robot, modules);
    return result;
}

void SetDefaultSquad(PlayerModel& player, const Text& robotId) {
    auto& squads = player.Squads().squads;
    if (squads.IsEmpty()) squads.Add(SquadSaveData());
    for (Text& position : squads[0]->robots) position = "";
    squads[0]->SetRobot(0, robotId);
}

ActionOutcome ApplyRobot(PlayerModel& player, const TutorialStepRewardConfig& step, const ModuleSharedData& skeleton,
                         const Text& newRobotId, const Text& newRobotName, Text& squadRobotId) {
    RobotSaveData* robot = player.Robots().TryGetRobotBySkeleton(skeleton.templateId);
    if (!robot && !newRobotId.IsEmpty()) {
        robot = &*player.Robots().AddRobot(newRobotId, newRobotName, skeleton);
        player.PublishTaskUpdateData(NewRobotCreated{});
    }
    if (!robot) return ActionResult::RobotDoesntExist;
    if (!robot->id.IsNull()) squadRobotId = robot->id;
    return ApplyRobotModules(player, *robot, step.robotModules);
}

} // namespace

ActionOutcome Apply(PlayerModel& player, const TutorialStepRewardConfig& step, const Text& newRobotId,
                    const Text& newRobotName) {
    const RewardSource source{.source = "tutorial", .extraInfo = ToName(step.phase)};
    const ModuleSharedData* skeleton = step.robotSkeleton.Get();
    RemoveOtherRobots(player, skeleton);
    SetCurrencies(player, step, source);
    SetTrophyRoad(player, step, source);
    SetModules(player, step, source);
    player.GachaChests().gachaChestNumberOfDrops = step.gachaDropNumber;
    SetPveLevels(player, step.completedPveLevels);
    Text squadRobotId = "";
    const ActionOutcome outcome =
        skeleton ? ApplyRobot(player, step, *skeleton, newRobotId, newRobotName, squadRobotId) : ActionResult::Success;
    SetDefaultSquad(player, squadRobotId); // even if setting the robot's modules failed
    return outcome;
}

} // namespace vettle::TutorialStepStateUtils
