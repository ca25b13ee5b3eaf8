#include "Architecture/Events/ProgressionEventHub.h"

#include <cxxabi.h>

namespace vettle {

static std::string ShortName(std::type_index type) {
    const std::unique_ptr<char, decltype(&std::free)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                           &std::free);
    const std::string_view text = name ? name.get() : type.name();
    return std::string(text.substr(text.rfind(':') + 1));
}

Subscription ProgressionEventHub::Add(std::type_index type, Listener listener, SafeListeners::Function function) {
    std::shared_ptr<SafeListeners>& listeners = _listeners[type];
    if (!listeners)
        listeners = std::make_shared<SafeListeners>("deliver message type: " + ShortName(type),
                                                    SafeListeners::TidyUp::OnRemoval);
    return listeners->Listen(listener, std::move(function));
}

void ProgressionEventHub::Receive(std::type_index type, const void* message) {
    const auto found = _listeners.find(type);
    if (found != _listeners.end()) found->second->Call(message);
}

} // namespace vettle
