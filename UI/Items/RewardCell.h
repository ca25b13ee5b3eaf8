#pragma once

#include "Platform/Engine/UI/Label.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

// A dark picture on the colour of its rarity.
class ItemTile : public View {
public:
    Watched<std::string> sprite;
    Watched<Rarity> rarity;

    void Draw(Brush& brush) override;
};

// A reward and how much of it.
class RewardCell : public View {
public:
    void Show(const PlayerReward& reward);

private:
    Part<ItemTile> _picture{this, "picture"};
    Part<Label> _amount{this, "amount"};
};

// What the player is shown in place of rewards that stand for others.
List<Poly<PlayerReward>> GetResolvedRewardsToView(const List<Poly<PlayerRewardRoot>>& rewards, PlayerModel& player);

} // namespace vettle
