#pragma once

#include "SharedCode/LiveOps/EventAction.h"
#include "SharedCode/LiveOps/LiveOpsEventModelBase.h"

namespace vettle {

// Records that the client uses the event from now on.
struct SetEventModelAcceptedOnClientAction final : EventMarkAction<LiveOpsEventModelRoot> {
    using EventMarkAction::EventMarkAction;
    void MarkEvent(LiveOpsEventModelRoot& event, PlayerModel& player) const override {
        event.SetAcceptedOnClient(player.Now());
    }
    static void Describe(Record<SetEventModelAcceptedOnClientAction>& record) {
        record.Code(231);
        record.Member(1, "_eventId", &SetEventModelAcceptedOnClientAction::eventId);
    }
};

} // namespace vettle
