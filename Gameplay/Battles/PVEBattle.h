#pragma once

#include "Gameplay/Battles/Battle.h"
#include "SharedCode/Battles/CampaignBattle.h"

namespace vettle {

// A fight for the level of the campaign on which the map stands.
class PVEBattle : public Battle {
public:
    using Battle::Battle;

    // What the level brings. Whoever lets the player choose his robots tells it before the fight.
    void SetBattlePlan(List<Poly<PlayerReward>> oneStar, List<Poly<PlayerReward>> twoStars,
                       List<Poly<PlayerReward>> threeStars, List<Poly<PlayerReward>> defeat, int opponentPower);
    bool TryStartBattle() const; // pays the price. The log tells why it may not begin
    // Decides it without a fight. None if that is not possible. `Skip` then ends the battle.
    std::optional<BattleResult> TrySkipBattle() const;

    BattleEndResult GetLeaveBattleResult() const override { return BattleEndResult::Defeat; }
    GameMode GetGameMode() const override { return GameMode::Saga; }
    BattleOccasion GetOccasion() const override;
    BattleMusic GetMusic() const override; // another one against somebody who announces himself

protected:
    BattleRewards FinishStartedActiveBattle(BattleEndResult result) override;

private:
    bool EnsureActiveBattle() const;

    CampaignLevelTerms _plan;
};

} // namespace vettle
