#pragma once

#include "Platform/Model/PlayerModelBase.h"

namespace vettle {

// The player's live events of one kind, in the order in which they were joined.
template <class Model> std::vector<Model*> EventsOf(PlayerModelBase& player) {
    std::vector<Model*> events;
    for (auto& [id, event] : player.Events())
        if (auto* model = event.template As<Model>()) events.push_back(model);
    return events;
}

// Returns null if there is no such event, or if it is of another kind.
template <class Model> Model* FindEvent(PlayerModelBase& player, ModelGuid id) {
    auto* event = player.Events().Find(id);
    return event ? event->template As<Model>() : nullptr;
}

// The event of this kind in which the player takes part now. Null if there is none.
template <class Model> Model* CurrentEventOf(PlayerModelBase& player) {
    for (Model* event : EventsOf<Model>(player))
        if (event->IsInActivePhase() && event->IsAcceptedOnClient()) return event;
    return nullptr;
}

} // namespace vettle
