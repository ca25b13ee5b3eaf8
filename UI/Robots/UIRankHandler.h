#pragma once

#include "Platform/Engine/UI/Image.h"
#include "Services/StaticData/StaticData.h"

namespace vettle {

// Five ranks form a tier, which has its own kind of star. Ranks count from 0, which lights one star.
struct RankStars {
    static constexpr int perTier = 5;

    explicit RankStars(int rank) : tier(rank / perTier), last(rank % perTier) {}

    int tier;
    int last; // the index of the last lit star
};

// Shows a module's rank as a row of stars.
class UIRankHandler : public View {
public:
    void Initialize(int rank);
    Image& GetLastActiveStar() const { return _stars[std::min(_lastActive, _stars.Count() - 1)]; }
    const PartList<Image>& Stars() const { return _stars; }

private:
    int _lastActive = 0;
    PartList<Image> _stars{this, "stars", RankStars::perTier};
};

SpriteId GetRankStarSprite(int tier); // tiers beyond the last one use its sprite

} // namespace vettle
