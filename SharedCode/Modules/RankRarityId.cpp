#include "SharedCode/Modules/RankRarityId.h"

#include "Platform/Records/Record.h"

namespace vettle {

std::string ToText(const RankRarityId& id) { return Format("{0}/{1}", id.rarity, id.rank); }

void RankRarityId::Describe(Record<RankRarityId>& record) {
    record.Member(1, "Rarity", &RankRarityId::rarity);
    record.Member(2, "Rank", &RankRarityId::rank);
}

} // namespace vettle
