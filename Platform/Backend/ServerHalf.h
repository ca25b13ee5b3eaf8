// The server's side of the session, which runs in the same process. It owns the authoritative copy of the player,
// repeats the client's steps on it, and saves it.
#pragma once

#include "Platform/Backend/Accounts.h"
#include "Platform/Backend/BackendGame.h"
#include "Platform/Backend/ConnectionLost.h"
#include "Platform/Backend/Faults.h"
#include "Platform/Backend/PlayerFile.h"
#include "Platform/Backend/ServerTime.h"
#include "Platform/Engine/Core/WallClock.h"

#include <future>

namespace vettle {

// A step that the client made. The server half repeats all steps in the same order.
struct ClientStep {
    enum class Kind { Tick, Action, ServerAction, Request, Checksum };
    Kind kind;
    std::string bytes = {};
};

// Something that the server half sends to the client. Deliveries arrive in order.
struct Delivery {
    enum class Kind { ServerAction, Notice, Message, Division, DivisionAction };
    Kind kind;
    std::string bytes = {};
    std::function<void(PlayerModelBase&)> notice = {};
    EpochTime sentAt = {};
};

// Thrown when a session can't start. The player's files are not changed.
struct StartRefused : std::runtime_error {
    explicit StartRefused(ConnectionLostReason reason, const std::string& text)
        : std::runtime_error(text), reason(reason) {}
    const ConnectionLostReason reason;
};

class ServerHalf : public ServerContext, private MessageReceiver {
public:
    ServerHalf(const BackendGame& game, Files& files, const WallClock& clock, Faults& faults);
    ~ServerHalf() override;

    // Loads or creates the player and runs the login. Returns the bytes of the client's copy.
    std::string StartSession(const Text& deviceId);
    const LoadedConfig& Config() const { return _config; }
    bool HasLostPlayer() const { return _hasLostPlayer; }

    void Receive(ClientStep step) { _received.push_back(std::move(step)); }
    std::optional<ConnectionLost> Replay(); // repeats the received steps; returns a reason if the session must end
    void UpdateFeatures();                  // called once per second
    std::vector<Delivery> TakeDeliveries();
    bool HasArrived(EpochTime sentAt) const; // false while a simulated fault holds back what was sent at this time
    bool IsAnswerLate() const;               // true if a delivery has waited for a second or more

    bool WasGranted(const Text& transaction) const { return _purchases.Contains(transaction); }

    Accounts& GetAccounts() { return _accounts; }
    Poly<PlayerModelBase> ReadOtherPlayer(EntityId player) const; // null if the player can't be read
    // Releases the sign-ins of another player if their deletion is due or all their files are damaged. Returns true if
    // it did.
    bool RemoveIfDeleted(EntityId other);

    // Saves at once if the player has changed. If only time has passed, it saves every 30 seconds.
    void SaveIfDue();
    void Save(); // may write the file in the background
    // False after several failed saves; the session then ends, since progress would be lost.
    bool CanSave() const { return _failedSaves < 5; }
    bool WaitForSave(); // returns false if the last save failed

    // ServerContext:
    EpochTime Now() const override;
    PlayerModelBase& Player() override { return *_player; }
    const GameConfigBase* ServerConfig() const override { return _config.server.get(); }
    void Issue(Poly<PlayerActionRoot> action) override;
    void Send(Poly<BackendMessage> message) override;
    void Notify(std::function<void(PlayerModelBase&)> change) override;
    DivisionModelBase* Division() override { return _division ? &*_division : nullptr; }
    void EnterDivision(Poly<DivisionModelBase> division) override;
    void Issue(Poly<BackendDivisionAction> action) override;

private:
    // A saved state, and the client's steps since then.
    struct Checkpoint {
        EntityId player;
        std::shared_ptr<const SavedGame> game;
        EpochTime timeAtFirstTick;
        std::int64_t currentTick = 0;
        std::vector<ClientStep> stepsSince;
    };

    void LoadPlayer();
    std::vector<SavedGame> LoadSavedGames();
    const SavedGame& LoadLatestGame(const std::vector<SavedGame>& games); // returns the saved game that was loaded
    void ApplyKeptTerms(const SavedGame& saved);
    void LoadPlayerFrom(const SavedGame& saved); // throws `StartRefused`
    void LoadDivision(const SavedGame& saved);
    void Restore(const SavedGame& saved);
    void MakePlayer(); // replaces the current player if there is one
    void Prepare();
    void LoadFeatures(const SavedGame& saved);
    EpochTime DeviceTime() const;
    void StoreConfig();
    void LogIn(const Text& deviceId);

    void Run(const ClientStep& step);
    std::string NextServerAction() const;
    bool RunIssued(const PlayerActionRoot& action); // returns false if the action was refused
    bool Recover(); // returns false if it fails; then there is no player until the next session
    void RepeatSteps(std::vector<ClientStep> steps, const Checkpoint& from);
    std::optional<ConnectionLost> Compare(const std::string& clientsBytes);
    void Receive(std::type_index type, const void* message) override; // receives messages of the server's copy

    void MakeCheckpoint();
    void Deliver(Delivery delivery);
    void DeliverDivision();
    Pass PassFor(Purpose purpose) const { return _game.PassFor(purpose, _config.shared.get()); }

    const BackendGame& _game;
    Files& _files;
    const WallClock& _clock;
    Faults& _faults;
    Accounts _accounts;
    mutable ServerTime _time; // reading the time also updates it

    LoadedConfig _currentConfig;
    LoadedConfig _config;               // `_currentConfig`, with the terms that are kept for this player
    std::vector<LoadedConfig> _configs; // all versions since the game started
    std::vector<std::unique_ptr<ServerFeature>> _features;
    OrderedMap<Text, ByteArray> _featureStates; // as saved, including states of features that this build does not have
    std::optional<PlayerFile> _file;
    Poly<PlayerModelBase> _player;
    Poly<DivisionModelBase> _division;

    bool _hasLostPlayer = false;
    List<Text> _purchases; // granted store transactions

    bool _isStarting = false; // the client has no copy yet, so actions run immediately
    bool _hasChanged = false; // since the last save, by anything other than ticks
    std::vector<ClientStep> _received;
    std::deque<Delivery> _deliveries;
    Checkpoint _checkpoint;
    std::future<void> _writing;
    EpochTime _lastSave;
    int _failedSaves = 0; // since the last successful one
};

} // namespace vettle
