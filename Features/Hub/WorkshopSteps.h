// What comes over the workshop when it is in front. Each feature enters its own step where the game's services are
// created, as it does with its cards:
//     workshopSteps.Enter({.step = WorkshopStep::Mail, .tryIt = TryShowMails});
#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Values/Enum.h"

namespace vettle {

class Behaviour;

// The most urgent first. Of all that is due, one is shown at a time.
VETTLE_ENUM(WorkshopStep, CancelAccountDeletion, TrophyRoad, Tournament, Hub,
            CutOffWay, // a new feature is introduced before its events greet him
            TournamentSeason, DayByDayEnd, BossFightEnd, ChestEnd, SeasonEnd,
            LatePurchase, // and whatever else he hasn't seen yet: a season's farewell comes before the next one
            SeasonPass, Mail, NotificationPermission, DayByDayWelcome, BossFightWelcome, ChestWelcome, ChestEndsSoon,
            Promotion,
            Rating); // only when nothing was due, and after the lessons

struct WorkshopStepKind {
    WorkshopStep step{};
    // Begins to tell what is due; none when nothing is. Once the task is over, however it ends, the next one has its
    // turn. What has failed comes again at the next occasion.
    std::function<std::optional<Task<>>()> tryIt;
    // A window to which the player returns: it opens while the curtain is still down.
    bool isWindow = false;
    // Calls `again` whenever something may have become due while the workshop is in front.
    std::function<void(Behaviour& workshop, std::function<void()> again)> listen = {};
};

class WorkshopSteps : public Service {
public:
    void Enter(WorkshopStepKind kind) { _kinds[kind.step] = std::move(kind); }
    const std::map<WorkshopStep, WorkshopStepKind>& All() const { return _kinds; }

private:
    std::map<WorkshopStep, WorkshopStepKind> _kinds;
};

} // namespace vettle
