// The server's changes to a division, apart from the results of battles.
#pragma once

#include "Platform/Model/Division.h"
#include "Platform/Records/RecordFwd.h"

namespace vettle {

struct UpdateAvatarDivisionAction final : BackendDivisionAction {
    int participantIndex = 0;
    Poly<BackendDivisionAvatar> avatar;

    ActionOutcome Execute(DivisionModelBase& division, bool commit) const override;
    static void Describe(Record<UpdateAvatarDivisionAction>& record);
};

struct ConcludeDivisionAction final : BackendDivisionAction {
    ActionOutcome Execute(DivisionModelBase& division, bool commit) const override;
    static void Describe(Record<ConcludeDivisionAction>& record);
};

} // namespace vettle
