#pragma once

#include "Platform/Model/BackendRecords.h"
#include "Platform/Values/EntityId.h"
#include "Platform/Values/OrderedMap.h"

namespace vettle {

class Files;

inline constexpr std::uint16_t kPlayerKind = 1; // the kind in the ids of players

// The players saved on this device and the sign-ins that belong to them. One of them is the current player.
class Accounts {
public:
    explicit Accounts(Files& files);

    EntityId Current() const { return _index.current; } // none before the first player
    void SetCurrent(EntityId player);
    // Replaces a deleted player by `player`. Also removes the deleted player's sign-ins.
    void ReplaceCurrent(EntityId player);
    EntityId Find(const AuthenticationKey& key) const;          // none if no player has this sign-in
    void Attach(const AuthenticationKey& key, EntityId player); // removes the sign-in from any other player
    void Remove(EntityId player);                               // must not be the current player
    bool IsReachable(EntityId player) const; // true for the current player and for players with a sign-in

    static std::string FileNameOf(EntityId player); // without the extension

private:
    struct Index {
        EntityId current;
        OrderedMap<Owned<AuthenticationKey>, EntityId> players = Empty;
        static void Describe(Record<Index>& record);
    };
    static std::optional<Index> Read(const std::string& saved);
    bool HasSave(EntityId player) const;
    EntityId FindLatestPlayer() const; // none if no player is saved
    void Save();

    Files& _files;
    Index _index;
};

} // namespace vettle
