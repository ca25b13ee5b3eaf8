// What an object has started, subscribed to and loaded. All of it ends with the object.
#pragma once

#include "Platform/Engine/Core/Tasks.h"

namespace vettle {

// Ends its flows first, then its subscriptions, and releases what they used last, so nothing misses what it needs.
class Scope {
public:
    Scope() = default;
    Scope(Scope&&) noexcept = default;
    ~Scope() { End(); }

    const CancelToken& Token(); // fires when the scope ends
    void Add(Running flow);
    void Add(Subscription subscription);
    template <class T> void Keep(T reference) { _kept.push_back(std::make_shared<T>(std::move(reference))); }

    void End(); // after that it can be used again

private:
    std::optional<CancelSource> _source;
    std::vector<Running> _flows;
    std::vector<Subscription> _subscriptions;
    std::vector<std::shared_ptr<void>> _kept;
};

} // namespace vettle
