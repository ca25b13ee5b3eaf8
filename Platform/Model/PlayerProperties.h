// Properties of players, and the segments of players that are defined by them.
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

// Convert property values to integers that have the same order, so that all property types can use the same kind of
// range.
inline std::int64_t ToOrdinal(int value) { return value; }
inline std::int64_t ToOrdinal(Fix64 value) { return value.raw; }
inline std::int64_t ToOrdinal(EpochTime value) { return value.milliseconds; }

struct PlayerPropertyIdRoot : Polymorphic {
    virtual std::string DisplayName() const = 0; // for operators
    virtual std::int64_t OrdinalFor(const PlayerModelBase& player) const = 0;
    // Reads the limit of a range in the configuration.
    virtual std::int64_t ParseOrdinal(std::string_view text) const = 0;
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
    std::optional<std::int64_t> min, max; // inclusive

    bool IsMetBy(const PlayerModelBase& player) const override;
    static void Describe(Record<PlayerPropertyRange>& record);
};

struct PlayerSegmentInfoBase : Polymorphic {
    using RowBase = PlayerSegmentInfoBase; // references use this base instead of the game's row type

    PlayerSegmentId segmentId;
    Text displayName;
    Text description;

    virtual bool Includes(const PlayerModelBase& player) const = 0;
    static void Describe(Record<PlayerSegmentInfoBase>& record);
};

struct DefaultPlayerSegmentInfo : PlayerSegmentInfoBase {
    List<Poly<PlayerCondition>> conditions; // the player must meet all of them

    bool Includes(const PlayerModelBase& player) const override;
    static void Describe(Record<DefaultPlayerSegmentInfo>& record);
};

// True if the player is in at least one of the segments, or if there are none.
bool IsInAny(const List<ConfigRef<PlayerSegmentInfoBase>>& segments, const PlayerModelBase& player);
bool AreAllMetBy(const List<Poly<PlayerCondition>>& conditions, const PlayerModelBase& player);

} // namespace vettle
