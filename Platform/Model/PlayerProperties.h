// What can be asked about a player, and the groups of players that follow from it.
#pragma once

#include "Platform/Model/Ids.h"
#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/Fix64.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"

namespace vettle {

class PlayerModelBase;

// Property values of all types as numbers in the same order, so that one kind of range serves them all.
inline std::int64_t ToOrdinal(int value) { return value; }
inline std::int64_t ToOrdinal(Fix64 value) { return value.raw; }
inline std::int64_t ToOrdinal(EpochTime value) { return value.milliseconds; }

struct PlayerPropertyIdRoot : Polymorphic {
    virtual std::string DisplayName() const = 0; // for operators
    virtual std::int64_t OrdinalFor(const PlayerModelBase& player) const = 0;
    virtual std::int64_t ParseOrdinal(std::string_view text) const = 0; // of a range's bound in the configuration
};

template <class Value> struct TypedPlayerPropertyId : PlayerPropertyIdRoot {
    virtual Value GetTypedValueForPlayer(const PlayerModelBase& player) const = 0;

    std::int64_t OrdinalFor(const PlayerModelBase& player) const final {
        return ToOrdinal(GetTypedValueForPlayer(player));
    }
    std::int64_t ParseOrdinal(std::string_view text) const final;
};

struct PlayerCondition : Polymorphic {
    virtual bool IsMetBy(const PlayerModelBase& player) const = 0;
};

struct PlayerPropertyRange : PlayerCondition {
    Poly<PlayerPropertyIdRoot> property;
    std::optional<std::int64_t> min, max; // both included

    bool IsMetBy(const PlayerModelBase& player) const override;
    static void Describe(Record<PlayerPropertyRange>& record);
};

struct PlayerSegmentInfoBase : Polymorphic {
    using RowBase = PlayerSegmentInfoBase; // references ask for it

    PlayerSegmentId segmentId;
    Text displayName;
    Text description;

    virtual bool Includes(const PlayerModelBase& player) const = 0;
    static void Describe(Record<PlayerSegmentInfoBase>& record);
};

struct DefaultPlayerSegmentInfo : PlayerSegmentInfoBase {
    List<Poly<PlayerCondition>> conditions; // all of them

    bool Includes(const PlayerModelBase& player) const override;
    static void Describe(Record<DefaultPlayerSegmentInfo>& record);
};

// Whether a player is in any of the segments; everybody is when there are none.
bool IsInAny(const List<ConfigRef<PlayerSegmentInfoBase>>& segments, const PlayerModelBase& player);
bool AreAllMetBy(const List<Poly<PlayerCondition>>& conditions, const PlayerModelBase& player);

} // namespace vettle
