#pragma once

#include "Features/Start/States/StateFlow.h"
#include "Services/Scene/StateMachineBase.h"

namespace vettle {

// A state that works behind the loading curtain. It holds the curtain under its own name until it exits.
class CurtainState : public IState {
public:
    void Enter() final;
    void Exit() final;

protected:
    explicit CurtainState(const char* name) : _name(name) {}
    virtual void Start() = 0;
    virtual void Stop() {}
    void LiftCurtain() const; // if the curtain should rise before the exit

    StateFlow _flow; // ends with the exit

private:
    const char* const _name;
};

} // namespace vettle
