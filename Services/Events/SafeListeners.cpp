#include "Services/Events/SafeListeners.h"

#include "Platform/Engine/Core/Log.h"

namespace vettle {

Subscription SafeListeners::Listen(Listener listener, Function function) {
    auto place = std::make_shared<Place>(listener, std::move(function));
    place->isNew = _calls > 0;
    const auto empty = place->isNew ? _places.end() : std::ranges::find(_places, nullptr);
    if (empty == _places.end()) {
        _places.push_back(place);
    } else {
        *empty = place;
        --_emptyPlaces;
    }
    return {weak_from_this(), place};
}

void SafeListeners::Remove(ListenerCall& call) {
    const auto place = std::ranges::find(_places, &call, &std::shared_ptr<Place>::get);
    if (place != _places.end()) RemovePlace(*place);
}

void SafeListeners::RemoveLast(const Listener& listener) {
    const auto last = std::find_if(_places.rbegin(), _places.rend(),
                                   [&](const auto& place) { return place && place->listener == listener; });
    if (last != _places.rend()) RemovePlace(*last);
}

void SafeListeners::RemovePlace(std::shared_ptr<Place>& place) {
    // Destroyed last, because objects that the function has captured may end more subscriptions.
    const std::shared_ptr<Place> removed = std::move(place);
    removed->isActive = false;
    ++_emptyPlaces;
    RemoveEmptyPlaces();
}

void SafeListeners::Call(const void* arguments) {
    ++_calls;
    for (std::size_t i = 0; i < _places.size(); ++i) {
        const std::shared_ptr<Place> place = _places[i]; // the listener may unsubscribe while it is called
        if (place && !std::exchange(place->isNew, false)) CallOne(*place, arguments);
    }
    --_calls;
    if (_tidyUp == TidyUp::AfterCalls) RemoveEmptyPlaces();
}

void SafeListeners::CallOne(const Place& place, const void* arguments) const {
    try {
        place.function(arguments);
    } catch (...) {
        Log(LogLevel::Exception, "Exception happen during " + _purpose + " in: " + place.listener.name() +
                                     "\n InnerException: " + TextOf(std::current_exception()));
    }
}

void SafeListeners::RemoveEmptyPlaces() {
    constexpr int kMaxEmptyPercent = 40;
    if (_calls > 0 || _emptyPlaces * 100 <= PlaceCount() * kMaxEmptyPercent) return;
    std::erase(_places, nullptr);
    _emptyPlaces = 0;
}

} // namespace vettle
