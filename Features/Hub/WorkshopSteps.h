// Things that appear over the workshop while it is in front, such as pop-ups. Each feature registers its own step when
// the game's services are created:
//     workshopSteps.Register({.step = WorkshopStep::Mail, .tryStart = TryShowMails});
#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Values/Enum.h"

namespace vettle {

class Behaviour;

// The most urgent first. Only one step runs at a time.
VETTLE_ENUM(WorkshopStep, CancelAccountDeletion, TrophyRoad, Tournament, Hub,
            InterruptedUnlock, // introduces a new feature, so it comes before the feature's events
            TournamentSeason, DayByDayEnd, BossFightEnd, ChestEnd, SeasonEnd,
            LatePurchase, // and other unseen news, such as the end of a season
            SeasonPass, Mail, NotificationPermission, DayByDayWelcome, BossFightWelcome, ChestWelcome, ChestEndsSoon,
            Promotion,
            Rating); // only if no other step was due, and after the lessons

struct WorkshopStepKind {
    WorkshopStep step{};
    // Starts the step, or returns none if it is not due. When the task ends, even with an exception, the next step is
    // tried. A failed step is tried again at the next occasion.
    std::function<std::optional<Task<>>()> tryStart;
    // The step opens a window to which the player returns. It opens before the curtain rises.
    bool isWindow = false;
    // Calls `again` whenever the step may have become due while the workshop is in front.
    std::function<void(Behaviour& workshop, std::function<void()> again)> listen = {};
};

class WorkshopSteps : public Service {
public:
    void Register(WorkshopStepKind kind) { _kinds[kind.step] = std::move(kind); }
    const std::map<WorkshopStep, WorkshopStepKind>& All() const { return _kinds; }

private:
    std::map<WorkshopStep, WorkshopStepKind> _kinds;
};

} // namespace vettle
