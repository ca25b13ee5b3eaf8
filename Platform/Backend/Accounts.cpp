#include "Platform/Backend/Accounts.h"

#include "Platform/Backend/PlayerFile.h"
#include "Platform/Backend/SealedFile.h"
#include "Platform/Engine/Core/Files.h"
#include "Platform/Records/Bytes.h"

namespace vettle {

// There are two copies of this file, since the game can't find players by their sign-ins without it.
constexpr TwoFiles kAccountFiles{"accounts.index", "accounts.copy"};

Accounts::Accounts(Files& files) : _files(files) {
    bool isFound = false;
    const bool hasSave = ReadEither(files, kAccountFiles, [&](const std::string& saved) {
        const std::optional<Index> index = Read(saved);
        if (index) _index = *index;
        isFound |= index.has_value();
        return index && HasSave(index->current);
    });
    if (!hasSave && !isFound) _index.current = FindLatestPlayer();
}

// If the index is lost, the player who played last becomes the current one.
EntityId Accounts::FindLatestPlayer() const {
    EntityId latest;
    EpochTime lastPlayed;
    for (const std::string& name : _files.Names()) {
        constexpr std::string_view kBegin = "player-";
        std::uint64_t value = 0;
        if (!name.starts_with(kBegin) || !name.ends_with(".save")) continue;
        std::from_chars(name.data() + kBegin.size(), name.data() + name.size(), value);
        const EntityId player{value, kPlayerKind};
        if (value == 0 || player == latest) continue;
        PlayerFile file(_files, FileNameOf(player));
        const std::vector<SavedGame> games = file.Load();
        if (latest.IsNone() && file.IsUnreadable()) latest = player; // no new player may replace this one
        if (games.empty() || (!latest.IsNone() && games.front().modelTime <= lastPlayed)) continue;
        latest = player;
        lastPlayed = games.front().modelTime;
    }
    return latest;
}

std::optional<Accounts::Index> Accounts::Read(const std::string& saved) {
    try {
        return FromBytes<Index>(saved);
    } catch (const std::exception&) {
        return std::nullopt;
    }
}

bool Accounts::HasSave(EntityId player) const {
    return !player.IsNone() && PlayerFile(_files, FileNameOf(player)).Exists();
}

void Accounts::Save() { WriteTwice(_files, kAccountFiles, ToBytes(_index)); }

void Accounts::SetCurrent(EntityId player) {
    if (_index.current == player) return;
    _index.current = player;
    Save();
}

EntityId Accounts::Find(const AuthenticationKey& key) const {
    const EntityId* player = _index.players.Find(Owned<AuthenticationKey>(key));
    return player ? *player : EntityId();
}

// If the device is full, the sign-in stays with its last player.
void Accounts::Attach(const AuthenticationKey& key, EntityId player) {
    Index changed = _index;
    changed.players[Owned<AuthenticationKey>(key)] = player;
    WriteTwice(_files, kAccountFiles, ToBytes(changed));
    _index = std::move(changed);
}

void Accounts::Remove(EntityId player) {
    _index.players.RemoveIf([&](const auto&, const EntityId& owner) { return owner == player; });
    Save();
}

void Accounts::ReplaceCurrent(EntityId player) {
    const EntityId gone = std::exchange(_index.current, player);
    Remove(gone);
}

bool Accounts::IsReachable(EntityId player) const {
    return player == _index.current ||
           std::ranges::any_of(_index.players, [&](const auto& entry) { return entry.Value() == player; });
}

std::string Accounts::FileNameOf(EntityId player) { return Format("player-{0}", player.value); }

void Accounts::Index::Describe(Record<Index>& record) {
    record.Member(1, "Current", &Index::current);
    record.Member(2, "Players", &Index::players);
}

} // namespace vettle
