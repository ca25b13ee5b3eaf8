// A player on a small configuration that a test builds in code, and what that player tells the outside.
#pragma once

#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerAction.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/PlayerReward.h"
#include "gtest/gtest.h"

namespace vettle {

std::string Show(const List<Poly<PlayerReward>>& rewards); // "CurrencyReward Vuvo 3, ModuleReward head"

//     TestPlayer player([](SharedGameConfig& config) { config.rechargeableConfigs.Add({...}); });
//     const auto& changes = player.Listen<CurrencyUpdatedMessage>();
//     EXPECT_EQ(player.Do(UpdateCurrencyAction(CurrenciesType::Vettle, 5)), ActionResult::Success);
//     EXPECT_EQ(changes.back().amount, 5);
class TestPlayer : public PlayerModel, private MessageReceiver, private LogReceiver {
public:
    static constexpr EpochTime Start{1'700'000'000'000}; // 2023-11-14 22:13:20

    // A new player, before the first login.
    explicit TestPlayer(const std::function<void(SharedGameConfig&)>& configure = {});
    TestPlayer(const TestPlayer&) = delete;

    // Runs the action as both halves of the game do: from its bytes, dry first. What a failed action changes, or a dry
    // run, fails the test.
    template <class Action> ActionOutcome Do(const Action& action) { return Run(Poly<PlayerActionRoot>(action)); }
    void Pass(std::chrono::milliseconds time); // at once, then one tick
    // Saves the player and loads it again, as if an older build had saved it.
    void Reload(int schemaVersion = 8);

    // All messages of that type from now on.
    template <class Message> std::vector<Message>& Listen() {
        Listener& listener = _listeners[typeid(Message)];
        if (!listener.messages) {
            auto messages = std::make_shared<std::vector<Message>>();
            listener = {messages, [all = messages.get()](const void* message) {
                            all->push_back(*static_cast<const Message*>(message));
                        }};
        }
        return *static_cast<std::vector<Message>*>(listener.messages.get());
    }
    std::vector<std::string> messages; // the types of all, in their order
    std::vector<std::string> log;      // warnings and errors

    std::string Bytes(Purpose purpose) const;

private:
    struct Listener {
        std::shared_ptr<void> messages;
        std::function<void(const void* message)> add;
    };

    ActionOutcome Run(const Poly<PlayerActionRoot>& action);
    void Receive(std::type_index type, const void* message) override;
    bool Wants(ModelLogLevel level) const override { return level >= ModelLogLevel::Warning; }
    void Receive(ModelLogLevel, std::string_view text) override { log.emplace_back(text); }

    std::map<std::type_index, Listener> _listeners;
};

} // namespace vettle
