// The flows, subscriptions and loaded assets of an object. They end when the object is destroyed.
//
// Flows end first, then subscriptions. Assets are released last, since the others may use them.
#pragma once

#include "Platform/Engine/Core/Tasks.h"

namespace vettle {

class Scope {
public:
    Scope() = default;
    Scope(Scope&&) noexcept = default;
    ~Scope() { End(); }

    const CancelToken& Token(); // cancelled when the scope ends
    void Add(Running flow);
    void Add(Subscription subscription);
    template <class T> void Keep(T reference) { _kept.push_back(std::make_shared<T>(std::move(reference))); }

    void End(); // the scope can be used again afterwards

private:
    std::optional<CancelSource> _source;
    std::vector<Running> _flows;
    std::vector<Subscription> _subscriptions;
    std::vector<std::shared_ptr<void>> _kept;
};

} // namespace vettle
