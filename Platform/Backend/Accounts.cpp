#include "Platform/Backend/Accounts.h"

#include "Platform/Engine/Core/Files.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Records/Bytes.h"

namespace vettle {

constexpr std::array kFiles{"accounts.index", "accounts.copy"}; // without one, nobody would find the players again

Accounts::Accounts(Files& files) : _files(files) {
    for (const std::string file : kFiles) {
        const std::optional<std::string> saved = files.Read(file);
        if (!saved) continue;
        try {
            _index = FromBytes<Index>(*saved);
            return;
        } catch (const std::exception& error) {
            LogError(Format("The index of accounts can't be read: {0}", error.what()));
            files.Write(file + ".aside", *saved);
        }
    }
}

void Accounts::Save() {
    for (const char* file : kFiles) _files.Write(file, ToBytes(_index));
}

void Accounts::SetCurrent(EntityId player) {
    if (_index.current == player) return;
    _index.current = player;
    Save();
}

EntityId Accounts::Find(const AuthenticationKey& key) const {
    const EntityId* player = _index.players.Find(Owned<AuthenticationKey>(key));
    return player ? *player : EntityId();
}

void Accounts::Attach(const AuthenticationKey& key, EntityId player) {
    _index.players[Owned<AuthenticationKey>(key)] = player;
    Save();
}

void Accounts::Remove(EntityId player) {
    _index.players.RemoveIf([&](const auto&, const EntityId& owner) { return owner == player; });
    if (_index.current == player) _index.current = {};
    Save();
}

std::string Accounts::FileNameOf(EntityId player) { return Format("player-{0}", player.value); }

void Accounts::Index::Describe(Record<Index>& record) {
    record.Member(1, "Current", &Index::current);
    record.Member(2, "Players", &Index::players);
}

} // namespace vettle
