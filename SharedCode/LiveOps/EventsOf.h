#pragma once

#include "Platform/Model/PlayerModelBase.h"

namespace vettle {

// The player's live events of one kind, in the order in which they were joined. They are constant if the player is.
template <class Model, class Player> auto EventsOf(Player& player) {
    std::vector<std::conditional_t<std::is_const_v<Player>, const Model, Model>*> events;
    for (auto& [id, event] : player.Events())
        if (auto* model = event.template As<Model>()) events.push_back(model);
    return events;
}

// The event of this kind in which the player takes part now. Null if there is none.
template <class Model, class Player> auto CurrentEventOf(Player& player) {
    auto events = EventsOf<Model>(player);
    std::erase_if(events, [](const Model* event) { return !event->IsInActivePhase() || !event->IsAcceptedOnClient(); });
    return events.empty() ? nullptr : events.front();
}

} // namespace vettle
