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

// One boss after another, each stronger, until the squad has fallen. What counts is the damage.
class BossFightBattle : public Battle {
public:
    using Battle::Battle;

    void Initialize() override;
    GameMode GetGameMode() const override { return GameMode::BossFight; }
    BattleOccasion GetOccasion() const override;
    BattleMusic GetMusic() const override { return {GameSound::BossFightMenuMusics}; } // he only waits there
    void RefreshBossPreviewState() { RefreshCurrentBoss(); } // when it stands there before the fight
    void ShowNpcPreview() const;                             // the boss, behind the window that is on top now
    void HideNpcPreview() const { Tell<&BattlePresentation::OnBossPreview>(nullptr); }
    void CleanupSession() override;

    int CurrentWave() const { return _currentWave; }
    std::int64_t GetCurrentWaveDamage() const; // dealt to the boss that still stands

protected:
    void OnBattleRunStarted() override;
    void PrepareBattleTurn() override;
    BattleRewards FinishStartedActiveBattle(BattleEndResult result) override;
    void HandleBattleFinished(BattleEndResult result) override;
    int CountWavesWon(bool isVictory) const override;
    virtual const BossFightEventModel* GetEvent() const; // null if none runs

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
    std::list<LevelCharacteristics> _characteristics; // of the bosses, which refer to them
    Subscription _bossHp, _destroyed, _unitsUpdated;
};

} // namespace vettle
