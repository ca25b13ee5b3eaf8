// What the game's live events have in common.
#pragma once

#include "Platform/Model/PlayerLiveOpsEventModel.h"
#include "SharedCode/LiveOps/LiveOpsEnums.h"

namespace vettle {

struct PlayerModel;
struct TaskFact;

struct LiveOpsEventModelRoot : PlayerLiveOpsEventModel {
    EventToClientLifecycle eventLifecycle{};

    bool IsAcceptedOnClient() const { return eventLifecycle == EventToClientLifecycle::Accepted; }
    virtual void HandleTaskUpdateData(const TaskFact&, PlayerModel&) {} // of the events that have tasks

    static void Describe(Record<LiveOpsEventModelRoot>& record);
};

template <class Content> struct LiveOpsEventModelBase : LiveOpsEventModelRoot {
    const Content* EventContent() const { return content.As<Content>(); } // null if operators gave none
};

} // namespace vettle
