#include "Services/Towers/Towers.h"

#include "Services/Player/TrophyRoadLevels.h"
#include "SharedCode/Battles/TowerBattleActions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/Robots/NPCCharacteristics.h"
#include "SharedCode/Towers/TowerData.h"

namespace vettle {

std::vector<const TowerConfig*> GetTowers(const SharedGameConfig& config) {
    std::vector<const TowerConfig*> towers;
    for (const TowerConfig& tower : config.towerConfig) towers.push_back(&tower);
    std::ranges::sort(towers, {}, [](const TowerConfig* tower) { return tower->towerId.String(); });
    return towers;
}

std::string GetTowerLook(const SharedGameConfig& config, const TowerId& tower) {
    const TowerConfig* const row = config.towerConfig.Find(tower);
    const TowerRoomsSourceType source = row ? row->roomsSource : TowerRoomsSourceType::General;
    const bool isKnown = NamesOf(source).Find(static_cast<int>(source));
    return "Tower" + ToName(isKnown ? source : TowerRoomsSourceType::General);
}

int GetTowerRoomCount(const SharedGameConfig& config, const TowerId& tower) {
    const TowerConfig* const row = config.towerConfig.Find(tower);
    return row ? config.TryGetTowerRoomsCount(row->roomsSource).value_or(0) : 0;
}

const ITowerRoomConfig* FindTowerRoom(const SharedGameConfig& config, const TowerId& tower, int roomIndex) {
    const TowerConfig* const row = config.towerConfig.Find(tower);
    if (!row || roomIndex < 0) return nullptr;
    return config.TryGetTowerRoom(row->roomsSource, roomIndex + TowerActiveBattle::RoomIdOffset);
}

int GetTowerRoomNumber(const SharedGameConfig& config, const TowerId& tower, int roomIndex) {
    const ITowerRoomConfig* const room = FindTowerRoom(config, tower, roomIndex);
    return room ? room->RoomIdValue() : roomIndex + TowerActiveBattle::RoomIdOffset;
}

const MetaResourcePrice* FindChallengePrice(const SharedGameConfig& config, const TowerId& tower) {
    const TowerConfig* const row = config.towerConfig.Find(tower);
    const bool hasPrice = row && row->challengePrice && row->challengePrice->resource;
    return hasPrice && row->challengePrice->amount > 0 ? &*row->challengePrice : nullptr;
}

// A tower that the player has entered stays open, even if the tables now require more.
static bool HasEntered(const TowerData& towers, const TowerId& tower) {
    return towers.TryGetLastCompletedRoomIndex(tower) || towers.IsHowToPlayPopupShown(tower);
}

// A tower can have two requirements: rooms of another tower, and a reward of the trophy road.
TowerAvailability GetTowerAvailability(const PlayerModel& player, const TowerId& tower) {
    const SharedGameConfig& config = player.Config();
    const TowerConfig* const row = config.towerConfig.Find(tower);
    TowerAvailability result;
    if (!row) return result;
    const auto opensIt = [&](const TowerFeatureUnlockReward& reward) { return reward.towerId == tower; };
    result.unlockTrophyRoadLevel = FindUnlockLevel<TowerFeatureUnlockReward>(config, opensIt).value_or(0);
    bool isReached = true;
    if (row->unlockByTower) {
        result.unlockTowerId = row->unlockByTower->towerId;
        result.unlockTowerRoomNumber = row->unlockByTower->level;
        const auto last = player.Towers().TryGetLastCompletedRoomIndex(result.unlockTowerId);
        isReached = result.unlockTowerRoomNumber > 0 && last &&
                    *last + TowerActiveBattle::RoomIdOffset >= result.unlockTowerRoomNumber;
    }
    const bool isGiven = result.unlockTrophyRoadLevel < 1 || player.Towers().IsTowerUnlocked(tower);
    result.isUnlocked = (isReached && isGiven) || HasEntered(player.Towers(), tower);
    return result;
}

int GetCurrentTowerRoom(const PlayerModel& player, const TowerId& tower) {
    const int last = player.Towers().TryGetLastCompletedRoomIndex(tower).value_or(TowerSaveData::NoRoom);
    return std::clamp(last + 1, 0, std::max(0, GetTowerRoomCount(player.Config(), tower) - 1));
}

bool IsTowerCompleted(const PlayerModel& player, const TowerId& tower) {
    const int rooms = GetTowerRoomCount(player.Config(), tower);
    return rooms > 0 && player.Towers().TryGetLastCompletedRoomIndex(tower).value_or(-1) >= rooms - 1;
}

TowerRoomState GetTowerRoomState(const PlayerModel& player, const TowerId& tower, int roomIndex) {
    if (roomIndex < 0 || roomIndex >= GetTowerRoomCount(player.Config(), tower)) return TowerRoomState::None;
    if (IsTowerCompleted(player, tower)) return TowerRoomState::AllCompleted;
    const int current = GetCurrentTowerRoom(player, tower);
    return roomIndex < current   ? TowerRoomState::Completed
           : roomIndex > current ? TowerRoomState::Locked
                                 : TowerRoomState::Available;
}

bool IsTowerRoomRewardClaimed(const PlayerModel& player, const TowerId& tower, int roomIndex) {
    const TowerRoomState state = GetTowerRoomState(player, tower, roomIndex);
    return state == TowerRoomState::Completed || state == TowerRoomState::AllCompleted;
}

const NPCCharacteristics* FindNpc(const SharedGameConfig& config, const TowerEnemy& enemy) {
    if (const NPCCharacteristics* const npc = enemy.templateValue.Get()) return npc;
    return config.npcs.Find(NPCTemplateId(enemy.templateValue.Key()));
}

TowerPreview SelectTowerPreview(const SharedGameConfig& config, const TowerWave& wave) {
    using enum TowerPreviewPreset;
    std::map<NpcUnitSize, std::vector<const TowerEnemy*>> bySize;
    for (const Owned<TowerEnemy>& enemy : wave.enemies)
        if (const NPCCharacteristics* const npc = enemy ? FindNpc(config, *enemy) : nullptr)
            bySize[npc->size].push_back(&*enemy);
    const auto& small = bySize[NpcUnitSize::General];
    const auto& large = bySize[NpcUnitSize::Large];
    const auto& bosses = bySize[NpcUnitSize::Boss];
    if (!bosses.empty()) return {{bosses[0]}, SoloBoss};
    if (!large.empty())
        return small.empty() ? TowerPreview{{large[0]}, SoloLarge} : TowerPreview{{small[0], large[0]}, GeneralLarge};
    const std::size_t count = std::min<std::size_t>(small.size(), 3);
    return {{small.begin(), small.begin() + static_cast<std::ptrdiff_t>(count)},
            count == 3   ? ThreeGeneral
            : count == 2 ? TwoGeneral
                         : SoloGeneral};
}

} // namespace vettle
