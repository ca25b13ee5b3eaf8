#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

struct ProfileFramesData {
    List<ProfileFrameType> acquieredFrames = Empty;
    ProfileFrameType selectedFrame{};

    static void Describe(Record<ProfileFramesData>& record);
};

struct GameplayData {
    float speedUp = 1;

    static void Describe(Record<GameplayData>& record);
};

struct PlayerCommonData {
    int bestHistoricalSquadPower = 0;

    static void Describe(Record<PlayerCommonData>& record);
};

} // namespace vettle
