#include "Services/Events/ProgressionEventHub.h"

#include "Platform/Records/Table.h"

namespace vettle {

Subscription ProgressionEventHub::Add(const std::type_info& type, Listener listener, SafeListeners::Function function) {
    std::shared_ptr<SafeListeners>& listeners = _listeners[type];
    if (!listeners)
        listeners =
            std::make_shared<SafeListeners>("deliver message type: " + NameOf(type), SafeListeners::TidyUp::OnRemoval);
    return listeners->Listen(listener, std::move(function));
}

void ProgressionEventHub::Receive(std::type_index type, const void* message) {
    const auto found = _listeners.find(type);
    if (found != _listeners.end()) found->second->Call(message);
}

} // namespace vettle
