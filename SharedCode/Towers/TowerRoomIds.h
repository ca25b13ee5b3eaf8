// The rooms of each tower are numbered from 1. Each tower has its own type for these numbers.
#pragma once

#include "Platform/Records/RecordFwd.h"

namespace vettle {

enum class TowerRoomKind { General = 1, Rock, Paper, Scissor };

template <TowerRoomKind kind> struct TowerRoomId {
    int value = 0;

    bool operator==(const TowerRoomId&) const = default;
    std::size_t Hash() const { return std::hash<int>()(value); }
    friend std::string ToText(TowerRoomId id) { return std::to_string(id.value); }
    static void Describe(Record<TowerRoomId>& record);
};
using GeneralRoomId = TowerRoomId<TowerRoomKind::General>;
using RockRoomId = TowerRoomId<TowerRoomKind::Rock>;
using PaperRoomId = TowerRoomId<TowerRoomKind::Paper>;
using ScissorRoomId = TowerRoomId<TowerRoomKind::Scissor>;

template <TowerRoomKind kind> struct TowerRoomConfigOf; // in TowerConfigs.h
using GeneralTowerRoomConfig = TowerRoomConfigOf<TowerRoomKind::General>;
using RockTowerRoomConfig = TowerRoomConfigOf<TowerRoomKind::Rock>;
using PaperTowerRoomConfig = TowerRoomConfigOf<TowerRoomKind::Paper>;
using ScissorTowerRoomConfig = TowerRoomConfigOf<TowerRoomKind::Scissor>;

} // namespace vettle
