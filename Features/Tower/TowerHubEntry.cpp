#include "Features/Tower/TowerHubEntry.h"

#include "Features/Hub/HubComposition.h"
#include "Features/Tower/TowerMode.h"
#include "Features/Tower/TowerService.h"
#include "Services/Map/MapService.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Session/BackendClient.h"
#include "Services/Texts/NameKeys.h"
#include "Services/Towers/Towers.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Controls/Translate.h"

namespace vettle {
namespace {

std::string NameOf(const TowerId& tower) { return Translate(GetTowerNameLocalizedKey(tower)); }

std::string TextOf(const PlayerModel& player, const TowerId& tower, const TowerAvailability& availability) {
    if (!availability.isUnlocked && availability.unlockTrophyRoadLevel > 0)
        return Translate("feature_event_reach_level_profile", availability.unlockTrophyRoadLevel);
    if (!availability.isUnlocked && availability.unlockTowerRoomNumber > 0)
        return Translate("feature_tower_hub_reach_room_in_tower", availability.unlockTowerRoomNumber,
                         NameOf(availability.unlockTowerId));
    return Translate("tower_hub_rooms", GetCurrentTowerRoom(player, tower) + 1,
                     GetTowerRoomCount(player.Config(), tower));
}

HubEntryState ReadTower(const TowerId& tower) {
    const PlayerModel& player = Services().backend.Player();
    const TowerAvailability availability = GetTowerAvailability(player, tower);
    const TowerConfig* const row = player.Config().towerConfig.Find(tower);
    return {.phase = availability.isUnlocked ? HubPhaseType::Available : HubPhaseType::Locked,
            .priority = row ? row->hubPriority : 0,
            .title = NameOf(tower),
            .text = TextOf(player, tower, availability),
            .unlockLevel = availability.isUnlocked ? 0 : availability.unlockTrophyRoadLevel,
            .place = "Hub" + GetTowerLook(player.Config(), tower)};
}

std::vector<HubEntry> ListTowers(HubPresentableType /*place*/) {
    std::vector<HubEntry> entries;
    const SharedGameConfig& config = Services().backend.Player().Config();
    for (const TowerConfig* tower : GetTowers(config)) {
        const TowerId id = tower->towerId;
        if (GetTowerRoomCount(config, id) > 0)
            entries.push_back(
                {HubEntryDescriptor(id.View()), [id] { return ReadTower(id); }, [id] { EnterTower(id); }});
    }
    return entries;
}

} // namespace

void RegisterTowers(GameServices& game) {
    game.battleModes.Register<TowerMode>(LevelModes::Tower);
    game.hubs.kinds[HubPresentableType::GameHubWindow].push_back({.list = ListTowers});
}

void EnterTower(const TowerId& tower) {
    const PlayerModel& player = Services().backend.Player();
    if (!Services().input.GetInputState() || !GetTowerAvailability(player, tower).isUnlocked) return;
    if (GetTowerRoomCount(player.Config(), tower) == 0) return;
    Towers().Select(tower, GetCurrentTowerRoom(player, tower));
    Services().map.SetLevelMode(LevelModes::Tower);
    Services().states.Enter<LoadLevelState>(SceneName::Battle);
}

} // namespace vettle
