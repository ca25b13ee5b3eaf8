#pragma once

#include "Platform/Model/BackendRecords.h"
#include "Platform/Values/EntityId.h"
#include "Platform/Values/OrderedMap.h"

namespace vettle {

class Files;

inline constexpr std::uint16_t kPlayerKind = 1; // of their ids

// Which players are kept here, and by which sign-ins they are known. One of them is the current one.
class Accounts {
public:
    explicit Accounts(Files& files);

    EntityId Current() const { return _index.current; } // none before the first player
    void SetCurrent(EntityId player);
    void ReplaceCurrent(EntityId player);                       // who is gone: his sign-ins would lead to nobody
    EntityId Find(const AuthenticationKey& key) const;          // none if nobody has it
    void Attach(const AuthenticationKey& key, EntityId player); // takes it from whoever had it
    void Remove(EntityId player);                               // who isn't the current one
    bool IsInReach(EntityId player) const; // he is the current one, or a sign-in leads to him

    static std::string FileNameOf(EntityId player); // of the saved game

private:
    struct Index {
        EntityId current;
        OrderedMap<Owned<AuthenticationKey>, EntityId> players = Empty;
        static void Describe(Record<Index>& record);
    };
    static std::optional<Index> Read(const std::string& saved);
    bool HasSave(EntityId player) const;
    EntityId FindLatestPlayer() const; // none if there is none
    void Save();

    Files& _files;
    Index _index;
};

} // namespace vettle
