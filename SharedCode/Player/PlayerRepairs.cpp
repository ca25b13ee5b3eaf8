// Repairs saved players that older builds or past bugs have damaged. Client and server must reach the same state, so
// the order of the steps is fixed.
#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/DayByDay/DayByDayEventModel.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/LiveOps/EventsOf.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardSource.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"
#include "SharedCode/Robots/SquadData.h"

namespace vettle {

namespace {

std::string Joined(const std::vector<std::string>& texts, std::string_view separator) {
    std::string joined;
    for (const std::string& text : texts) joined += (joined.empty() ? "" : std::string(separator)) + text;
    return joined;
}

void RemoveRetiredCurrencies(PlayerModel& player) {
    using enum CurrenciesType;
    for (const CurrenciesType retired : {Adaptatron, Mechium, CopperKey, SilverKey, GoldenKey, XP}) {
        auto& currencies = player.Currencies().currencies;
        if (currencies.RemoveIf([&](const auto& currency) { return currency->type == retired; }) > 0)
            player.Log().Warning("Removing currenciesData {0}", retired);
    }
}

void CleanUpSquad(PlayerModel& player, SquadSaveData& squad, std::string_view place) {
    for (Text& id : squad.robots) {
        if (id.IsEmpty() || player.Robots().TryGetRobot(id)) continue;
        player.Log().Warning("SquadCleanUp removing {0} from {1}", id, place);
        id = "";
    }
}

void CleanUpSquads(PlayerModel& player) {
    if (SquadSaveData* first = player.Squads().TryGetSquad(0)) CleanUpSquad(player, *first, "PlayerProgress.SquadData");
    TournamentDivisionClientState* league = player.TournamentState();
    if (league && league->defenceSquad)
        CleanUpSquad(player, *league->defenceSquad, "TournamentDivisionClientState.DefenceSquad");
}

// Logs problems for the players' support. This repairs nothing.
void DetectProblematicData(const PlayerModel& player) {
    if (player.IsNewPlayer()) return;
    std::vector<std::string> issues, duplicates, squadDuplicates;
    const auto& robots = player.Robots().robots;
    if (robots.IsEmpty()) issues.push_back("CRITICAL: Player has no robots available");

    std::set<Text> seen;
    int tutorialRobots = 0;
    for (const Owned<RobotSaveData>& robot : robots) {
        if (robot->id.IsEmpty())
            duplicates.push_back("NULL_OR_EMPTY");
        else if (!seen.insert(robot->id).second)
            duplicates.push_back(robot->id.String());
        tutorialRobots += robot->skeletonModuleId == "skeleton_dd_rare";
    }
    if (!duplicates.empty()) issues.push_back("Duplicate robot IDs: " + Joined(duplicates, ", "));
    if (tutorialRobots > 1) issues.push_back(Format("Multiple tutorial robots found: {0}", tutorialRobots));

    for (const Owned<SquadSaveData>& squad : player.Squads().squads) {
        std::set<Text> members;
        for (const Text& id : squad->robots)
            if (!id.IsEmpty() && !members.insert(id).second) squadDuplicates.push_back(id.String());
    }
    if (!squadDuplicates.empty()) issues.push_back("Duplicate robots in squad: " + Joined(squadDuplicates, ", "));

    if (!issues.empty())
        player.Log().Warning("[PROBLEMATIC PLAYER] PlayerId={0}, PlayerName={1}, Issues: {2}", player.PlayerId().value,
                             player.PlayerName(), Joined(issues, " | "));
}

// A value that must be unique among the player's robots, and the log messages for robots that are removed.
struct RobotKey {
    std::string_view name;
    const Text& (*of)(const RobotSaveData& robot);
    std::string_view missing, duplicate; // formats: {0} is the id of the robot, {1} the value
};
constexpr RobotKey kRobotId{
    .name = "DeduplicateRobotsByRobotId",
    .of = [](const RobotSaveData& robot) -> const Text& { return robot.id; },
    .missing = "found robot with null/empty ID, removing",
    .duplicate = "duplicate robot ID {1} found, removing duplicate",
};
constexpr RobotKey kSkeletonId{
    .name = "DeduplicateRobotsBySkeletonId",
    .of = [](const RobotSaveData& robot) -> const Text& { return robot.skeletonModuleId.AsText(); },
    .missing = "found robot {0} with null/empty skeleton ID, removing",
    .duplicate = "duplicate robot with skeleton ID {1} found (robot ID: {0}), removing duplicate",
};

void DeduplicateRobots(PlayerModel& player, const RobotKey& key) {
    std::set<Text> seen;
    const int removed = player.Robots().robots.RemoveIf([&](Owned<RobotSaveData>& robot) {
        const Text& value = key.of(*robot);
        if (!value.IsEmpty() && seen.insert(value).second) return false;
        const std::string_view format = value.IsEmpty() ? key.missing : key.duplicate;
        player.Log().Warning("{0}: {1}", key.name, Format(format, robot->id, value));
        player.Artifacts().ReturnAllEquipped(*robot);
        return true;
    });
    if (removed > 0) player.Log().Warning("{0}: cleanup complete, {1} unique robots remaining", key.name, seen.size());
}

void DeduplicateSquadRobots(PlayerModel& player) {
    for (Owned<SquadSaveData>& squad : player.Squads().squads) {
        std::set<Text> seen;
        bool isRepaired = false;
        for (int position = 0; position < squad->robots.Size(); ++position) {
            Text& id = squad->robots[position];
            if (id.IsEmpty() || seen.insert(id).second) continue;
            player.Log().Warning("DeduplicateSquadRobots: duplicate robot {0} found in squad at position {1}, removing",
                                 id, position);
            id = "";
            isRepaired = true;
        }
        if (isRepaired) player.Log().Warning("DeduplicateSquadRobots: cleaned up duplicates in squad");
    }
}

void ClampModuleRanks(PlayerModel& player) {
    for (Owned<ModuleSaveData>& module : player.Inventory().modules) {
        const ModuleRankConfig* ranks = player.Config().moduleRanks.Find(module->TemplateId());
        if (!ranks || ranks->rankData.IsEmpty() || module->rank < ranks->rankData.Size()) continue;
        module->rank = ranks->rankData.Size() - 1;
        player.Log().Warning("ClampPlayerModulesRank for {0}", module->TemplateId());
    }
}

// A player with blueprints of a module must own the module.
void FixMissedModules(PlayerModel& player) {
    std::vector<ModuleTemplateId> moduleIds;
    for (const Owned<BlueprintSaveData>& blueprint : player.Inventory().blueprints)
        moduleIds.push_back(blueprint->templateId);
    for (const ModuleTemplateId& id : moduleIds) {
        if (player.Inventory().IsModuleUnlocked(id) || !player.Config().modulesConfig.Find(id)) continue;
        player.Inventory().AddModule(player, id, 0, EmptyRewardSource);
        player.Log().Warning("FixMissedModules for {0}", id);
    }
}

void UnequipArtifactsFromLockedSlots(PlayerModel& player) {
    for (Owned<RobotSaveData>& robot : player.Robots().robots)
        if (player.Artifacts().UnequipInvalidSlots(player.Config(), *robot))
            player.Log().Warning("UnequipArtifactsFromLockedSlots: unlock requirements changed, unequipped artifacts "
                                 "from robot {0}",
                                 robot->id);
}

void CleanUpTournamentHistory(PlayerModel& player) {
    TournamentDivisionClientState* league = player.TournamentState();
    if (!league) return;
    const EpochTime threshold = player.Now() - player.Config().globalOptions->tournamentPlayerHistoryLifetime;
    league->historicalDivisions.RemoveIf([&](const Owned<TournamentPlayerDivisionHistoryEntry>& entry) {
        if (entry->divisionEndTime >= threshold) return false;
        player.Log().Warning("Removing old tournament history entry for place: {0}, in division: {1}",
                             entry->leaderboardPlacementIndex, entry->divisionId.value);
        return true;
    });
}

} // namespace

void PlayerModel::GameOnRestoredFromPersistedState(ModelDuration away) {
    PlayerModelBase::GameOnRestoredFromPersistedState(away);
    RemoveRetiredCurrencies(*this);
    CleanUpSquads(*this);
    DetectProblematicData(*this);
    DeduplicateRobots(*this, kRobotId);
    DeduplicateRobots(*this, kSkeletonId);
    DeduplicateSquadRobots(*this);
    ClampModuleRanks(*this);
    FixMissedModules(*this);
    for (DayByDayEventModel* event : EventsOf<DayByDayEventModel>(*this)) event->CleanupTasksIfOver(*this);
    UnequipArtifactsFromLockedSlots(*this);
    CleanUpTournamentHistory(*this);
}

} // namespace vettle
