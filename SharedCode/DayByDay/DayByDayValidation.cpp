#include "Platform/Values/Format.h"
#include "SharedCode/DayByDay/DayByDayContent.h"
#include "SharedCode/LiveOps/EventValidation.h"
#include "SharedCode/Rewards/RewardChecks.h"
#include "SharedCode/Tasks/TaskConfigBase.h"

namespace vettle {

static std::optional<std::string> FindMilestoneProblem(const List<Owned<DayByDayMilestoneConfig>>& milestones, int i) {
    const DayByDayMilestoneConfig& milestone = *milestones[i];
    const int amount = milestone.rewardAmountRequiredForClaim;
    if (milestone.rewards.IsEmpty()) return Format("Milestone {0} has no rewards", i);
    if (milestone.rewards.Size() >= 4)
        return Format("Milestone {0} has more than 3 rewards, which is restricted at the moment", i);
    if (amount < 1)
        return Format("Milestone {0} has RewardAmountRequiredForClaim {1}. It should be more then 0", i, amount);
    const int previous = i > 0 && milestones[i - 1] ? milestones[i - 1]->rewardAmountRequiredForClaim : 0;
    if (previous >= amount)
        return Format("Milestone {0} has RewardAmountRequiredForClaim {1} \n", i, amount) +
               Format("it should be more then for the previous milestone {0} = {1}", i - 1, previous);
    for (const Poly<PlayerReward>& reward : milestone.rewards)
        if (reward && !CanBeRandom(*reward))
            return Format("Milestone {0} has reward {1} which is not in White list for this event", i,
                          GetKindName(*reward));
    return std::nullopt;
}

void DayByDayEventContent::Validate(ConfigValidationResult& problems, const SharedConfigBase&) const {
    const auto report = [&](std::string message) { problems.Error("DayByDay", "", std::move(message)); };
    ReportOuterWhitespace(problems, "DayByDay", "BundleAssetKey", bundleAssetKey);
    ReportOuterWhitespace(problems, "DayByDay", "RewardAssetKey", rewardAssetKey);
    if (chapters.Size() < 5 || chapters.Size() > 7)
        report(Format("Chapters count should be from 5 to 7, current count = {0}", chapters.Size()));
    for (int n = 1; n <= chapters.Size(); ++n) {
        const Owned<DayByDayChapter>& chapter = chapters[n - 1];
        if (!chapter || chapter->tasks.IsEmpty())
            return report(Format("Chapter {0} has no tasks. Chapter must have tasks", n));
        for (const Owned<DayByDayTaskSettings>& task : chapter->tasks) {
            if (!task)
                report(kMissingTaskSettings);
            else if (!task->taskConfig)
                report(Format("Chapter {0} has a task without a kind", n));
            else if (auto problem = task->taskConfig->FindProblem())
                report(std::move(*problem));
        }
    }
    if (milestones.Size() < 5) return report("Milestones count should be more than 5");
    for (int i = 0; i < milestones.Size(); ++i) {
        auto problem = milestones[i] ? FindMilestoneProblem(milestones, i) : Format("Milestone {0} has no rewards", i);
        if (problem) return report(std::move(*problem));
    }
}

} // namespace vettle
