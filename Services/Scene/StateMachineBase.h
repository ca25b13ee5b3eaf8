#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Core/Flows.h"

namespace vettle {

// Each state has one object, which is reused whenever the state is entered. `Exit` must end the state's running tasks.
// A state enters the next one itself.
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
    // Examples: `Enter<GameLoopState>()`, `Enter<LoadLevelState>(SceneName::Workshop)`. If a state enters another one
    // from its own `Enter`, `onStateEntered` is raised for the other one first.
    template <class State, class... Payload> void Enter(Payload... payload) {
        static_cast<State&>(ChangeTo(typeid(State))).Enter(std::move(payload)...);
        onStateEntered.Raise(typeid(State));
    }

    // A state is identified by the type with which it was registered. This can be a base class.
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
