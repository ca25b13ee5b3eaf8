#include "Features/TrophyRoad/InterruptedUnlock.h"

#include "Features/Hub/FeatureUnlockProgress.h"
#include "Features/Hub/WorkshopSteps.h"
#include "Features/TrophyRoad/TrophyRoadPremiumRewardWindow.h"
#include "Services/GameServices.h"
#include "Services/League/TournamentService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"

namespace vettle {
namespace {

bool IsFeatureVisited(const TrophyRoadLevelConfig& level, const FeatureAnnouncement& show) {
    return (show.lesson != TutorialType::None && Services().tutorial.IsTutorialCompleted(show.lesson)) ||
           !show.isNew(level);
}

// True if the player was already led to the feature's card in this session. In the next session the player is led there
// again.
bool WasLedThereInThisSession(const FeatureUnlockProgress& progress, const FeatureAnnouncement& show) {
    return show.entry && progress.session == Services().backend.Player().timeAtFirstTick;
}

// False while the feature is closed, such as an event between two seasons.
bool IsOpen(const TrophyRoadLevelConfig& level, const FeatureAnnouncement& show) {
    if (!show.entry) return show.isAvailable(Services().backend.Player());
    const std::optional<HubEntryDescriptor> entry = show.entry(level);
    return entry && IsOpen(*entry, show.hub);
}

// `isAccepted` is true if the player has already accepted the announcement. In that case it is not shown again.
Task<> LeadToFeatureAsync(int level, bool isAccepted) {
    if (isAccepted || co_await ShowPremiumRewardAsync(level)) co_return GoToFeature(level);
    if (GetFeatureUnlockProgress(level).isPending)
        throw std::runtime_error("the screen that unlocks a feature could not be shown");
}

std::optional<Task<>> TryResumeUnlock() {
    const PlayerModel& player = Services().backend.Player();
    for (const TrophyRoadLevelConfig& level : player.Config().trophyRoadLevels) {
        const FeatureUnlockProgress progress = GetFeatureUnlockProgress(level.level);
        if (!progress.isPending || level.GetRewardType() == TrophyRoadRewardType::General) continue;
        // The progress is saved before the claim. If the game ended between the two, the player claims the level again.
        if (!player.TrophyRoad().GetIsClaimedReward(level, player)) continue;
        const FeatureAnnouncement& show = GetFeatureAnnouncement(level.GetRewardType());
        if (IsFeatureVisited(level, show)) {
            SetFeatureUnlockProgress(level.level, {});
            if (show.lesson != TutorialType::None && !Services().tutorial.IsTutorialCompleted(show.lesson))
                // The player has found the feature without the lesson.
                Services().tutorial.CompleteTutorial(show.lesson);
        } else if (!WasLedThereInThisSession(progress, show) && IsOpen(level, show)) {
            const bool isAccepted = progress.session != EpochTime();
            return LeadToFeatureAsync(level.level, isAccepted && !show.startsAtOnce);
        }
    }
    return {};
}

// The state of the league arrives some time after the session has started.
void ListenToUnlocks(Behaviour& workshop, std::function<void()> resume) {
    const auto resumeIfPending = [resume](const auto&...) {
        const auto& levels = Services().backend.Player().Config().trophyRoadLevels;
        const auto isPending = [](const TrophyRoadLevelConfig& level) {
            return GetFeatureUnlockProgress(level.level).isPending;
        };
        if (std::ranges::any_of(levels, isPending)) resume();
    };
    workshop.Listen(Services().appState.onSessionStarted, resumeIfPending);
    workshop.Listen(Services().tournament.onEventStateChanged, resumeIfPending);
}

} // namespace

void RegisterInterruptedUnlockStep(WorkshopSteps& steps) {
    steps.Register({.step = WorkshopStep::InterruptedUnlock, .tryStart = TryResumeUnlock, .listen = ListenToUnlocks});
}

} // namespace vettle
