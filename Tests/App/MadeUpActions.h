// Makes up actions that a player could send: any kind, about things that the player or the tables know.
#pragma once

#include "Platform/Model/Action.h"
#include "Platform/Records/TypeOf.h"
#include "Platform/Values/PcgRandom.h"

namespace vettle {

struct PlayerModel;

class MadeUpActions {
public:
    explicit MadeUpActions(std::uint64_t seed) : _random(seed) {}

    void Learn(const PlayerModel& player); // the names of all that there is, and replaces what it knew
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
