#include "Platform/Engine/Core/Scope.h"

#include "Platform/Engine/Core/Log.h"

namespace vettle {

// Removes ended items before the list grows: a screen may stay open for hours.
template <class T> static void AddTo(std::vector<T>& list, T item, bool (T::*isActive)() const) {
    if (list.size() == list.capacity()) std::erase_if(list, [&](const T& old) { return !(old.*isActive)(); });
    list.push_back(std::move(item));
}

const CancelToken& Scope::Token() {
    if (!_source) _source.emplace();
    return _source->Token();
}

void Scope::Add(Running flow) { AddTo(_flows, std::move(flow), &Running::IsRunning); }
void Scope::Add(Subscription subscription) { AddTo(_subscriptions, std::move(subscription), &Subscription::IsActive); }

void Scope::End() {
    const auto kept = std::exchange(_kept, {}); // locals are destroyed in reverse order, and that may call `End` again
    const auto subscriptions = std::exchange(_subscriptions, {});
    const auto flows = std::exchange(_flows, {});
    try {
        if (auto source = std::exchange(_source, {})) source->Cancel();
    } catch (...) {
        LogException(std::current_exception(), "ending a scope");
    }
}

} // namespace vettle
