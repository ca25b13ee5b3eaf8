// Loads and saves the server's copy of the player.
#include "Platform/Backend/ServerHalf.h"

#include "Platform/Backend/KeptTerms.h"
#include "Platform/Backend/RulesLog.h"
#include "Platform/Engine/Core/Files.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Model/PlayerStatisticsBase.h"
#include "Platform/Model/SharedConfigBase.h"
#include "Platform/Records/Bytes.h"
#include "Platform/Values/Letters.h"

namespace vettle {

namespace {
constexpr ModelDuration kIdleSaveInterval(std::chrono::seconds(30));
constexpr ModelDuration kRetryInterval(std::chrono::seconds(1)); // after a failed save
// On a slow disk, the game plays on while a file is written. After this time it stands still until the file is
// complete, because a sudden end would lose too much.
constexpr ModelDuration kMaxWriteTime(std::chrono::seconds(10));

EntityId MakePlayerId(EpochTime now) {
    // Older saved data stores the kind in the highest bits.
    const std::uint64_t value = Hash64(Format("{0}", now.milliseconds)) >> 6;
    return {std::max<std::uint64_t>(value, 1), kPlayerKind};
}

bool IsDeletionDue(const PlayerModelBase& player, EpochTime now) {
    return IsScheduledForDeletion(player.deletionStatus) && player.scheduledForDeletionAt <= now;
}
} // namespace

void ServerHalf::LoadPlayer() {
    WaitForSave();
    _player = {};
    _hasLostPlayer = false;
    const SavedGame none;
    if (_accounts.Current().IsNone()) {
        MakePlayer();
        return LoadFeatures(none);
    }
    _file.emplace(_files, Accounts::FileNameOf(_accounts.Current()));
    const std::vector<SavedGame> games = LoadSavedGames();
    if (games.empty()) {
        if (_file->IsUnreadable())
            throw StartRefused(ConnectionLostReason::DeviceLocalStorageError, "This device can't read its saved data.");
        _hasLostPlayer = _file->Exists();
        if (_hasLostPlayer) LogError("Nothing of the saved player is whole. A new one begins");
        MakePlayer();
        return LoadFeatures(none);
    }
    const SavedGame& saved = LoadLatestGame(games);
    if (IsDeletionDue(*_player, Now())) {
        _file->Delete();
        MakePlayer();
        return LoadFeatures(none);
    }
    Restore(saved);
    LoadFeatures(saved);
}

// The latest saved game is first. If the last checkpoint could not be written to a file, it is used from memory.
std::vector<SavedGame> ServerHalf::LoadSavedGames() {
    std::vector<SavedGame> games = _file->Load();
    const bool isUnsaved = _failedSaves > 0 && _checkpoint.game && _checkpoint.player == _accounts.Current();
    if (!isUnsaved || (games.empty() && _file->IsUnreadable())) return games;
    if (!games.empty() && games.front().modelTime > _checkpoint.game->modelTime) return games;
    games.insert(games.begin(), *_checkpoint.game);
    games.front().isTrusted = false; // if the checkpoint can't be read, the file is used
    return games;
}

// If the latest saved game can't be read by this build, it is kept for a build that can, and the start is refused. But
// if its header has no seal (saved before 005f2941, 24 Dec 2026), the header may be damaged. Then the previous saved
// game is used, and a copy of the latest is kept.
const SavedGame& ServerHalf::LoadLatestGame(const std::vector<SavedGame>& games) {
    std::exception_ptr refusal;
    for (const SavedGame& saved : games) {
        try {
            _time = ServerTime(saved.modelTime, saved.clockAhead, saved.clockSetAt);
            LoadPlayerFrom(saved);
            if (refusal) _file->KeepCopyOfLatest();
            return saved;
        } catch (const StartRefused&) {
            if (saved.isTrusted && !refusal) throw;
            if (!refusal) refusal = std::current_exception();
        }
    }
    std::rethrow_exception(refusal);
}

bool ServerHalf::RemoveIfDeleted(EntityId other) {
    if (other == _accounts.Current()) return false;
    PlayerFile file(_files, Accounts::FileNameOf(other));
    const std::vector<SavedGame> games = file.Load();
    if (games.empty() && file.IsUnreadable()) return false;
    if (!games.empty()) {
        const Poly<PlayerModelBase> player = ReadOtherPlayer(other);
        ServerTime time(games[0].modelTime, games[0].clockAhead, games[0].clockSetAt);
        if (!player || !IsDeletionDue(*player, time.AdvanceTo(DeviceTime()))) return false;
        file.Delete();
    }
    try {
        _accounts.Remove(other);
    } catch (const std::exception& error) { // the disk may be full; the next change of the accounts saves this one, too
        LogError(Format("The removal of a player can't be saved: {0}", error.what()));
    }
    return true;
}

Poly<PlayerModelBase> ServerHalf::ReadOtherPlayer(EntityId player) const {
    for (const SavedGame& saved : PlayerFile(_files, Accounts::FileNameOf(player)).Load()) {
        try {
            auto other = FromBytes<Poly<PlayerModelBase>>(saved.player.View(), PassFor(Purpose::Persisted));
            other->SetActiveConfig(_config.shared);
            other->StartClock(saved.modelTime);
            return other;
        } catch (const std::exception& error) {
            LogError(Format("Another player can't be read: {0}", error.what()));
        }
    }
    return {};
}

// Combines the current tables with the terms that are kept for this player.
void ServerHalf::ApplyKeptTerms(const SavedGame& saved) {
    _config = _currentConfig;
    List<KeptRow> rows = saved.keptRows;
    for (const KeptRow& row : saved.keptNumberedRows) rows.Add(row);
    const List<KeptRow> changed = FindChangedRows(*_currentConfig.shared, std::move(rows), Now());
    const auto terms = changed.IsEmpty() ? nullptr : ApplyKeptRows(*_currentConfig.shared, changed);
    if (!terms) return;
    _config.shared = terms;
    _config.patchesHash = ContentHashOf(ToBytes(changed));
    StoreConfig();
}

// If this build or its configuration can't use an undamaged saved game, the files stay unchanged until one can.
void ServerHalf::LoadPlayerFrom(const SavedGame& saved) {
    const auto known = _game.makePlayer()->SupportedSchemaVersions();
    if (saved.schemaVersion > known.current || saved.divisionSchemaVersion > DivisionModelBase::SchemaVersion)
        throw StartRefused(ConnectionLostReason::ClientVersionTooOld, "A later version of the game saved this player.");
    if (saved.schemaVersion < known.oldest)
        throw StartRefused(ConnectionLostReason::InternalError, "This player was saved too long ago.");
    ApplyKeptTerms(saved);
    try {
        const Pass pass = PassFor(Purpose::Persisted);
        _player = FromBytes<Poly<PlayerModelBase>>(saved.player.View(), pass);
    } catch (const std::exception& error) {
        LogError(Format("The saved player can't be read: {0}", error.what()));
        // Most likely, a later version has saved something that this one does not know.
        throw StartRefused(ConnectionLostReason::ClientVersionTooOld, error.what());
    }
    LoadDivision(saved);
    _player->totalStoreSpend = saved.totalStoreSpend;
    _purchases = saved.purchases;
    Prepare();
}

// If the division can't be read, the player continues without it. A division lasts only for a season and contains
// nothing that belongs only to this player.
void ServerHalf::LoadDivision(const SavedGame& saved) {
    _division = {};
    if (saved.division.IsNull()) return;
    try {
        _division = FromBytes<Poly<DivisionModelBase>>(saved.division.View(), PassFor(Purpose::Persisted));
    } catch (const std::exception& error) {
        LogError(Format("The player's division can't be read and stays behind: {0}", error.what()));
    }
}

void ServerHalf::Restore(const SavedGame& saved) {
    _player->Log().ConnectTo(&RulesLog()); // repairs may write log messages
    try {
        _player->MigrateFrom(saved.schemaVersion);
    } catch (const std::exception& error) { // the file stays unchanged until the migration is fixed
        throw StartRefused(ConnectionLostReason::InternalError, error.what());
    }
    _player->GameOnRestoredFromPersistedState(std::max(Now() - saved.modelTime, ModelDuration()));
}

void ServerHalf::MakePlayer() {
    const EntityId id = MakePlayerId(Now());
    _config = _currentConfig;
    _player = _game.makePlayer();
    _division = {};
    _purchases = Empty;
    Prepare();
    _player->BaseStatistics().createdAt = Now();
    _player->GameInitializeNewPlayerModel(Now(), id, _game.createPlayerName(id.value));
    try {
        _accounts.ReplaceCurrent(id);
    } catch (const std::exception& error) {
        LogError(Format("A new player can't be saved: {0}", error.what()));
        throw StartRefused(ConnectionLostReason::DeviceLocalStorageError, kCantSave);
    }
    _file.emplace(_files, Accounts::FileNameOf(id));
}

// Prepares a player that was loaded or created.
void ServerHalf::Prepare() {
    _player->SetActiveConfig(_config.shared);
    _player->StartClock(Now());
    _player->Messages().ConnectTo(this);
    _player->isOnline = _player->isClientConnected = true;
    _player->isDeveloper = _game.isDevelopment;
    if (!_player->timeZoneInfo) _player->timeZoneInfo = New;
    _player->timeZoneInfo->currentUtcOffset = ModelDuration(_clock.OffsetAt(_clock.UtcNow()));
    if (!_player->eventLog) _player->eventLog = New;
    if (!_player->liveOpsEvents) _player->liveOpsEvents = New;
    if (!_player->pendingSynchronizedServerActions) _player->pendingSynchronizedServerActions = New;
}

void ServerHalf::LoadFeatures(const SavedGame& saved) {
    _featureStates = saved.features;
    for (const auto& feature : _features) {
        const ByteArray* state = saved.features.Find(Text(feature->Name()));
        feature->Load(state ? state->View() : std::string_view());
        feature->OnPlayerLoaded(*this);
    }
}

void ServerHalf::MakeCheckpoint() {
    if (!_player) throw std::runtime_error("the last saved player could not be restored after an error");
    const Pass pass = PassFor(Purpose::Persisted);
    auto game = std::make_shared<SavedGame>();
    game->schemaVersion = _player->SupportedSchemaVersions().current;
    game->modelTime = _player->Now();
    game->totalStoreSpend = _player->totalStoreSpend;
    game->purchases = _purchases;
    if (_game.findKeptRows) {
        List<KeptRow> rows = _game.findKeptRows(*_player, Division());
        StoreRowContents(*_config.shared, *_currentConfig.shared, Now(), rows);
        for (KeptRow& row : rows)
            (std::ranges::all_of(row.key.View(), IsDigit) ? game->keptNumberedRows : game->keptRows)
                .Add(std::move(row));
    }
    game->clockAhead = _time.Ahead();
    game->clockSetAt = _time.CorrectedAt();
    game->player = {ToBytes(_player, pass)};
    if (_division) game->division = {ToBytes(_division, pass)};
    game->divisionSchemaVersion = DivisionModelBase::SchemaVersion;
    for (const auto& feature : _features) _featureStates[Text(feature->Name())] = {Text(feature->Save())};
    game->features = _featureStates;
    _checkpoint = {_player->PlayerId(), std::move(game), _player->timeAtFirstTick, _player->currentTick, {}};
}

void ServerHalf::SaveIfDue() {
    const bool isWriting = IsWriting(_writing);
    if (!isWriting) WaitForSave(); // returns immediately; gets the result of the last save
    const ModelDuration passed = Now() - _lastSave;
    if (isWriting && passed < kMaxWriteTime) return;
    if (_failedSaves > 0 && passed < kRetryInterval) return;
    if (_hasChanged || _failedSaves > 0 || passed >= kIdleSaveInterval) Save();
}

void ServerHalf::Save() {
    WaitForSave();
    _hasChanged = false;
    _lastSave = Now();
    try {
        MakeCheckpoint();
    } catch (const std::exception& problem) { // the last good file is kept
        ++_failedSaves;
        return LogError(Format("The player could not be saved: {0}", problem.what()));
    }
    const PlayerFile::Target target = _file->Next();
    const std::string bytes = ToFileBytes(*_checkpoint.game, target.sequence);
    if (_faults.Take("kill-in-save")) {
        _files.Write(target.file, std::string_view(bytes).substr(0, bytes.size() / 2));
        std::_Exit(EXIT_FAILURE);
    }
    _writing = WriteInBackground(_files, target.file, bytes);
}

bool ServerHalf::WaitForSave() {
    try {
        if (_writing.valid()) {
            _writing.get();
            _failedSaves = 0;
        }
    } catch (const std::exception& error) {
        ++_failedSaves;
        LogError(Format("The player could not be saved: {0}", error.what()));
    }
    return _failedSaves == 0;
}

} // namespace vettle
