#include "SharedCode/Player/PlayerSettings.h"

#include "Platform/Records/Record.h"

namespace vettle {

void ProfileFramesData::Describe(Record<ProfileFramesData>& record) {
    record.Member(1, "acquieredFrames", &ProfileFramesData::acquieredFrames);
    record.Member(2, "selectedFrame", &ProfileFramesData::selectedFrame);
}

void GameplayData::Describe(Record<GameplayData>& record) { record.Member(1, "speedUp", &GameplayData::speedUp); }

void PlayerCommonData::Describe(Record<PlayerCommonData>& record) {
    record.Member(7, "BestHistoricalSquadPower", &PlayerCommonData::bestHistoricalSquadPower);
}

} // namespace vettle
