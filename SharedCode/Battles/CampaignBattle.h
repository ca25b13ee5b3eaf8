#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Battles/BattleData.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Map/LevelDifficulty.h"

namespace vettle {

struct PlayerReward;

struct SagaActiveBattle : ActiveBattleBase {
    MapSectorType sectorType{};
    int levelIndex = 0;
    LevelDifficulty difficulty{};
    List<Poly<PlayerReward>> rewardsOneStar;
    List<Poly<PlayerReward>> rewardsTwoStars;
    List<Poly<PlayerReward>> rewardsThreeStars;
    List<Poly<PlayerReward>> rewardsDefeat;
    int opponentPower = 0;

    static void Describe(Record<SagaActiveBattle>& record);
};

} // namespace vettle
