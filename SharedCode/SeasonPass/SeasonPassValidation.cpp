#include "Platform/Values/Format.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/LiveOps/EndlessChest.h"
#include "SharedCode/LiveOps/EventValidation.h"
#include "SharedCode/SeasonPass/SeasonPassContent.h"
#include "SharedCode/Tasks/TaskConfigBase.h"

namespace vettle {

// Returns the first problem of the season itself. The missions are checked only if there is none.
static std::optional<std::string> FindSeasonProblem(const SeasonPassEventContent& season) {
    if (season.hardCurrencyCostForPoint.raw <= 0)
        return Format("HardCurrencyCostForPoint should be greater than 0, current value = {0}",
                      Fix64(season.hardCurrencyCostForPoint));
    if (season.missionResetIntervalSeconds < 1)
        return Format("MissionResetIntervalSeconds should be greater than 0, current value = {0}",
                      season.missionResetIntervalSeconds);
    if (season.chapters.Size() < 1 || season.chapters.Size() > 3)
        return Format("Chapters count should be from 1 to 3, current count = {0}", season.chapters.Size());
    for (int chapter = 1; chapter <= season.chapters.Size(); ++chapter) {
        const int stages = season.StagesCount(chapter - 1);
        if (stages == 0)
            return Format("Chapter {0} should have at least one stage, current count = {1}", chapter, stages);
        for (int number = 1; number <= stages; ++number) {
            const SeasonPassStage* stage = season.FindStage(chapter - 1, number - 1);
            if (!stage) return Format("Chapter {0} stage {1} is null.", chapter, number);
            if (stage->freeRewards.IsEmpty() || stage->premiumRewards.IsEmpty())
                return Format("Chapter {0} stage {1} should have at least one free and premium reward.", chapter,
                              number);
            if (stage->pointsToComplete < 0)
                return Format("Chapter {0} has PointsToComplete = {1}, should be >= 0", chapter,
                              stage->pointsToComplete);
        }
    }
    return std::nullopt;
}

// A mission pays its points with the step that completes it, so it must not be complete at its start.
static std::optional<std::string> FindMissionProblem(const Owned<SeasonPassTaskSettings>& mission) {
    if (!mission) return kMissingTaskSettings;
    if (!mission->taskConfig) return "the mission has no task";
    const int initial = mission->taskConfig->InitialProgress();
    if (initial > 0 && mission->taskTarget <= initial)
        return Format("A mission of the type {0} with the target {1} is complete before it begins, and never pays",
                      mission->taskConfig->Type(), mission->taskTarget);
    return mission->taskConfig->FindProblem();
}

void SeasonPassEventContent::Validate(ConfigValidationResult& problems, const SharedConfigBase& config) const {
    const auto report = [&](std::string message) { problems.Error("SeasonPass", "", std::move(message)); };
    ReportOuterWhitespace(problems, "SeasonPass", "BundleAssetKey", bundleAssetKey);
    ReportOuterWhitespace(problems, "SeasonPass", "RewardAssetKey", rewardAssetKey);
    for (std::string& problem : FindEndlessChestProblems(static_cast<const SharedGameConfig&>(config), endlessChestId))
        report(std::move(problem));
    if (auto problem = FindSeasonProblem(*this)) return report(std::move(*problem));
    for (int i = 0; i < missionPools.Size(); ++i) {
        const Owned<MissionPool>& pool = missionPools[i];
        if (!pool || pool->tasks.IsEmpty())
            report(
                Format("Mission pool with index: {0} have empty tasks list, add some tasks or remove mission pool", i));
        else
            for (const Owned<SeasonPassTaskSettings>& mission : pool->tasks)
                if (auto problem = FindMissionProblem(mission)) report(std::move(*problem));
    }
}

} // namespace vettle
