#include "Features/TrophyRoad/CutOffWay.h"

#include "Features/Hub/WayToFeature.h"
#include "Features/Hub/WorkshopSteps.h"
#include "Features/TrophyRoad/TrophyRoadPremiumRewardWindow.h"
#include "Services/GameServices.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {
namespace {

// It may have closed meanwhile, like an event.
bool IsStillThere(const TrophyRoadLevelConfig& level) {
    if (level.GetRewardType() == TrophyRoadRewardType::General) return false;
    const PremiumShow& show = GetPremiumShow(level.GetRewardType());
    if (show.lesson != TutorialType::None && Services().tutorial.IsTutorialCompleted(show.lesson)) return false;
    if (!show.entry) return show.isThere(Services().backend.Player());
    const std::optional<HubEntryDescriptor> entry = show.entry(level);
    return entry && IsOpen(*entry, show.hub);
}

Task<> AnnounceAgainAsync(int level) {
    if (co_await ShowPremiumRewardAsync(level)) co_return GoToFeature(level);
    const bool isAnswered = GetWayToFeature().level == 0; // else it could not be loaded: another time
    if (isAnswered) Services().workshopSteps.GoOn();
}

bool TryLeadOn() {
    const WayToFeature way = GetWayToFeature();
    if (way.level == 0) return false;
    const TrophyRoadLevelConfig* const level = Services().backend.Player().Config().trophyRoadLevels.Find(way.level);
    if (!level || !IsStillThere(*level)) {
        SetWayToFeature({});
        return false;
    }
    if (way.isWanted && !GetPremiumShow(level->GetRewardType()).startsAtOnce)
        GoToFeature(way.level);
    else
        AnnounceAgainAsync(way.level);
    return true;
}

} // namespace

void EnterCutOffWayStep(WorkshopSteps& steps) {
    steps.Enter({.step = WorkshopStep::CutOffWay, .tryIt = TryLeadOn, .waitsForPopups = true});
}

} // namespace vettle
