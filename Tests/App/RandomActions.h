// Creates random actions that a player could send: of any kind, with ids that exist in the player's data or in the
// tables.
#pragma once

#include "Platform/Model/Action.h"
#include "Platform/Records/TypeOf.h"
#include "Platform/Values/PcgRandom.h"

namespace vettle {

struct PlayerModel;

class RandomActions {
public:
    explicit RandomActions(std::uint64_t seed) : _random(seed) {}

    void Learn(const PlayerModel& player); // Collects all existing ids, and forgets the earlier ones.
    Poly<PlayerActionRoot> Next();

private:
    void LearnValue(const ValueType& type, const void* value);
    void LearnMembers(const RecordTable& table, const void* record);
    void Fill(const ValueType& type, void* value);
    void FillMembers(const RecordTable& table, void* record);
    std::string ChooseText(const ValueType& type);

    PcgRandom _random;
    std::map<const ValueType*, std::vector<std::string>> _known;
};

} // namespace vettle
