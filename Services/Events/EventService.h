#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Services/Events/EventType.h"

namespace vettle {

// Events of screens and battles. `Raise` calls all listeners before it returns, in the order in which they subscribed:
//     Listen<&PveHud::OnNextWave>(Services().events.On<EventType::OnNextWave>());
//     Services().events.Raise(EventType::OnNextWave{.wave = 2, .maxWave = 5});
class EventService : public Service {
public:
    template <class Happening> Event<Happening>& On() {
        std::shared_ptr<void>& event = _events[typeid(Happening)];
        if (!event) event = std::make_shared<Event<Happening>>();
        return *static_cast<Event<Happening>*>(event.get());
    }
    template <class Happening> void Raise(const Happening& happening) const {
        const auto event = _events.find(typeid(Happening));
        if (event != _events.end()) static_cast<const Event<Happening>*>(event->second.get())->Raise(happening);
    }

private:
    std::unordered_map<std::type_index, std::shared_ptr<void>> _events;
};

} // namespace vettle
