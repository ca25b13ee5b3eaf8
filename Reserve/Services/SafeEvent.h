#pragma once

#include "Services/Events/SafeListeners.h"

namespace vettle {

// An event whose raiser need not fear its listeners: what one of them throws is logged, and the others still hear.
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
    // The last one, if it was added several times.
    template <auto Member, class Object> void Remove(const Object& object) {
        _listeners->RemoveLast(ListenerOf<Member>(object));
    }

    void Invoke(Args... args) const { // by value: a listener may destroy the sender with all that it has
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
        std::make_shared<SafeListeners>("invoke of event", SafeListeners::TidyUp::AfterCallsToo);
};

} // namespace vettle
