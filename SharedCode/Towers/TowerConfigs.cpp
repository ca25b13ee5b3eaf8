#include "SharedCode/Towers/TowerConfigs.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Rewards/PlayerReward.h"
#include "SharedCode/Robots/NPCCharacteristics.h"

namespace vettle {

void TowerEnemy::Describe(Record<TowerEnemy>& record) {
    record.Member(1, "Template", &TowerEnemy::templateValue);
    record.Member(2, "Level", &TowerEnemy::level);
    record.Member(3, "Element", &TowerEnemy::element);
}

void TowerWave::Describe(Record<TowerWave>& record) { record.Member(1, "Enemies", &TowerWave::enemies); }

static constexpr const char* kNames[]{"", "GeneralTowerRoomConfig", "RockTowerRoomConfig", "PaperTowerRoomConfig",
                                      "ScissorTowerRoomConfig"};

template <TowerRoomKind kind> void TowerRoomConfigOf<kind>::Describe(Record<TowerRoomConfigOf>& record) {
    constexpr char kBase[] = "TowerRoomConfigBase`1"; // the name of the class in error messages
    record.Name(kNames[static_cast<int>(kind)]).Code(static_cast<int>(kind));
    record.Member(1, "RoomId", &TowerRoomConfigOf::roomId).DeclaredBy(kBase);
    record.Member(2, "Type", &TowerRoomConfigOf::type).DeclaredBy(kBase);
    record.Member(3, "Waves", &TowerRoomConfigOf::waves).DeclaredBy(kBase);
    record.Member(4, "VictoryRewards", &TowerRoomConfigOf::victoryRewards).DeclaredBy(kBase);
    record.Member(5, "DefeatRewards", &TowerRoomConfigOf::defeatRewards).DeclaredBy(kBase);
    record.Member(6, "Power", &TowerRoomConfigOf::power).DeclaredBy(kBase);
    record.Key(&TowerRoomConfigOf::roomId);
}
template struct TowerRoomConfigOf<TowerRoomKind::General>;
template struct TowerRoomConfigOf<TowerRoomKind::Rock>;
template struct TowerRoomConfigOf<TowerRoomKind::Paper>;
template struct TowerRoomConfigOf<TowerRoomKind::Scissor>;

void TowerUnlockByTowerProgress::Describe(Record<TowerUnlockByTowerProgress>& record) {
    record.Member(1, "TowerId", &TowerUnlockByTowerProgress::towerId);
    record.Member(2, "Level", &TowerUnlockByTowerProgress::level);
}

void TowerConfig::Describe(Record<TowerConfig>& record) {
    record.Member(1, "TowerId", &TowerConfig::towerId);
    record.Member(2, "RoomsSource", &TowerConfig::roomsSource);
    record.Member(3, "HubPriority", &TowerConfig::hubPriority);
    record.Member(4, "UnlockByTower", &TowerConfig::unlockByTower);
    record.Member(5, "ChallengePrice", &TowerConfig::challengePrice);
    record.Member(6, "CompletedRoomsToEnableSkip", &TowerConfig::completedRoomsToEnableSkip);
    record.Key(&TowerConfig::towerId);
}

} // namespace vettle
