#include "Services/Events/EventService.h"

namespace vettle {

void EventArguments::Set(Argument argument) {
    std::erase_if(_arguments, [&](const Argument& old) { return old.key == argument.key; });
    _arguments.push_back(std::move(argument));
}

const std::any* EventArguments::Find(std::string_view key) const {
    const auto argument = std::ranges::find(_arguments, key, &Argument::key);
    return argument == _arguments.end() ? nullptr : &argument->value;
}

void EventArguments::ThrowMissing(std::string_view key) {
    throw std::invalid_argument("the event has no such argument: " + std::string(key));
}

void EventService::TriggerEvent(EventType type, const EventArguments& arguments) const {
    const auto event = _events.find(type);
    if (event != _events.end()) event->second.Raise(arguments);
}

} // namespace vettle
