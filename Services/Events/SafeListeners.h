#pragma once

#include "Platform/Engine/Core/Event.h"

namespace vettle {

// Listeners who cannot disturb each other: what one throws is logged, and the others are still called. Who comes takes
// the place of the first who has left, so windows that open and close all day don't make the list grow.
class SafeListeners : public Listeners, public std::enable_shared_from_this<SafeListeners> {
public:
    using Function = std::function<void(const void* arguments)>;
    enum class TidyUp { OnRemoval, AfterCallsToo };

    SafeListeners(std::string purpose, TidyUp tidyUp) : _purpose(std::move(purpose)), _tidyUp(tidyUp) {}

    Subscription Listen(Listener listener, Function function);
    void Remove(ListenerCall& call) override;
    void RemoveLast(const Listener& listener);

    // Who comes while this runs is called from the next time on, or by this call if a call within it has passed him.
    void Call(const void* arguments);

    int PlaceCount() const { return static_cast<int>(_places.size()); }

private:
    struct Place : ListenerCall {
        Place(Listener listener, Function function) : ListenerCall(listener), function(std::move(function)) {}
        const Function function;
        bool isNew = false;
    };
    using Places = std::vector<std::shared_ptr<Place>>;

    void Leave(std::shared_ptr<Place>& place);
    void RemoveEmptyPlaces();
    void CallOne(const Place& place, const void* arguments) const;

    const std::string _purpose; // for the log
    const TidyUp _tidyUp;
    Places _places; // empty ones too
    int _emptyPlaces = 0;
    int _calls = 0;
};

} // namespace vettle
