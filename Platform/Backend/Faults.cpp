#include "Platform/Backend/Faults.h"

namespace vettle {

constexpr std::array<std::string_view, 16> kFaults{
    "start", // :<reason>, refuses to start a session
    "loss",  // :<reason>, ends the session; with a "+" before the reason it recommends an automatic reconnect
    "another-device", "terminated", "config-update", "social-switch", // end the session too
    "late",         // :<milliseconds>, for all that comes from the server
    "silent",       // nothing comes from the server
    "refuse",       // :<message>, requests of that kind stay without an answer
    "conflict",     // :<player>, the next sign-in belongs to the player whose saved game has that number
    "desync",       // changes the server's copy
    "kill-in-save", // ends the process with half a file written
    "clock",        // :<seconds>, shifts the server's time
    "store",        // :<answer>, of the store to the next purchase: Cancelled, Declined, WaitsForApproval ...
    "new-device",     "new-config",
};

void Faults::Set(std::string_view fault) {
    if (fault.starts_with('-')) {
        const auto found = _faults.find(fault.substr(1));
        if (found != _faults.end()) _faults.erase(found);
        return;
    }
    const std::size_t star = std::min(fault.rfind('*'), fault.size());
    const std::string_view what = fault.substr(0, star), name = what.substr(0, what.find(':'));
    if (std::ranges::find(kFaults, name) == kFaults.end())
        throw std::invalid_argument("there is no fault called " + std::string(name));
    Fault& added = _faults[std::string(name)];
    added = {std::string(what.substr(std::min(name.size() + 1, what.size()))), std::nullopt};
    if (star < fault.size()) added.left = std::stoi(std::string(fault.substr(star + 1)));
}

std::optional<std::string> Faults::Peek(std::string_view name) const {
    const auto found = _faults.find(name);
    return found == _faults.end() ? std::nullopt : std::optional(found->second.argument);
}

std::optional<std::string> Faults::Take(std::string_view name) {
    const auto found = _faults.find(name);
    if (found == _faults.end()) return std::nullopt;
    std::string argument = found->second.argument;
    if (found->second.left && --*found->second.left <= 0) _faults.erase(found);
    return argument;
}

} // namespace vettle
