#include "Platform/Backend/Faults.h"

#include "Platform/Backend/ConnectionLost.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/ParseNumber.h"

namespace vettle {

namespace {

template <NamedEnum E> std::string NamesOfAll() {
    std::string names;
    for (const E value : ValuesOf<E>()) names += (names.empty() ? "" : " ") + ToName(value);
    return names;
}

std::int64_t ToNumber(std::string_view text) {
    if (const auto number = ParseNumber<std::int64_t>(text)) return *number;
    throw std::invalid_argument(Format("\"{0}\" is no number", text));
}

void CheckArgument(const FaultKind& kind, std::string_view argument) {
    if (kind.isNumber) ToNumber(argument);
    if (argument.empty() || kind.choices.empty()) return;
    const std::string_view choice = argument.substr(kind.name == "loss" && argument.starts_with('+'));
    if (Format(" {0} ", kind.choices).find(Format(" {0} ", choice)) == std::string::npos)
        throw std::invalid_argument(Format("\"{0}\" knows no {1}, but {2}", kind.name, choice, kind.choices));
}

} // namespace

const std::vector<FaultKind>& AllFaults() {
    static const std::vector<FaultKind> faults{
        {"start", "REASON", "refuses to start a session", NamesOfAll<ConnectionLostReason>()},
        {"loss", "REASON", "ends the session; with \"+\" before the reason, the game connects again by itself",
         NamesOfAll<ConnectionLostReason>()},
        {"another-device", "", "ends the session because the player uses another device"},
        {"terminated", "", "ends the session by force"},
        {"config-update", "", "ends the session because there are new tables"},
        {"social-switch", "", "ends the session because another player signs in"},
        {"late", "MILLISECONDS", "delays everything that the server sends", {}, true, true},
        {"silent", "", "the server sends nothing", {}, false, true},
        {"refuse", "MESSAGE", "the server does not answer requests of this kind", {}, false, true},
        {"conflict", "PLAYER", "the next sign-in belongs to the player whose saved game has this number", {}, true},
        {"desync", "", "changes the server's copy of the player"},
        {"kill-in-save", "", "ends the process while a file is half written"},
        {"clock", "SECONDS", "shifts the server's time", {}, true, true},
        {"store", "ANSWER", "the store's answer to the next purchase",
         "Paid Cancelled Declined WaitsForApproval NoStore UnknownProduct"},
        {"new-device", "", "the next session comes from another device"},
        {"new-config", "", "the next session has other tables"},
    };
    return faults;
}

void Faults::Set(std::string_view fault) {
    if (fault.starts_with('-')) {
        const auto found = _faults.find(fault.substr(1));
        if (found != _faults.end()) _faults.erase(found);
        return;
    }
    const std::size_t star = std::min(fault.rfind('*'), fault.size());
    const std::string_view what = fault.substr(0, star), name = what.substr(0, what.find(':'));
    const auto kind = std::ranges::find(AllFaults(), name, &FaultKind::name);
    if (kind == AllFaults().end()) throw std::invalid_argument("there is no fault called " + std::string(name));
    const std::string_view argument = what.substr(std::min(name.size() + 1, what.size()));
    CheckArgument(*kind, argument);
    std::optional<int> times;
    if (star < fault.size()) times = static_cast<int>(ToNumber(fault.substr(star + 1)));
    if (times && kind->isPermanent) LogWarning(Format("\"{0}\" lasts until -{0}, not {1} times", name, *times));
    _faults[std::string(name)] = {std::string(argument), times};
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
