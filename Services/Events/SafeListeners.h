#pragma once

#include "Platform/Engine/Core/Event.h"

namespace vettle {

// Listeners that can't disturb each other: if one throws, the error is logged and the others are still called. A new
// listener takes the first free place, so opening and closing windows does not make the list grow.
class SafeListeners : public Listeners, public std::enable_shared_from_this<SafeListeners> {
public:
    using Function = std::function<void(const void* arguments)>;
    enum class TidyUp { OnRemoval, AfterCalls };

    SafeListeners(std::string purpose, TidyUp tidyUp) : _purpose(std::move(purpose)), _tidyUp(tidyUp) {}

    Subscription Listen(Listener listener, Function function);
    void Remove(ListenerCall& call) override;
    void RemoveLast(const Listener& listener);

    // A listener that subscribes during a call is skipped once: by this call, or by a nested call if that reaches it
    // first.
    void Call(const void* arguments);

    int PlaceCount() const { return static_cast<int>(_places.size()); }

private:
    struct Place : ListenerCall {
        Place(Listener listener, Function function) : ListenerCall(listener), function(std::move(function)) {}
        const Function function;
        bool isNew = false;
    };
    using Places = std::vector<std::shared_ptr<Place>>;

    void RemovePlace(std::shared_ptr<Place>& place);
    void RemoveEmptyPlaces();
    void CallOne(const Place& place, const void* arguments) const;

    const std::string _purpose; // for the log
    const TidyUp _tidyUp;
    Places _places; // null: a free place
    int _emptyPlaces = 0;
    int _calls = 0;
};

} // namespace vettle
