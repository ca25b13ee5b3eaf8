#pragma once

#include "Gameplay/Battles/Battle.h"
#include "SharedCode/Battles/CampaignBattleActions.h"

namespace vettle {

// A battle for the current level of the campaign.
class PVEBattle : public Battle {
public:
    using Battle::Battle;

    // Sets the rewards and the opponent's power. Call it before the fight.
    void SetBattlePlan(List<Poly<PlayerReward>> oneStar, List<Poly<PlayerReward>> twoStars,
                       List<Poly<PlayerReward>> threeStars, List<Poly<PlayerReward>> defeat, int opponentPower);
    bool TryStartBattle() const; // pays the price; if false, the log says why
    // Decides the battle without a fight. Empty if that is not possible. Afterwards, `Skip` ends the battle.
    std::optional<BattleResult> TrySkipBattle() const;

    BattleEndResult GetLeaveBattleResult() const override { return BattleEndResult::Defeat; }
    GameMode GetGameMode() const override { return GameMode::Saga; }
    BattleOccasion GetOccasion() const override;
    BattleMusic GetMusic() const override; // differs if an enemy has its own music

protected:
    BattleRewards FinishStartedActiveBattle(BattleEndResult result) override;

private:
    bool EnsureActiveBattle() const;

    CampaignLevelTerms _plan;
};

} // namespace vettle
