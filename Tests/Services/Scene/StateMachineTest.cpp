#include "Platform/Engine/Core/Log.h"
#include "Services/Scene/StateMachineBase.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

struct Machine;
struct Journaled {
    Journaled(Machine& machine, std::string& journal) : machine(machine), journal(journal) {}
    Machine& machine;
    std::string& journal;
};

struct Workshop : IState, Journaled {
    using Journaled::Journaled;
    void Enter() override { journal += "+workshop "; }
    void Exit() override { journal += "-workshop "; }
};
struct Level : IPayloadedState<int>, Journaled {
    using Journaled::Journaled;
    void Enter(int level) override { journal += "+level" + std::to_string(level) + ' '; }
    void Exit() override {
        journal += "-level ";
        throw std::runtime_error("the level is stuck");
    }
};
struct Start : IState, Journaled {
    using Journaled::Journaled;
    void Enter() override;
    void Exit() override { journal += "-start "; }
};
struct Unknown : IState {
    void Enter() override {}
    void Exit() override {}
};

struct Machine : StateMachineBase {
    explicit Machine(std::string& journal) {
        RegisterState(std::make_unique<Workshop>(*this, journal));
        RegisterState(std::make_unique<Level>(*this, journal));
        RegisterState(std::make_unique<Start>(*this, journal));
    }
};
void Start::Enter() {
    journal += "+start ";
    machine.Enter<Workshop>();
}

struct StateMachineTest : testing::Test {
    std::string Read() { return std::exchange(journal, {}); }

    Loop loop;
    std::string journal;
    Machine machine{journal};
    Subscription announced = machine.onStateEntered.Listen([this](std::type_index state) {
        journal += state == typeid(Workshop) ? "workshop! " : state == typeid(Level) ? "level! " : "start! ";
    });
};

TEST_F(StateMachineTest, ExitsTheOldStateBeforeEnteringTheNew) {
    EXPECT_FALSE(machine.ActiveStateType());
    machine.Enter<Workshop>();
    machine.Enter<Workshop>();
    EXPECT_EQ(Read(), "+workshop workshop! -workshop +workshop workshop! ");
    machine.Enter<Level>(7);
    EXPECT_EQ(Read(), "-workshop +level7 level! ");
    EXPECT_TRUE(machine.IsActive<Level>());
}

TEST_F(StateMachineTest, AStateEnteredByAnotherIsAnnouncedFirst) {
    machine.Enter<Start>();
    EXPECT_EQ(Read(), "+start -start +workshop workshop! start! ");
    EXPECT_EQ(machine.ActiveStateType(), typeid(Workshop));
}

TEST_F(StateMachineTest, EntersTheNextStateEvenIfExitThrows) {
    const CapturedLog log;
    machine.Enter<Level>(1);
    machine.Enter<Workshop>();
    EXPECT_EQ(Read(), "+level1 level! -level +workshop workshop! ");
    EXPECT_TRUE(log.Has("the level is stuck"));
}

TEST_F(StateMachineTest, ThrowsForAnUnknownStateAfterExitingTheOld) {
    machine.Enter<Workshop>();
    EXPECT_THROW(machine.Enter<Unknown>(), std::logic_error);
    EXPECT_EQ(Read(), "+workshop workshop! -workshop ");
    EXPECT_TRUE(machine.IsActive<Workshop>());
}

} // namespace
} // namespace vettle
