// A game of a few lines that stands on the platform as the real one does.
#pragma once

#include "Platform/Model/PlayerModelBase.h"
#include "Platform/Records/Record.h"

namespace vettle {

VETTLE_ENUM(Metal, None = -1, Iron = 0, Copper);

struct SmallReward : PlayerRewardRoot {
    int amount = 0;

    SmallReward() = default;
    explicit SmallReward(int amount) : amount(amount) {}
    void Grant(PlayerModelBase&, const RewardSource&) const override {}
    static void Describe(Record<SmallReward>& record) {
        record.Code(1);
        record.Member(1, "Amount", &SmallReward::amount);
    }
};

} // namespace vettle
