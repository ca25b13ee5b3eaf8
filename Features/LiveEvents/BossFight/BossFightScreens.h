// The selection of robots before a boss fight, and the HUD during it.
#pragma once

#include "Features/Battle/SagaBattleHudWindow.h"
#include "Features/Battle/SelectionRobotWindowBase.h"
#include "Features/LiveEvents/BossFight/BossFightArena.h"

namespace vettle {

// Each fight starts with the player's first squad, whichever robots fought last.
class BossFightSelectionRobotWindow : public SelectionRobotWindowBase {
public:
    void AutoSetUpUnits() override;

private:
    void OnStateOpening() override;
    Task<> ConfirmSelectionAsync() override;
    bool IsSkipBattlePossible() const override;
    Task<> SkipBattleAsync() override;
    bool IsWaveBarRequired() const override { return false; }
    std::string GetEnemyPowerSuffix() const override { return "-∞"; }
    std::string FindStartObstacle() const override;
    void OnBackButtonClicked() override;
    void OnHomeButton() override;
    void AskToGiveUp(const char* question, std::function<void()> onLeave);
    Task<> ShowSkipDamageAsync(); // shows the damage that a skip with the selected robots would deal

    Latest _showingSkipDamage;
    Part<BossFightArenaEffectView> _arenaEffect{this, "arenaEffect"};
};

class BossFightBattleHudWindow : public SagaBattleHudWindow {
private:
    void OnStateOpening() override;
    LeaveBattlePayload CreateLeaveBattlePayload() const override;
    std::string FormatWaveText(int wave, int maxWave) const override;

    Part<BossFightArenaEffectView> _arenaEffect{this, "arenaEffect"};
};

} // namespace vettle
