// What comes over the workshop when it is in front. Each feature enters its own step where the game's services are
// created, as it does with its cards:
//     workshopSteps.Enter({.step = WorkshopStep::Mail, .tryIt = ShowUnreadMails});
#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Core/Flows.h"
#include "Platform/Values/Enum.h"

namespace vettle {

class Behaviour;

// The most urgent first. Of all that is due, one is shown at a time.
VETTLE_ENUM(WorkshopStep, CancelAccountDeletion, TrophyRoad, Tournament, Hub, TournamentSeason, DayByDayEnd,
            BossFightEnd, ChestEnd, SeasonEnd,
            LatePurchase, // and whatever else he hasn't seen yet: a season's farewell comes before the next one
            SeasonPass, Mail, NotificationPermission, DayByDayWelcome, BossFightWelcome, ChestWelcome, ChestEndsSoon,
            CutOffWay, Promotion,
            Rating); // only when nothing was due, and after the lessons

struct WorkshopStepKind {
    WorkshopStep step{};
    // Shows something, or asks for a window. False when nothing is due.
    std::function<bool()> tryIt;
    // It stands back while others have a pop-up open, and is asked again when the last one has closed.
    bool waitsForPopups = false;
    // For who asks for a window: the player returns to it, and it opens while the curtain is still down.
    std::function<Task<>()> openAsync = {};
    // Calls `again` whenever something may have become due while the workshop is in front.
    std::function<void(Behaviour& workshop, std::function<void()> again)> listen = {};
};

class WorkshopSteps : public Service {
public:
    void Enter(WorkshopStepKind kind) { _kinds[kind.step] = std::move(kind); }
    const std::map<WorkshopStep, WorkshopStepKind>& All() const { return _kinds; }

    // What a step has shown is gone, or could not be shown, and the player was not led elsewhere: the next one has its
    // turn. Who never says so keeps the others away until the workshop comes to the front again.
    void GoOn() const { onGoOn.Raise(); }

    Event<> onGoOn;

private:
    std::map<WorkshopStep, WorkshopStepKind> _kinds;
};

} // namespace vettle
