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

// He has been there.
bool IsOver(const TrophyRoadLevelConfig& level, const PremiumShow& show) {
    return (show.lesson != TutorialType::None && Services().tutorial.IsTutorialCompleted(show.lesson)) ||
           !show.isNew(level);
}

// From the door, since nothing opens: he is led there again another time, and not again and again.
bool IsBack(const WayToFeature& way, const PremiumShow& show) {
    return show.entry && way.session == Services().backend.Player().timeAtFirstTick;
}

// It may be closed for now, like an event.
bool IsOpen(const TrophyRoadLevelConfig& level, const PremiumShow& show) {
    if (!show.entry) return show.isThere(Services().backend.Player());
    const std::optional<HubEntryDescriptor> entry = show.entry(level);
    return entry && IsOpen(*entry, show.hub);
}

// Who has asked for it already is not asked again, unless its lesson begins with that.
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
                Services().tutorial.CompleteTutorial(show.lesson); // he has found out by himself
        } else if (!IsBack(way, show) && IsOpen(level, show)) {
            const bool isWanted = way.session != EpochTime();
            return LeadOnAsync(level.level, isWanted && !show.startsAtOnce);
        }
    }
    return {};
}

// The league is there some time after its session.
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
