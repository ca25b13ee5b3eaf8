// The server's side of the session, in the same process. It owns the copy of the player that counts, replays on it what
// the client has done, and saves it.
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

// What happened on the client, in its order. The server half replays exactly that.
struct ClientStep {
    enum class Kind { Tick, Action, ServerAction, Request, Checksum };
    Kind kind;
    std::string bytes = {};
};

// What goes to the client, in its order.
struct Delivery {
    enum class Kind { ServerAction, Notice, Message, Division, DivisionAction };
    Kind kind;
    std::string bytes = {};
    std::function<void(PlayerModelBase&)> notice = {};
    EpochTime sentAt = {};
};

// A session can't start. The files are left as they are.
struct StartRefused : std::runtime_error {
    explicit StartRefused(ConnectionLostReason reason, const std::string& text)
        : std::runtime_error(text), reason(reason) {}
    const ConnectionLostReason reason;
};

class ServerHalf : public ServerContext, private MessageReceiver {
public:
    ServerHalf(const BackendGame& game, Files& files, const WallClock& clock, Faults& faults);
    ~ServerHalf() override;

    // Loads or makes the player and runs the login. Returns the bytes of the client's copy.
    std::string StartSession(const Text& deviceId);
    const LoadedConfig& Config() const { return _config; }
    bool HasLostPlayer() const { return _hasLostPlayer; }

    void Receive(ClientStep step) { _received.push_back(std::move(step)); }
    std::optional<ConnectionLost> Replay(); // why the session must end, if it must
    void UpdateFeatures();                  // once a second
    std::vector<Delivery> TakeDeliveries();
    bool IsAnswerLate() const; // something has waited for a second or more

    bool WasGranted(const Text& transaction) const { return _purchases.Contains(transaction); }

    Accounts& PlayersHere() { return _accounts; }
    Poly<PlayerModelBase> ReadOther(EntityId player) const; // null if it can't be read
    bool RemoveIfGone(EntityId other); // his deletion is due, or nothing of him is whole: his sign-ins are free

    // Saves changes of the player at once. Time alone can wait.
    void SaveIfDue();
    void Save();                                      // in the background
    bool CanSave() const { return _failedSaves < 5; } // else whoever plays on plays for nothing
    bool WaitForSave();                               // false if the last save has failed

    // ServerContext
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
    // A state to which the half can return, and what has happened since.
    struct Checkpoint {
        EntityId player;
        std::shared_ptr<const SavedGame> game;
        EpochTime timeAtFirstTick;
        std::int64_t currentTick = 0;
        std::vector<ClientStep> stepsSince;
    };

    void LoadPlayer();
    std::vector<SavedGame> LoadSavedGames();
    const SavedGame& LoadNewest(const std::vector<SavedGame>& games); // returns the one that it has loaded
    void KeepTerms(const SavedGame& saved);
    void LoadPlayerFrom(const SavedGame& saved); // throws `StartRefused`
    void LoadDivision(const SavedGame& saved);
    void Restore(const SavedGame& saved);
    void MakePlayer(); // in the place of the current one, if there was one
    void Prepare();
    void LoadFeatures(const SavedGame& saved);
    EpochTime DeviceTime() const;
    void KeepConfig();
    void LogIn(const Text& deviceId);

    void Run(const ClientStep& step);
    std::string NextServerAction() const;
    bool RunIssued(const PlayerActionRoot& action); // false when it is refused
    void Recover();
    void RunAgain(std::vector<ClientStep> steps, const Checkpoint& from);
    std::optional<ConnectionLost> Compare(const std::string& clientsBytes);
    void Receive(std::type_index type, const void* message) override; // of the server's copy

    void MakeCheckpoint();
    void Deliver(Delivery delivery);
    void DeliverDivision();
    Pass PassFor(Purpose purpose) const { return _game.PassFor(purpose, _config.shared.get()); }

    const BackendGame& _game;
    Files& _files;
    const WallClock& _clock;
    Faults& _faults;
    Accounts _accounts;
    mutable ServerTime _time; // moves on whenever somebody looks

    LoadedConfig _tables;
    LoadedConfig _config;               // the same, with what this player has paid for as it was then
    std::vector<LoadedConfig> _configs; // each that there was
    std::vector<std::unique_ptr<ServerFeature>> _features;
    OrderedMap<Text, ByteArray> _featureStates; // as saved, also of those that are missing today
    std::optional<PlayerFile> _file;
    Poly<PlayerModelBase> _player;
    Poly<DivisionModelBase> _division;

    bool _hasLostPlayer = false;
    List<Text> _purchases; // transactions that were granted

    bool _isStarting = false; // there is no client copy yet, so what is issued runs at once
    bool _hasChanged = false; // by more than ticks, since the last save
    std::vector<ClientStep> _received;
    std::deque<Delivery> _deliveries;
    Checkpoint _checkpoint;
    std::future<void> _writing;
    EpochTime _lastSave;
    int _failedSaves = 0; // in a row
};

} // namespace vettle
