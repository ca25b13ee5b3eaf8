#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Core/Flows.h"

namespace vettle {

// One object for each state, used again at every entry. What takes time is a flow that `Exit` ends. Each leads on to
// the next.
struct IExitableState : Guide {
    virtual ~IExitableState() = default;
    virtual void Exit() = 0;
};
struct IState : IExitableState {
    virtual void Enter() = 0;
};
template <class Payload> struct IPayloadedState : IExitableState {
    virtual void Enter(Payload payload) = 0;
};

class StateMachineBase : public Service {
public:
    // `Enter<GameLoopState>()`, `Enter<LoadLevelState>(SceneName::Workshop)`. A state may enter the next one from its
    // own `Enter`; that one is then announced first.
    template <class State, class... Payload> void Enter(Payload... payload) {
        static_cast<State&>(ChangeTo(typeid(State))).Enter(std::move(payload)...);
        onStateEntered.Raise(typeid(State));
    }

    // States are known by the type under which they were registered, which may be a base of their class.
    template <class State> bool IsActive() const { return _activeType == typeid(State); }
    std::optional<std::type_index> ActiveStateType() const { return _activeType; }

    Event<std::type_index> onStateEntered;

protected:
    StateMachineBase() = default;
    template <std::derived_from<IExitableState> State> void RegisterState(std::unique_ptr<State> state) {
        Register(typeid(State), std::move(state));
    }

private:
    void Register(const std::type_info& type, std::unique_ptr<IExitableState> state);
    IExitableState& ChangeTo(const std::type_info& type);

    std::unordered_map<std::type_index, std::unique_ptr<IExitableState>> _states;
    std::optional<std::type_index> _activeType;
};

} // namespace vettle
