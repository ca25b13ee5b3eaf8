#pragma once

#include "Gameplay/Battles/Battle.h"
#include "Platform/Values/ModelGuid.h"

namespace vettle {

struct BossFightEventContent;
struct BossFightEventModel;
struct EffectConfig;
namespace EventType {
struct OnUnitsUpdated;
}

// A fight against one boss after another, each stronger, until the squad is defeated. The result is the total damage.
class BossFightBattle : public Battle {
public:
    using Battle::Battle;

    void Initialize() override;
    GameMode GetGameMode() const override { return GameMode::BossFight; }
    BattleOccasion GetOccasion() const override;
    // for the menu in which the battle is created
    BattleMusic GetMusic() const override { return {GameSound::BossFightMenuMusics}; }
    void RefreshBossPreviewState() { RefreshCurrentBoss(); } // call it when the boss appears before the fight
    void ShowNpcPreview() const;                             // shows the boss behind the top window
    void HideNpcPreview() const { Notify<&BattlePresentation::OnBossPreview>(nullptr); }
    void CleanupSession() override;

    int CurrentWave() const { return _currentWave; }
    std::int64_t GetCurrentWaveDamage() const; // damage to the current boss

protected:
    void OnBattleRunStarted() override;
    void PrepareBattleTurn() override;
    BattleRewards FinishStartedActiveBattle(BattleEndResult result) override;
    void HandleBattleFinished(BattleEndResult result) override;
    int CountWavesWon(bool isVictory) const override;
    virtual const BossFightEventModel* GetEvent() const; // null if no event is active

private:
    const EffectConfig* GetArenaEffect() const;

    void OnUnitsUpdated(const EventType::OnUnitsUpdated& update);
    void RefreshCurrentBoss();
    void ClearCurrentBoss();
    void ApplyCurrentBossCharacteristics(const BossFightEventContent& event);
    void OnCurrentBossHpChanged(float change);
    void OnUnitDestroyed(const UnitPtr& unit);
    void RefreshArenaPassiveEffects();
    void ClearArenaPassiveEffects();
    bool EnsureActiveBattle(ModelGuid eventId) const;

    UnitPtr _currentBoss;
    float _currentWaveDamage = 0;
    float _currentBossTrackedHp = 0;
    int _currentWave = 1;
    std::list<LevelCharacteristics> _characteristics; // the bosses keep references to these
    Subscription _bossHp, _destroyed, _unitsUpdated;
};

} // namespace vettle
