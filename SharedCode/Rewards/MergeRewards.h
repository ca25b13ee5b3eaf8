#pragma once

#include "Platform/Values/Wrapping.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

// The first reward with both amounts, if the second is of the same kind and has the same keys:
//     return Merge(*this, other, &SparePartBoxReward::amount, &SparePartBoxReward::boxId);
template <class Reward, class Owner, class... Keys>
Poly<PlayerReward> Merge(const Reward& first, const PlayerReward& second, int Owner::* amount, Keys Reward::*... keys) {
    const auto* other = dynamic_cast<const Reward*>(&second);
    if (!other || !((first.*keys == other->*keys) && ...)) return {};
    Reward merged = first;
    merged.*amount = WrappingAdd(first.*amount, other->*amount);
    return merged;
}

} // namespace vettle
