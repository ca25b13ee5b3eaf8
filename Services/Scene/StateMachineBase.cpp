#include "Services/Scene/StateMachineBase.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Records/Table.h"

namespace vettle {

void StateMachineBase::Register(const std::type_info& type, std::unique_ptr<IExitableState> state) {
    if (!_states.try_emplace(type, std::move(state)).second)
        throw std::logic_error("there is already a state " + NameOf(type));
}

IExitableState& StateMachineBase::ChangeTo(const std::type_info& type) {
    try {
        if (_activeType) _states.at(*_activeType)->Exit();
    } catch (...) {
        LogException(std::current_exception(), "leaving a state");
    }
    const auto state = _states.find(type);
    if (state == _states.end()) throw std::logic_error("there is no state " + NameOf(type));
    _activeType = type;
    return *state->second;
}

} // namespace vettle
