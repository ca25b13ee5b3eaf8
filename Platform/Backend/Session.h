// The client's side of the session, and all that the game sees of the backend. `Update` runs once a frame; everything
// that the backend answers comes from there, never from inside the call that asked.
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
    CannotBeGranted, // now, that is: an event is over, or the player has it already
    WasGranted       // before, and saved with the player
};

class Session {
public:
    Session(const BackendGame& game, Files& files, const WallClock& clock, std::string deviceId);
    ~Session(); // saves

    void Connect(); // harmless while there is a session, or one is on its way
    void Update();
    bool Save(); // now, and waits for it: the game loses the focus, or quits. False when the device refuses

    bool IsConnected() const { return _state == State::Connected; }
    bool IsAnswerLate() const { return IsConnected() && _server.IsAnswerLate(); }
    const LoadedConfig& Config() const { return _server.Config(); } // of the latest session
    ModelDuration TimeAhead() const;                                // of the device's clock, for a `PlayerTime`

    // The client's copy. Null before the first session; after a loss it stays as it was until the next one has started.
    PlayerModelBase* Player() { return _player ? &*_player : nullptr; }
    bool HasLostPlayer() const { return _server.HasLostPlayer(); } // his files were damaged, and a new one has begun
    EntityId LatestPlayer() { return _server.PlayersHere().Current(); } // who has played here last. None: nobody yet
    bool IsInReach(EntityId player) { return _server.PlayersHere().IsInReach(player); } // else he is gone for good

    // Makes the checks only.
    ActionOutcome DryExecuteAction(const PlayerActionRoot& action);
    // Changes the player and delivers its messages before it returns.
    ActionOutcome ExecuteAction(const Poly<PlayerActionRoot>& action);
    void Send(const Poly<BackendMessage>& request);
    // Grants what was paid for, once for each transaction of the store, and tells it by `PurchaseClaimedMessage`. There
    // is no store to ask, so the price is the caller's word: in the currency of the reports.
    // Without a transaction it is a gift.
    void Purchase(const Poly<BackendPurchaseContent>& content, const StoreProductId& product, Fix64 price = {},
                  const Text& transaction = {});
    bool CanDeliver(const BackendPurchaseContent& content); // now: whoever asks for money asks this first
    bool ScheduleDeletion(bool isWanted); // of the player, or takes it back. False when it could not be sent

    Event<> started; // the new player is there already
    Event<ConnectionLost> failedToStart;
    Event<ConnectionLost> lost;
    Event<Poly<BackendMessage>> received;
    Event<> deletionChanged;
    Event<Text, PurchaseRefusal> purchaseRefused; // with its transaction

    LeagueClient league;
    SignIns signIns{*this};
    Faults faults;
    bool comparesEveryFrame = false;                         // and not only once a second
    ModelDuration deletionDelay{std::chrono::hours(7 * 24)}; // as the server has set it

private:
    friend SignIns;
    enum class State { Disconnected, Connecting, Connected, Losing };

    void Start();
    void Lose(ConnectionLost why);
    void LoseByFault();
    void Post(std::function<void()> call) { _turns.push_back(std::move(call)); }

    void RunTicks();
    void TakeDeliveries();
    void Take(const Delivery& delivery);
    void TakeAction(const std::string& bytes);
    template <class Rule> void RunRule(Rule rule); // and drop its messages if it fails
    void Report(ClientStep step) { _server.Receive(std::move(step)); }
    void Compare();
    void ReplayOnServer();
    void UpdateEachSecond();
    Pass PassFor(Purpose purpose) const { return _game.PassFor(purpose, _server.Config().shared.get()); }

    const BackendGame& _game;
    const WallClock& _clock; // which may lag behind the server's time
    std::string _deviceId;
    ServerHalf _server;
    State _state = State::Disconnected;
    Poly<PlayerModelBase> _player;
    std::vector<std::function<void()>> _turns; // for the next update
    EpochTime _lastCheck;
};

} // namespace vettle
