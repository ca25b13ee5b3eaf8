#pragma once

#include "Platform/Engine/Core/Event.h"

namespace vettle {

// A value that tells when it is set, the same one included. Who assigns `value` tells nobody.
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
