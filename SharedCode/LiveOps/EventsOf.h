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

} // namespace vettle
