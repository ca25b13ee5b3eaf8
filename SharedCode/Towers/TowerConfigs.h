#pragma once

#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Towers/TowerEnums.h"
#include "SharedCode/Towers/TowerRoomIds.h"

namespace vettle {

struct MetaResourcePrice;
struct NPCCharacteristics;
struct PlayerReward;

struct TowerEnemy {
    ConfigRef<NPCCharacteristics> templateValue;
    int level = 0;
    ElementType element{};

    static void Describe(Record<TowerEnemy>& record);
};

struct TowerWave {
    List<Owned<TowerEnemy>> enemies;

    static void Describe(Record<TowerWave>& record);
};

// A room of any tower. The derived classes have its number, because each tower has its own type of ids.
struct ITowerRoomConfig : Polymorphic {
    TowerRoomType type{};
    List<Owned<TowerWave>> waves;
    List<Poly<PlayerReward>> victoryRewards;
    List<Poly<PlayerReward>> defeatRewards;
    int power = 0;

    virtual int RoomIdValue() const = 0;
};

template <TowerRoomKind kind> struct TowerRoomConfigOf : ITowerRoomConfig {
    TowerRoomId<kind> roomId;

    int RoomIdValue() const override { return roomId.value; }
    static void Describe(Record<TowerRoomConfigOf>& record);
};

struct TowerUnlockByTowerProgress {
    TowerId towerId;
    int level = 0;

    static void Describe(Record<TowerUnlockByTowerProgress>& record);
};

struct TowerConfig {
    TowerId towerId;
    TowerRoomsSourceType roomsSource{};
    int hubPriority = 0;
    Owned<TowerUnlockByTowerProgress> unlockByTower;
    Owned<MetaResourcePrice> challengePrice;
    int completedRoomsToEnableSkip = 0;

    static void Describe(Record<TowerConfig>& record);
};

} // namespace vettle
