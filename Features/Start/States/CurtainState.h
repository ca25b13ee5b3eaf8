#pragma once

#include "Features/Start/States/StateFlow.h"
#include "Services/Scene/StateMachineBase.h"

namespace vettle {

// Works behind the loading curtain, which it holds under its own name from its entry to its exit.
class CurtainState : public IState {
public:
    void Enter() final;
    void Exit() final;

protected:
    explicit CurtainState(const char* name) : _name(name) {}
    virtual void Start() = 0;
    virtual void Stop() {}
    void LiftCurtain() const; // before the exit

    StateFlow _flow; // ends with the exit

private:
    const char* const _name;
};

} // namespace vettle
