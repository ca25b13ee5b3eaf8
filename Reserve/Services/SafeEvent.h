#pragma once

#include "Services/Events/SafeListeners.h"

namespace vettle {

// An event that catches the exceptions of its listeners: they are logged, and the other listeners are still called.
template <class... Args> class SafeEvent {
public:
    SafeEvent() = default;
    SafeEvent(const SafeEvent&) = delete;

    template <auto Member, class Object> Subscription Listen(Object& object) {
        return _listeners->Listen(ListenerOf<Member>(object),
                                  Unpack([&object](const Args&... args) { (object.*Member)(args...); }));
    }
    Subscription Listen(auto function) {
        return _listeners->Listen({nullptr, &NameOfFunction<decltype(function)>}, Unpack(std::move(function)));
    }
    // Removes only the last one if the listener was added several times.
    template <auto Member, class Object> void Remove(const Object& object) {
        _listeners->RemoveLast(ListenerOf<Member>(object));
    }

    void Invoke(Args... args) const { // by value, because a listener may destroy the sender and its data
        const std::shared_ptr<SafeListeners> listeners = _listeners;
        const Arguments arguments(args...);
        listeners->Call(&arguments);
    }

private:
    using Arguments = std::tuple<const Args&...>;

    static SafeListeners::Function Unpack(auto function) {
        return [function = std::move(function)](const void* arguments) {
            std::apply(function, *static_cast<const Arguments*>(arguments));
        };
    }

    const std::shared_ptr<SafeListeners> _listeners =
        std::make_shared<SafeListeners>("invoke of event", SafeListeners::TidyUp::AfterCalls);
};

} // namespace vettle
