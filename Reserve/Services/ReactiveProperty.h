#pragma once

#include "Platform/Engine/Core/Event.h"

namespace vettle {

// A value with an event. `SetValue` raises the event even if the value stays the same; an assignment to `value` does
// not.
template <class T> struct ReactiveProperty {
    explicit ReactiveProperty(T value = {}) : value(std::move(value)) {}

    void SetValue(T newValue) {
        value = std::move(newValue);
        onValueUpdated.Raise(value);
    }

    T value;
    Event<T> onValueUpdated;
};

} // namespace vettle
