#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Hash.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

struct RankRarityId {
    Rarity rarity{};
    int rank = 0;

    bool operator==(const RankRarityId&) const = default;
    std::size_t Hash() const { return HashOf(rarity, rank); }
    friend std::string ToText(const RankRarityId& id); // such as "Epic/2"
    static void Describe(Record<RankRarityId>& record);
};

} // namespace vettle
