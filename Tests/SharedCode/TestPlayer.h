// A player with a small configuration that the test creates in code. Records the player's messages and log.
#pragma once

#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerAction.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/PlayerReward.h"

#include <gtest/gtest.h>

namespace vettle {

std::string Show(const List<Poly<PlayerReward>>& rewards); // such as "CurrencyReward Vuvo 3, ModuleReward head"

//     TestPlayer player([](SharedGameConfig& config) { config.rechargeableConfigs.Add({...}); });
//     const auto& changes = player.Listen<CurrencyUpdatedMessage>();
//     EXPECT_EQ(player.Do(UpdateCurrencyAction(CurrenciesType::Vettle, 5)), ActionResult::Success);
//     EXPECT_EQ(changes.back().amount, 5);
class TestPlayer : public PlayerModel, private MessageReceiver, private LogReceiver {
public:
    static constexpr EpochTime Start{1'700'000'000'000}; // 2023-11-14 22:13:20

    // Creates a new player before the first login.
    explicit TestPlayer(const std::function<void(SharedGameConfig&)>& configure = {});
    TestPlayer(const TestPlayer&) = delete;

    // Runs the action as client and server do: from its serialized form, with a dry run first. The test fails if a dry
    // run or a refused action changes the player.
    template <class Action> ActionOutcome Do(const Action& action) { return Run(Poly<PlayerActionRoot>(action)); }
    void Pass(std::chrono::milliseconds time); // in one step, followed by one tick
    // Saves and loads the player, as if an older build had saved the data.
    void Reload(int schemaVersion);
    void Reload() { Reload(SupportedSchemaVersions().current); }

    // Returns all messages of that type from now on. The list grows with each message.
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
    std::vector<std::string> messages; // the types of all messages, in their order
    std::vector<std::string> log;      // warnings and errors

    std::string Bytes(Purpose purpose) const;

private:
    struct Listener {
        std::shared_ptr<void> messages;
        std::function<void(const void* message)> add;
    };

    ActionOutcome Run(const Poly<PlayerActionRoot>& action);
    void Receive(std::type_index type, const void* message) override;
    bool CanReceive(ModelLogLevel level) const override { return level >= ModelLogLevel::Warning; }
    void Receive(ModelLogLevel, std::string_view text) override { log.emplace_back(text); }

    std::map<std::type_index, Listener> _listeners;
};

} // namespace vettle
