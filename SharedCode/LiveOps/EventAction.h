// An action on one of the player's live events. It fails with `NoSuchEvent` if the player does not have the event.
#pragma once

#include "Platform/Records/Record.h"
#include "SharedCode/Player/PlayerAction.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

template <class Model, class Base = PlayerAction> struct EventAction : Base {
    ModelGuid eventId;

    EventAction() = default;
    explicit EventAction(ModelGuid eventId) : eventId(eventId) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const final {
        Model* event = player.FindEvent<Model>(eventId);
        return event ? ExecuteOn(*event, player, commit) : PlatformResult::NoSuchEvent;
    }
    virtual ActionOutcome ExecuteOn(Model& event, PlayerModel& player, bool commit) const = 0;
};
template <class Action> void DescribeEvent(Record<Action>& record, int code) {
    record.Code(code);
    record.Member(1, "_eventId", &Action::eventId);
}

// Records that the player has seen something of an event. There is nothing else to check.
template <class Model> struct EventMarkAction : EventAction<Model> {
    using EventAction<Model>::EventAction;
    ActionOutcome ExecuteOn(Model& event, PlayerModel& player, bool commit) const final {
        if (commit) MarkEvent(event, player);
        return ActionResult::Success;
    }
    virtual void MarkEvent(Model& event, PlayerModel& player) const = 0;
};

} // namespace vettle
