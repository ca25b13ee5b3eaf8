#include "SharedCode/League/DefenceSquad.h"

#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactItem.h"
#include "SharedCode/Config/BotSquadConfig.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"

namespace vettle {

namespace {

// Returns null if the player has no such module.
Owned<PlayerFullSquadModuleData> MakeSnapshot(const PlayerModel& player, const ModuleTemplateId& id) {
    const ModuleSaveData* module = id.IsNull() ? nullptr : player.Inventory().FindModule(id);
    if (!module || !module->sharedData) return {};
    return PlayerFullSquadModuleData{id, module->level, module->rank};
}

PlayerFullSquadArtifactData MakeSnapshot(const ArtifactItem& artifact) {
    PlayerFullSquadArtifactData data;
    data.setId = artifact.SetId();
    data.slotId = artifact.SlotId();
    data.rarity = artifact.rarityConfig->rarity;
    data.element = artifact.element;
    data.level = artifact.level;
    data.secondaryCharacteristics = Empty;
    for (const Owned<ArtifactSecondaryCharacteristic>& secondary : artifact.secondaryCharacteristicsList)
        data.secondaryCharacteristics.Add(
            PlayerFullSquadArtifactSecondaryCharacteristicData{secondary->CharacteristicId(), secondary->level});
    return data;
}

Owned<PlayerFullSquadRobotData> MakeSnapshot(const PlayerModel& player, const RobotSaveData& robot, bool excludeName) {
    PlayerFullSquadRobotData data;
    data.skeletonModule = MakeSnapshot(player, robot.skeletonModuleId);
    if (!data.skeletonModule) return {};
    if (!excludeName) data.name = robot.name;
    for (const ModuleTemplateId& id :
         {robot.torsoModuleId, robot.headModuleId, robot.legsModuleId, robot.leftHandModuleId, robot.rightHandModuleId})
        if (auto module = MakeSnapshot(player, id)) data.modules.Add(std::move(module));
    for (const ArtifactItem* artifact : robot.EquippedArtifacts()) data.artifacts.Add(MakeSnapshot(*artifact));
    return data;
}

} // namespace

List<Text> GetDefenceSquadRobots(const PlayerModel& player) {
    List<Text> robots = Empty;
    const TournamentDivisionClientState* const league = player.TournamentState();
    if (!league || !league->defenceSquad) return robots;
    for (const Text& id : league->defenceSquad->robots)
        if (!id.IsEmpty()) robots.Add(id); // a cleared position holds ""
    return robots;
}

DefenceSquadSnapshot GetTournamentDefenceFullSquadData(const PlayerModel& player, bool excludeRobotNames) {
    const TournamentDivisionClientState* league = player.TournamentState();
    if (!league || !league->defenceSquad || !league->defenceSquad->CheckIsSquadValid())
        return {PlayerGetFullSquadDataResult::InvalidSquad, {}};
    PlayerFullSquadData squad;
    for (const Text& id : league->defenceSquad->robots) {
        if (id.IsNull()) continue;
        const RobotSaveData* robot = player.Robots().TryGetRobot(id);
        auto data = robot ? MakeSnapshot(player, *robot, excludeRobotNames) : nullptr;
        if (!data) return {PlayerGetFullSquadDataResult::InvalidRobotInSquad, {}};
        squad.robots.Add(std::move(data));
    }
    return {PlayerGetFullSquadDataResult::Success, std::move(squad)};
}

PlayerFullSquadData CreateFullSquadData(const BotSquadConfig& bots, bool excludeRobotNames) {
    PlayerFullSquadData data;
    for (const Owned<BotRobotConfig>& bot : bots.robots) {
        PlayerFullSquadRobotData robot;
        if (!excludeRobotNames) robot.name = bot->name;
        robot.skeletonModule = bot->modules.First(); // designers list the skeleton first
        for (int i = 1; i < bot->modules.Size(); ++i) robot.modules.Add(bot->modules[i]);
        robot.artifacts = bot->artifacts;
        data.robots.Add(std::move(robot));
    }
    return data;
}

} // namespace vettle
