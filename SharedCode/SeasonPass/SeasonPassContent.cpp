#include "SharedCode/SeasonPass/SeasonPassContent.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Rewards/PlayerReward.h"
#include "SharedCode/Tasks/TaskConfigBase.h"

namespace vettle {

const Chapter* SeasonPassEventContent::FindChapter(int chapter) const {
    return chapter >= 0 && chapter < chapters.Size() && chapters[chapter] ? &*chapters[chapter] : nullptr;
}

const SeasonPassStage* SeasonPassEventContent::FindStage(int chapter, int stage) const {
    if (stage < 0 || stage >= StagesCount(chapter)) return nullptr;
    const Owned<SeasonPassStage>& found = FindChapter(chapter)->stages[stage];
    return found ? &*found : nullptr;
}

int SeasonPassEventContent::StagesCount(int chapter) const {
    const Chapter* found = FindChapter(chapter);
    return found ? found->stages.Size() : 0;
}

SeasonPointsPrice SeasonPassEventContent::PriceOfPoints(int points) const {
    const std::int64_t exact = points * std::int64_t{hardCurrencyCostForPoint.raw};
    return {.shown = (exact + 0xFFFF) >> 16, .paid = exact >> 16};
}

void SeasonPassStage::Describe(Record<SeasonPassStage>& record) {
    record.Member(1, "PointsToComplete", &SeasonPassStage::pointsToComplete);
    record.Member(2, "IsKeyStage", &SeasonPassStage::isKeyStage);
    record.Member(3, "FreeRewards", &SeasonPassStage::freeRewards);
    record.Member(4, "PremiumRewards", &SeasonPassStage::premiumRewards);
}

void Chapter::Describe(Record<Chapter>& record) {
    record.Member(4, "PremiumOffersPlacement", &Chapter::premiumOffersPlacement);
    record.Member(5, "Stages", &Chapter::stages);
    record.Member(6, "ChapterName", &Chapter::chapterName);
}

void SeasonPassTaskSettings::Describe(Record<SeasonPassTaskSettings>& record) {
    record.Member(1, "RewardPointsAmount", &SeasonPassTaskSettings::rewardPointsAmount);
    record.Member(2, "TaskTarget", &SeasonPassTaskSettings::taskTarget);
    record.Member(3, "TaskConfig", &SeasonPassTaskSettings::taskConfig);
}

void MissionPool::Describe(Record<MissionPool>& record) { record.Member(2, "Tasks", &MissionPool::tasks); }

void SeasonPassEventContent::Describe(Record<SeasonPassEventContent>& record) {
    record.Code(2);
    record.Member(2, "MissionPools", &SeasonPassEventContent::missionPools);
    record.Member(3, "MissionResetIntervalSeconds", &SeasonPassEventContent::missionResetIntervalSeconds);
    record.Member(4, "HardCurrencyCostForPoint", &SeasonPassEventContent::hardCurrencyCostForPoint);
    record.Member(6, "Chapters", &SeasonPassEventContent::chapters);
    record.Member(8, "Priority", &SeasonPassEventContent::priority);
    record.Member(9, "EventName", &SeasonPassEventContent::eventName);
    record.Member(10, "MainMenuRightSidePanelPriority", &SeasonPassEventContent::mainMenuRightSidePanelPriority);
    record.Member(11, "BundleAssetKey", &SeasonPassEventContent::bundleAssetKey);
    record.Member(12, "RewardAssetKey", &SeasonPassEventContent::rewardAssetKey);
    record.Member(13, "EndlessChestId", &SeasonPassEventContent::endlessChestId);
}

} // namespace vettle
