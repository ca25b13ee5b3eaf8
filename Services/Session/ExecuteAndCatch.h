#pragma once

#include "Services/Events/ProgressionEventHub.h"
#include "Services/GameServices.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Player/ActionResult.h"

namespace vettle {

// The message that an action has published. If the action was refused, there is none, and `outcome` is the reason.
template <class Message> struct Caught : std::optional<Message> {
    ActionOutcome outcome = ActionResult::Success;
};

// Executes an action and returns the last message of this type that it publishes:
//     const auto won = ExecuteAndCatch<SagaLevelCompletedMessage>(backend, hub, FinishPveBattleAction(...));
template <class Message> Caught<Message> ExecuteAndCatch(BackendClient& backend, ProgressionEventHub& hub,
                                                         const Poly<PlayerActionRoot>& action) {
    Caught<Message> caught;
    const Subscription message = hub.Listen<Message>([&caught](const Message& received) { caught.emplace(received); });
    caught.outcome = backend.ExecuteAction(action);
    if (caught.outcome != ActionResult::Success) caught.reset();
    return caught;
}

// The same for scene nodes: `ExecuteAndCatch<SagaLevelCompletedMessage>(FinishPveBattleAction(...))`.
template <class Message> Caught<Message> ExecuteAndCatch(const Poly<PlayerActionRoot>& action) {
    return ExecuteAndCatch<Message>(Services().backend, Services().hub, action);
}

} // namespace vettle
