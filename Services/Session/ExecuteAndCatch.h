#pragma once

#include "Services/Events/ProgressionEventHub.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Player/ActionResult.h"

namespace vettle {

// What the model has told of an action: none when it was refused, and then the outcome says why.
template <class Message> struct Caught : std::optional<Message> {
    ActionOutcome outcome = ActionResult::Success;
};

// Executes an action and returns what the model tells of it: the last message of that kind.
//     const auto won = ExecuteAndCatch<SagaLevelCompletedMessage>(services.backend, services.hub,
//     FinishPveBattleAction(...));
template <class Message> Caught<Message> ExecuteAndCatch(BackendClient& backend, ProgressionEventHub& hub,
                                                         const Poly<PlayerActionRoot>& action) {
    Caught<Message> caught;
    const Subscription message = hub.Listen<Message>([&caught](const Message& told) { caught.emplace(told); });
    caught.outcome = backend.ExecuteAction(action);
    if (caught.outcome != ActionResult::Success) caught.reset();
    return caught;
}

} // namespace vettle
