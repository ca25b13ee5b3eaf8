#include "Features/TrophyRoad/CutOffWay.h"

#include "Features/Hub/WayToFeature.h"
#include "Features/Hub/WorkshopSteps.h"
#include "Features/TrophyRoad/TrophyRoadPremiumRewardWindow.h"
#include "Services/GameServices.h"
#include "Services/League/TournamentService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {
namespace {

// True if the player has visited the feature.
bool IsOver(const TrophyRoadLevelConfig& level, const PremiumShow& show) {
    return (show.lesson != TutorialType::None && Services().tutorial.IsTutorialCompleted(show.lesson)) ||
           !show.isNew(level);
}

// True if the player was already led to the feature's card in this session. In the next session the player is led there
// again.
bool IsBack(const WayToFeature& way, const PremiumShow& show) {
    return show.entry && way.session == Services().backend.Player().timeAtFirstTick;
}

// False while the feature is closed, such as an event between two seasons.
bool IsOpen(const TrophyRoadLevelConfig& level, const PremiumShow& show) {
    if (!show.entry) return show.isThere(Services().backend.Player());
    const std::optional<HubEntryDescriptor> entry = show.entry(level);
    return entry && IsOpen(*entry, show.hub);
}

// `isWanted` is true if the player has already accepted the announcement. Then it is not shown again.
Task<> LeadOnAsync(int level, bool isWanted) {
    if (isWanted || co_await ShowPremiumRewardAsync(level)) co_return GoToFeature(level);
    if (GetWayToFeature(level).stands) throw std::runtime_error("what opens a feature could not be shown");
}

std::optional<Task<>> TryLeadOn() {
    for (const TrophyRoadLevelConfig& level : Services().backend.Player().Config().trophyRoadLevels) {
        const WayToFeature way = GetWayToFeature(level.level);
        if (!way.stands || level.GetRewardType() == TrophyRoadRewardType::General) continue;
        const PremiumShow& show = GetPremiumShow(level.GetRewardType());
        if (IsOver(level, show)) {
            SetWayToFeature(level.level, {});
            if (show.lesson != TutorialType::None && !Services().tutorial.IsTutorialCompleted(show.lesson))
                // The player has found the feature without the lesson.
                Services().tutorial.CompleteTutorial(show.lesson);
        } else if (!IsBack(way, show) && IsOpen(level, show)) {
            const bool isWanted = way.session != EpochTime();
            return LeadOnAsync(level.level, isWanted && !show.startsAtOnce);
        }
    }
    return {};
}

// The state of the league arrives some time after the session has started.
void ListenToDoors(Behaviour& workshop, std::function<void()> again) {
    const auto look = [again](const auto&...) {
        const auto& levels = Services().backend.Player().Config().trophyRoadLevels;
        const auto stands = [](const TrophyRoadLevelConfig& level) { return GetWayToFeature(level.level).stands; };
        if (std::ranges::any_of(levels, stands)) again();
    };
    workshop.Listen(Services().appState.onSessionStarted, look);
    workshop.Listen(Services().tournament.onEventStateChanged, look);
}

} // namespace

void EnterCutOffWayStep(WorkshopSteps& steps) {
    steps.Enter({.step = WorkshopStep::CutOffWay, .tryIt = TryLeadOn, .listen = ListenToDoors});
}

} // namespace vettle
