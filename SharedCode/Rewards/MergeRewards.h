#pragma once

#include "Platform/Values/Wrapping.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

// Returns the first reward with the sum of both amounts. Returns null if the second one has another type or other keys.
//     return Merge(*this, other, &SparePartBoxReward::amount, &SparePartBoxReward::boxId);
template <class Reward, class Owner, class... Keys>
Poly<PlayerReward> Merge(const Reward& first, const PlayerReward& second, int Owner::* amount, Keys Reward::*... keys) {
    const auto* other = dynamic_cast<const Reward*>(&second);
    if (!other || !((first.*keys == other->*keys) && ...)) return {};
    Reward merged = first;
    merged.*amount = WrappingAdd(first.*amount, other->*amount);
    return merged;
}

// Merges the items in two containers. Their alternative rewards must merge too, or both must be null. Otherwise returns
// null.
template <class Container, class Item>
Poly<PlayerReward> MergeContainers(const Container& first, const PlayerReward& second, Owned<Item> Container::* item,
                                   Poly<PlayerReward> Container::* alternative = nullptr) {
    const auto* other = dynamic_cast<const Container*>(&second);
    const Poly<PlayerReward> items = other ? (first.*item)->MergedWith(*(other->*item)) : nullptr;
    if (!items) return {};
    Container merged = first;
    merged.*item = *items.As<Item>();
    if (!alternative || (!(first.*alternative) && !(other->*alternative))) return merged;
    if (!(first.*alternative) || !(other->*alternative)) return {};
    merged.*alternative = (first.*alternative)->MergedWith(*(other->*alternative));
    return merged.*alternative ? Poly<PlayerReward>(merged) : nullptr;
}

} // namespace vettle
