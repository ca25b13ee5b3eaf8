#pragma once

#include "Services/Events/ProgressionEventHub.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Player/ActionResult.h"

namespace vettle {

// Executes an action and returns what the model tells of it: the last message of that kind. None when it was refused.
//     const auto won = ExecuteAndCatch<SagaLevelCompletedMessage>(services.backend, services.hub,
//     FinishPveBattleAction(...));
template <class Message> std::optional<Message> ExecuteAndCatch(BackendClient& backend, ProgressionEventHub& hub,
                                                                const Poly<PlayerActionRoot>& action) {
    std::optional<Message> caught;
    const Subscription message = hub.Listen<Message>([&caught](const Message& told) { caught = told; });
    if (backend.ExecuteAction(action) != ActionResult::Success) caught.reset();
    return caught;
}

} // namespace vettle
