// The client's side of the session, and the game's only access to the backend. Call `Update` once per frame. All
// answers of the backend arrive during `Update`, never during the call that requested them.
#pragma once

#include "Platform/Backend/LeagueClient.h"
#include "Platform/Backend/PlayerTime.h"
#include "Platform/Backend/ServerHalf.h"
#include "Platform/Backend/SignIns.h"
#include "Platform/Engine/Core/Event.h"
#include "Platform/Model/PurchaseContent.h"

namespace vettle {

enum class PurchaseRefusal {
    NoConnection,
    CannotBeGranted, // at present: for example, the event is over or the player already has the content
    WasGranted       // the transaction was granted earlier and is saved with the player
};

class Session {
public:
    Session(const BackendGame& game, Files& files, const WallClock& clock, std::string deviceId);
    ~Session(); // saves the player

    void Connect(); // does nothing if a session exists or is starting
    void Update();
    // Saves now and waits for the result. Returns false if it failed.
    bool Save();

    bool IsConnected() const { return _state == State::Connected; }
    bool IsAnswerLate() const { return IsConnected() && _server.IsAnswerLate(); }
    const LoadedConfig& Config() const { return _server.Config(); } // of the latest session
    // Difference to the device's clock, for `PlayerTime`.
    ModelDuration TimeAhead() const;

    // The client's copy. Null before the first session. After a loss, it stays unchanged until the next session starts.
    const PlayerModelBase* Player() const { return _player ? &*_player : nullptr; }
    Outbox& Messages() { return _player->Messages(); } // of the client's copy
    // The player's files were damaged, and a new player was created.
    bool HasLostPlayer() const { return _server.HasLostPlayer(); }
    // The player who played last on this device; none before the first player.
    EntityId LatestPlayer() { return _server.GetAccounts().Current(); }
    // False if the player was deleted or can't be found by any sign-in.
    bool IsReachable(EntityId player) { return _server.GetAccounts().IsReachable(player); }

    // Checks whether the action is allowed, without running it.
    ActionOutcome DryExecuteAction(const PlayerActionRoot& action);
    // Runs the action. Its messages are delivered before this returns.
    ActionOutcome ExecuteAction(const Poly<PlayerActionRoot>& action);
    void Send(const Poly<BackendMessage>& request);
    // Grants the content of a purchase, only once for each store transaction. The result arrives as
    // `PurchaseClaimedMessage` or `purchaseRefused`. `price` is in the currency of the analytics reports. Without a
    // transaction, the content is a gift.
    void Purchase(const Poly<BackendPurchaseContent>& content, const StoreProductId& product, Fix64 price = {},
                  const Text& transaction = {});
    bool CanDeliver(const BackendPurchaseContent& content); // at present; check this before the player pays
    // Schedules or cancels the deletion of the player; returns false without a connection.
    bool ScheduleDeletion(bool isWanted);

    Event<> started; // `Player` already returns the new player
    Event<ConnectionLost> failedToStart;
    Event<ConnectionLost> lost;
    Event<Poly<BackendMessage>> received;
    Event<> deletionChanged;
    Event<Text, PurchaseRefusal> purchaseRefused; // with the transaction

    LeagueClient league;
    SignIns signIns{*this};
    Faults faults;
    bool comparesEveryFrame = false;                         // if false, the copies are compared once per second
    ModelDuration deletionDelay{std::chrono::hours(7 * 24)}; // time until a scheduled deletion

private:
    friend SignIns;
    enum class State { Disconnected, Connecting, Connected, Ending };

    void Start();
    void EndSession(ConnectionLost why);
    void EndSessionByFault();
    void Post(std::function<void()> call) { _postedCalls.push_back(std::move(call)); }

    void RunTicks();
    void TakeDeliveries();
    void Take(const Delivery& delivery);
    void TakeAction(const std::string& bytes);
    template <class Rule> void RunRule(Rule rule); // deletes the rule's messages if it fails
    void Report(ClientStep step) { _server.Receive(std::move(step)); }
    void Compare();
    void ReplayOnServer();
    void UpdateEachSecond();
    Pass PassFor(Purpose purpose) const { return _game.PassFor(purpose, _server.Config().shared.get()); }

    const BackendGame& _game;
    const WallClock& _clock; // may be behind the server's time
    std::string _deviceId;
    ServerHalf _server;
    State _state = State::Disconnected;
    Poly<PlayerModelBase> _player;
    std::vector<std::function<void()>> _postedCalls; // calls for the next update
    EpochTime _lastCheck;
};

} // namespace vettle
