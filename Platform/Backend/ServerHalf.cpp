#include "Platform/Backend/ServerHalf.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Model/AnalyticsRegistry.h"
#include "Platform/Model/PlatformActions.h"
#include "Platform/Model/PlayerStatisticsBase.h"
#include "Platform/Records/Bytes.h"
#include "Platform/Records/Compare.h"

namespace vettle {

namespace {
constexpr ModelDuration kMaxAnswerDelay(std::chrono::seconds(1));
// How far the client's ticks may be ahead of the server's time.
constexpr ModelDuration kMaxClientLead(std::chrono::seconds(1));
constexpr int kMaxLogEntries = 300, kMaxLogins = 20, kMaxDevices = 20;

void RecordLogin(PlayerModelBase& player, const Text& deviceId, const std::string& version) {
    PlayerLoginEvent login;
    login.timestamp = player.Now();
    login.deviceId = deviceId;
    login.clientVersion = version;
    player.loginHistory.Add(std::move(login));
    if (player.loginHistory.Size() > kMaxLogins) player.loginHistory.RemoveAt(0);

    Owned<PlayerDeviceEntry>& device = player.deviceHistory[deviceId];
    if (!device) {
        device = New;
        device->firstSeenAt = player.Now();
    }
    device->lastLoginAt = player.Now();
    if (player.deviceHistory.Size() > kMaxDevices) player.deviceHistory.Remove(player.deviceHistory.begin()->Key());

    PlayerStatisticsBase& statistics = player.BaseStatistics();
    if (statistics.totalLogins++ == 0) statistics.initialClientVersion = version;
    statistics.lastLoginAt = player.Now();
}

void RemoveConcludedEvents(PlayerModelBase& player) {
    player.Events().RemoveIf([](const auto&, const auto& event) {
        return event && event->schedule && event->phase == LiveOpsEventPhase::Concluded;
    });
}
} // namespace

ServerHalf::ServerHalf(const BackendGame& game, Files& files, const WallClock& clock, Faults& faults)
    : _game(game), _files(files), _clock(clock), _faults(faults), _accounts(files) {}

ServerHalf::~ServerHalf() { WaitForSave(); }

std::string ServerHalf::StartSession(const Text& deviceId) {
    _config = _game.loadConfig();
    if (_faults.Take("new-config")) ++_config.baselineHash.low;
    StoreConfig();
    _currentConfig = _config;
    _features = _game.makeFeatures(_config);
    _received.clear();
    _deliveries.clear();
    _isStarting = true;
    LoadPlayer();
    LogIn(deviceId);
    _player->Log().ConnectTo(nullptr);
    _isStarting = false;
    _hasChanged = true;
    DeliverDivision();
    Checkpoint lastSession = _checkpoint;
    MakeCheckpoint();
    if (!CanSave()) { // the previous session ended because saves failed
        Save();
        WaitForSave();
        if (!CanSave()) {
            _checkpoint = std::move(lastSession); // restored, since a refused start is not a login
            throw StartRefused(ConnectionLostReason::DeviceLocalStorageError, kCantSave);
        }
    }
    return ToBytes(_player, PassFor(Purpose::Network));
}

// Keeps all configurations: screens may still show records of an earlier session, which point to rows of its
// configuration.
void ServerHalf::StoreConfig() {
    const auto known = std::ranges::find_if(_configs, [&](const LoadedConfig& other) {
        return other.baselineHash == _config.baselineHash && other.patchesHash == _config.patchesHash;
    });
    if (known == _configs.end() || _config.baselineHash == BackendContentHash()) {
        _configs.push_back(_config);
    } else {
        _config.shared = known->shared;
        _config.server = known->server;
    }
}

void ServerHalf::LogIn(const Text& deviceId) {
    for (const auto& action : std::exchange(_player->pendingSynchronizedServerActions->actions, Empty)) Issue(action);
    const bool isFirstLogin = _player->BaseStatistics().totalLogins == 0;
    _player->sessionDeviceGuid = deviceId;
    RecordLogin(*_player, deviceId, _game.clientVersion);
    _player->GameOnDeviceLogin(deviceId, isFirstLogin);

    _player->MoveEventPhases(); // updated here, so that events that ended in the meantime do not count this login
    RemoveConcludedEvents(*_player);
    if (isFirstLogin) _player->GameOnInitialLogin();
    for (const auto& feature : _features) feature->OnPlayerReturned(*this);
    if (!isFirstLogin) _player->TryActivateOfferGroups(nullptr);
    _player->GameOnSessionStarted();
    // Called after the login, so that events that begin now count it.
    for (const auto& feature : _features) feature->OnSessionStarted(*this);
    _player->TryActivateOfferGroups(nullptr);
}

EpochTime ServerHalf::DeviceTime() const {
    const auto shift = _faults.Peek("clock");
    const auto now = std::chrono::floor<std::chrono::milliseconds>(_clock.UtcNow());
    return EpochTime(now + std::chrono::seconds(shift ? std::stoll(*shift) : 0));
}

EpochTime ServerHalf::Now() const { return _time.AdvanceTo(DeviceTime()); }

std::optional<ConnectionLost> ServerHalf::Replay() {
    std::optional<ConnectionLost> end;
    for (ClientStep& step : std::exchange(_received, {})) {
        try {
            if (step.kind == ClientStep::Kind::Checksum) {
                if (!end) end = Compare(step.bytes);
                continue;
            }
            if (step.kind == ClientStep::Kind::ServerAction) step.bytes = NextServerAction();
            if (step.kind == ClientStep::Kind::Tick && _player->Now() > Now() + kMaxClientLead)
                throw std::runtime_error("the client is ahead of the time");
            Run(step);
            _checkpoint.stepsSince.push_back(std::move(step));
        } catch (const std::exception& error) {
            const bool isRestored = Recover(); // before the message, which may fail if memory runs out
            LogError(Format("The server's copy of the player failed: {0}", error.what()));
            end = ConnectionLost::WithReconnect(ConnectionLostReason::InternalError, error.what());
            if (!isRestored) return end;
        }
    }
    return end;
}

// Returns the server's own version of the action, not the one that the client sent back.
std::string ServerHalf::NextServerAction() const {
    const auto& pending = _player->pendingSynchronizedServerActions->actions;
    if (pending.IsEmpty()) throw std::runtime_error("the client answered an action that the server did not send");
    return ToBytes(pending[0], PassFor(Purpose::Network));
}

void ServerHalf::Run(const ClientStep& step) {
    _hasChanged |= step.kind != ClientStep::Kind::Tick;
    switch (step.kind) {
    case ClientStep::Kind::Tick: _player->Tick(); break;
    case ClientStep::Kind::Action: {
        const auto action = FromBytes<Poly<ClientActionRoot>>(step.bytes, PassFor(Purpose::Network));
        if (!action || (action->IsForDevelopment() && !_game.isDevelopment))
            throw std::runtime_error("the client sent an action that it may not send");
        (void)action->Run(*_player, true); // not checked: it returns the same as on the client
        break;
    }
    case ClientStep::Kind::ServerAction: {
        const auto action = FromBytes<Poly<SynchronizedActionRoot>>(step.bytes, PassFor(Purpose::Network));
        auto& pending = _player->pendingSynchronizedServerActions->actions;
        if (!pending.IsEmpty()) pending.RemoveAt(0);
        (void)RunIssued(*action);
        break;
    }
    case ClientStep::Kind::Request: {
        const auto request = FromBytes<Poly<BackendMessage>>(step.bytes, PassFor(Purpose::Network));
        const bool isKnown =
            std::ranges::any_of(_features, [&](const auto& one) { return one->Receive(*request, *this); });
        const BackendMessage& message = *request;
        if (!isKnown) LogWarning(Format("No server feature handles {0}", NameOf(typeid(message))));
        break;
    }
    case ClientStep::Kind::Checksum: break;
    }
}

bool ServerHalf::Recover() {
    _player = {}; // may be half changed, so it must not be saved
    const Checkpoint checkpoint = _checkpoint;
    try {
        RepeatSteps(checkpoint.stepsSince, checkpoint);
        return true;
    } catch (const std::exception& error) {
        _player = {};
        LogError(Format("The last saved player can't be restored: {0}", error.what()));
        return false;
    }
}

void ServerHalf::RepeatSteps(std::vector<ClientStep> steps, const Checkpoint& from) {
    _deliveries.clear(); // the client will get a new copy of the player
    LoadPlayerFrom(*from.game);
    _isStarting = true; // so that no deliveries are created for the client
    LoadFeatures(*from.game);
    _isStarting = false;
    _player->timeAtFirstTick = from.timeAtFirstTick;
    _player->currentTick = from.currentTick;
    MakeCheckpoint();
    for (auto step = steps.begin(); step != steps.end(); ++step) {
        try {
            Run(*step);
        } catch (const std::exception& error) {
            LogError(Format("A step was left out: {0}", error.what()));
            steps.erase(step);
            return RepeatSteps(std::move(steps), from); // starts over, since the copy may be half changed again
        }
    }
    _checkpoint.stepsSince = std::move(steps);
}

std::optional<ConnectionLost> ServerHalf::Compare(const std::string& clientsBytes) {
    if (_faults.Take("desync")) _player->pushMessagingTokensLegacy.Add("desync"); // a member that nothing else uses
    const Pass pass = PassFor(Purpose::Checksum);
    if (ToBytes(_player, pass) == clientsBytes) return std::nullopt;
    std::string difference;
    try {
        difference = FindDifference(FromBytes<Poly<PlayerModelBase>>(clientsBytes, pass), _player, pass);
    } catch (const std::exception& error) {
        difference = error.what();
    }
    LogError(Format("Client and server disagree after {0} steps: {1}", _checkpoint.stepsSince.size(), difference));
    ++_player->BaseStatistics().totalDesyncs;
    return ConnectionLost::WithReconnect(ConnectionLostReason::InternalError, "checksum mismatch: " + difference);
}

void ServerHalf::UpdateFeatures() {
    if (_division) _division->TickUntil(Now());
    for (const auto& feature : _features) feature->Update(*this);
}

void ServerHalf::Deliver(Delivery delivery) {
    delivery.sentAt = Now();
    _deliveries.push_back(std::move(delivery));
}

bool ServerHalf::HasArrived(EpochTime sentAt) const {
    const auto late = _faults.Peek("late");
    return !_faults.Peek("silent") && sentAt + ModelDuration(late ? std::stoll(*late) : 0) <= Now();
}

std::vector<Delivery> ServerHalf::TakeDeliveries() {
    std::vector<Delivery> due;
    while (!_deliveries.empty() && HasArrived(_deliveries.front().sentAt)) {
        due.push_back(std::move(_deliveries.front()));
        _deliveries.pop_front();
    }
    return due;
}

bool ServerHalf::IsAnswerLate() const {
    if (_faults.Peek("silent")) return true; // a working server sends something all the time
    return !_deliveries.empty() && _deliveries.front().sentAt + kMaxAnswerDelay <= Now();
}

void ServerHalf::Issue(Poly<PlayerActionRoot> action) {
    _hasChanged = true;
    const bool isSynchronized = action->Kind() == ActionKind::SynchronizedServer;
    if (isSynchronized && !_isStarting) {
        _player->pendingSynchronizedServerActions->actions.Add(action);
    } else if (!RunIssued(*action)) {
        return;
    }
    if (!_isStarting) Deliver({Delivery::Kind::ServerAction, ToBytes(action, PassFor(Purpose::Network))});
}

bool ServerHalf::RunIssued(const PlayerActionRoot& action) {
    const bool isAllowed = action.Run(*_player, false) == PlatformResult::Success;
    if (isAllowed) (void)action.Run(*_player, true);
    const auto* const purchase = dynamic_cast<const ApplyPurchaseAction*>(&action);
    if (purchase && !purchase->transactionId.IsNull()) {
        // Builds before 0e8d6d23 (25 Dec 2026) saved the transaction before its content was granted.
        _purchases.RemoveIf([&](const Text& transaction) { return transaction == purchase->transactionId; });
        if (isAllowed) _purchases.Add(purchase->transactionId);
    }
    return isAllowed;
}

void ServerHalf::Send(Poly<BackendMessage> message) {
    Deliver({Delivery::Kind::Message, ToBytes(message, PassFor(Purpose::Network))});
}

void ServerHalf::Notify(std::function<void(PlayerModelBase&)> change) {
    _hasChanged = true;
    change(*_player);
    if (!_isStarting) Deliver({.kind = Delivery::Kind::Notice, .notice = std::move(change)});
}

void ServerHalf::EnterDivision(Poly<DivisionModelBase> division) {
    _division = std::move(division);
    if (!_isStarting) DeliverDivision();
}

void ServerHalf::DeliverDivision() {
    Deliver({Delivery::Kind::Division, ToBytes(_division, PassFor(Purpose::Network))});
}

void ServerHalf::Issue(Poly<BackendDivisionAction> action) {
    if (!_division || action->Execute(*_division, false) != PlatformResult::Success) return;
    (void)action->Execute(*_division, true);
    if (!_isStarting) Deliver({Delivery::Kind::DivisionAction, ToBytes(action, PassFor(Purpose::Network))});
}

void ServerHalf::Receive(std::type_index type, const void* message) {
    if (type != typeid(AnalyticsEventMessage) || !_game.analytics) return;
    const AnalyticsEventRoot& event = *static_cast<const AnalyticsEventMessage*>(message)->event;
    const AnalyticsEventSpec* spec = _game.analytics->Find(event);
    if (!spec || !spec->includeInEventLog) return;
    PlayerLogEntry entry;
    entry.time = _player->Now();
    entry.event = spec->EventType();
    entry.description = event.Description();
    auto& entries = _player->eventLog->entries;
    entries.Add(std::move(entry));
    if (entries.Size() > kMaxLogEntries) entries.RemoveAt(0);
}

} // namespace vettle
