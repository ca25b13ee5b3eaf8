#include "Platform/Backend/Session.h"

#include "Platform/Backend/RulesLog.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Model/PlatformActions.h"
#include "Platform/Records/Bytes.h"

namespace vettle {

namespace {
constexpr ModelDuration kUpdateInterval(std::chrono::seconds(1));
// The maximum in one frame while the session catches up after a pause.
constexpr std::int64_t kMaxTicksPerFrame = 60;
// After a longer pause, a new session is faster than catching up.
constexpr std::int64_t kMaxMissedTicks = 5 * 60 * PlayerModelBase::TicksPerSecond;

// Shown to the player during the reconnection.
constexpr std::array kReasons{
    std::pair(ConnectionLostReason::FailedToConnect, "The server does not answer."),
    std::pair(ConnectionLostReason::NoInternetConnection, "There is no internet connection."),
    std::pair(ConnectionLostReason::ConnectionLost, "The server no longer answers."),
    std::pair(ConnectionLostReason::ServerMaintenance, "The server is under maintenance."),
    std::pair(ConnectionLostReason::ClientVersionTooOld, "This version of the game is too old."),
    std::pair(ConnectionLostReason::DeviceLocalStorageError, "This device could not read its saved data."),
    std::pair(ConnectionLostReason::PlayerIsBanned, "This account has been closed."),
    std::pair(ConnectionLostReason::InternalError, "Something went wrong on the server."),
    std::pair(ConnectionLostReason::CredentialsExpiredOrInvalid, "Your sign-in has expired."),
    std::pair(ConnectionLostReason::TemporarilyUnavailable, "The server is busy right now."),
};

ConnectionLost CreateSimulatedLoss(ConnectionLostReason reason, bool reconnects = false) {
    const auto row = std::ranges::find(kReasons, reason, [](const auto& pair) { return pair.first; });
    return {reason, row->second, reconnects};
}
} // namespace

Session::Session(const BackendGame& game, Files& files, const WallClock& clock, std::string deviceId)
    : _game(game), _clock(clock), _deviceId(std::move(deviceId)), _server(game, files, clock, faults) {}

Session::~Session() { Save(); }

ModelDuration Session::TimeAhead() const { return _server.Now() - PlayerTime(_clock, {}).Now(); }

void Session::Connect() {
    if (_state == State::Ending) return Post([this] { Connect(); }); // connects after `lost` has been raised
    if (_state != State::Disconnected) return;
    _state = State::Connecting;
    Post([this] { Start(); });
}

void Session::Start() {
    const auto fail = [this](const ConnectionLost& why) {
        _state = State::Disconnected;
        failedToStart.Raise(why);
    };
    if (const auto reason = faults.Take("start"))
        return fail(CreateSimulatedLoss(
            FromName<ConnectionLostReason>(*reason).value_or(ConnectionLostReason::FailedToConnect)));
    if (faults.Take("new-device")) _deviceId += "'";

    Poly<PlayerModelBase> player;
    try {
        const std::string bytes = _server.StartSession(_deviceId);
        player = FromBytes<Poly<PlayerModelBase>>(bytes, PassFor(Purpose::Network));
    } catch (const StartRefused& refused) {
        return fail({refused.reason, refused.what()});
    } catch (const std::exception& error) {
        return fail({ConnectionLostReason::InternalError, error.what()});
    }
    player->Log().ConnectTo(&RulesLog());
    player->SetActiveConfig(_server.Config().shared);
    player->totalStoreSpend = _server.Player().totalStoreSpend;
    std::swap(_player, player); // the old player must exist until all listeners have the new one
    _lastCheck = _server.Now();
    _state = State::Connected;
    started.Raise();
}

void Session::EndSession(ConnectionLost why) {
    if (!IsConnected()) return;
    _state = State::Ending;
    (void)_server.Replay();
    _server.Save();
    Post([this, why = std::move(why)] {
        _state = State::Disconnected;
        lost.Raise(why);
    });
}

void Session::Update() {
    for (const auto& call : std::exchange(_postedCalls, {})) {
        try {
            call();
        } catch (const std::exception&) { // a listener failed; the others must still be called
            LogException(std::current_exception());
        }
    }
    EndSessionByFault();
    TakeDeliveries();
    RunTicks();
    if (comparesEveryFrame) Compare();
    ReplayOnServer();
    UpdateEachSecond();
    if (IsConnected()) _server.SaveIfDue();
    league.Update(IsConnected(), _server.Now());
}

void Session::EndSessionByFault() {
    constexpr std::array kKinds{
        std::tuple("another-device", TechnicalError::AnotherConnectionForThePlayer, "Another device is playing now."),
        std::tuple("terminated", TechnicalError::SessionForceTerminated, "The server has ended the session."),
        std::tuple("config-update", TechnicalError::GameConfigUpdateRequired, "The game has new tables."),
        std::tuple("social-switch", TechnicalError::SocialAuthenticationForcesReconnect, "Another player signs in.")};
    if (!IsConnected()) return;
    for (const auto& [name, error, text] : kKinds)
        if (faults.Take(name)) return EndSession({ConnectionLostReason::ConnectionLost, text, false, error});
    if (const auto reason = faults.Take("loss")) {
        const bool reconnects = reason->starts_with('+');
        const auto known = FromName<ConnectionLostReason>(std::string_view(*reason).substr(reconnects));
        EndSession(CreateSimulatedLoss(known.value_or(ConnectionLostReason::ConnectionLost), reconnects));
    }
}

template <class Rule> void Session::RunRule(Rule rule) {
    _player->Messages().Hold();
    try {
        rule();
    } catch (const std::exception& error) { // the client's copy may be half changed, but the server's copy is intact
        _player->Messages().Drop();
        EndSession(ConnectionLost::WithReconnect(ConnectionLostReason::InternalError, error.what()));
        throw;
    }
    _player->Messages().Deliver();
}

ActionOutcome Session::DryExecuteAction(const PlayerActionRoot& action) {
    const bool isAllowed = action.Kind() == ActionKind::Client && (_game.isDevelopment || !action.IsForDevelopment());
    return IsConnected() && isAllowed ? action.Run(*_player, false) : ActionOutcome(PlatformResult::UnknownError);
}

ActionOutcome Session::ExecuteAction(const Poly<PlayerActionRoot>& action) {
    if (const ActionOutcome refused = DryExecuteAction(*action); refused != PlatformResult::Success) return refused;
    std::string bytes = ToBytes(Poly<ClientActionRoot>(action), PassFor(Purpose::Network));
    ActionOutcome outcome = PlatformResult::UnknownError;
    RunRule([&] {
        outcome = action->Run(*_player, true);
        // Reported even if the action failed, because some actions change the player before they fail. Reported before
        // the messages are delivered, because a subscriber may execute another action, which must come after this one.
        Report({ClientStep::Kind::Action, std::move(bytes)});
    });
    return outcome;
}

void Session::RunTicks() {
    if (!IsConnected()) return;
    const std::int64_t passed = (_server.Now() - _player->timeAtFirstTick).milliseconds;
    const std::int64_t missed = passed * PlayerModelBase::TicksPerSecond / 1000 - _player->currentTick;
    if (std::abs(missed) > kMaxMissedTicks)
        return EndSession(
            ConnectionLost::WithReconnect(ConnectionLostReason::ConnectionLost, "the game was paused for long"));
    for (std::int64_t i = 0; i < std::min(missed, kMaxTicksPerFrame) && IsConnected(); ++i) {
        try {
            RunRule([this] {
                _player->Tick();
                Report({ClientStep::Kind::Tick});
            });
        } catch (const std::exception& error) {
            LogError(Format("A tick failed: {0}", error.what()));
        }
    }
}

void Session::TakeDeliveries() {
    if (!IsConnected()) return;
    for (const Delivery& delivery : _server.TakeDeliveries()) {
        if (!IsConnected()) return;
        try {
            Take(delivery);
        } catch (const std::exception& error) {
            LogError(Format("What the server sent can't be used: {0}", error.what()));
        }
    }
}

void Session::Take(const Delivery& delivery) {
    const Pass pass = PassFor(Purpose::Network);
    switch (delivery.kind) {
    case Delivery::Kind::ServerAction: return TakeAction(delivery.bytes);
    case Delivery::Kind::Notice: {
        const BackendDeletionStatus before = _player->deletionStatus;
        delivery.notice(*_player);
        if (_player->deletionStatus != before) deletionChanged.Raise();
        return;
    }
    case Delivery::Kind::Message: return received.Raise(FromBytes<Poly<BackendMessage>>(delivery.bytes, pass));
    case Delivery::Kind::Division: return league.Enter(FromBytes<Poly<DivisionModelBase>>(delivery.bytes, pass));
    case Delivery::Kind::DivisionAction:
        if (league.Division())
            (void)FromBytes<Poly<BackendDivisionAction>>(delivery.bytes, pass)->Execute(*league.Division(), true);
        return;
    }
}

void Session::TakeAction(const std::string& bytes) {
    const auto action = FromBytes<Poly<PlayerActionRoot>>(bytes, PassFor(Purpose::Network));
    const bool isSynchronized = action->Kind() == ActionKind::SynchronizedServer;
    const bool isRefused = action->Run(*_player, false) != PlatformResult::Success;
    RunRule([&] {
        if (!isRefused)
            (void)action->Run(*_player, true);
        else
            action->OnRefused(*_player);
        if (isSynchronized) Report({ClientStep::Kind::ServerAction, bytes});
    });
}

void Session::Send(const Poly<BackendMessage>& request) {
    if (!IsConnected()) return;
    const BackendMessage& message = *request;
    if (faults.Peek("refuse") == NameOf(typeid(message))) return;
    Report({ClientStep::Kind::Request, ToBytes(request, PassFor(Purpose::Network))});
}

bool Session::CanDeliver(const BackendPurchaseContent& content) {
    return IsConnected() && content.CanBeDelivered(*_player);
}

void Session::Purchase(const Poly<BackendPurchaseContent>& content, const StoreProductId& product, Fix64 price,
                       const Text& transaction) {
    Post([this, content, transaction, product, price] {
        if (!IsConnected()) return purchaseRefused.Raise(transaction, PurchaseRefusal::NoConnection);
        if (_server.WasGranted(transaction)) return purchaseRefused.Raise(transaction, PurchaseRefusal::WasGranted);
        if (!CanDeliver(*content)) return purchaseRefused.Raise(transaction, PurchaseRefusal::CannotBeGranted);
        ApplyPurchaseAction purchase;
        purchase.content = content;
        purchase.productId = product;
        purchase.price = price;
        purchase.transactionId = transaction;
        _server.Issue(Poly<PlayerActionRoot>(std::move(purchase)));
        _server.Save(); // if the server's copy fails later, it is restored from the last save
    });
}

bool Session::ScheduleDeletion(bool isWanted) {
    if (!IsConnected()) return false;
    Post([this, isWanted] {
        if (!IsConnected()) return;
        _server.Notify([isWanted, at = _server.Now() + deletionDelay](PlayerModelBase& player) {
            player.deletionStatus = isWanted ? BackendDeletionStatus::ScheduledByUser : BackendDeletionStatus::None;
            player.scheduledForDeletionAt = isWanted ? at : EpochTime();
        });
    });
    return true;
}

void Session::Compare() {
    if (IsConnected()) Report({ClientStep::Kind::Checksum, ToBytes(_player, PassFor(Purpose::Checksum))});
}

void Session::ReplayOnServer() {
    if (!IsConnected()) return;
    if (const auto end = _server.Replay()) EndSession(*end);
}

void Session::UpdateEachSecond() {
    if (!IsConnected() || _server.Now() < _lastCheck + kUpdateInterval) return;
    _lastCheck = _server.Now();
    Compare();
    ReplayOnServer();
    if (!IsConnected()) return;
    if (!_server.CanSave()) return EndSession({ConnectionLostReason::DeviceLocalStorageError, kCantSave});
    _server.UpdateFeatures();
}

bool Session::Save() {
    if (IsConnected()) {
        Compare();
        ReplayOnServer();
    }
    if (IsConnected()) _server.Save();
    return _server.WaitForSave();
}

} // namespace vettle
