#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Text.h"

namespace vettle {

// Where a gain or a price belongs in the analytics; it never changes what is granted. Made after the change it names.
struct RewardSource {
    enum class Kind { Game, Mail, Silent }; // mail counts as a gift; a silent source fills no field and logs a warning

    Text source;
    Text location{};
    Text extraInfo{};
    std::optional<int> extraValue{};
    Kind kind = Kind::Game; // actions carry the other members only

    static void Describe(Record<RewardSource>& record);
};

inline const RewardSource EmptyRewardSource{.source = {}, .kind = RewardSource::Kind::Silent};

} // namespace vettle
