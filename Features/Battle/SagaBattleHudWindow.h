#pragma once

#include "Features/Battle/BattleHudWidgets.h"
#include "Features/Battle/BattlePopups.h"
#include "Features/Battle/UIAbilityComponent.h"
#include "Features/Battle/UITurnsSequenceComponent.h"
#include "Gameplay/BattleViews/UnitInformationBar.h"
#include "Services/Events/EventType.h"
#include "UI/Items/UISpeedUpTimeComponent.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

// The HUD of a running battle in any mode. It shows the battle's events and reports the ability that the player
// selects. The battle itself has all the rules.
class SagaBattleHudWindow : public WindowBase {
public:
    SagaBattleHudWindow() : WindowBase(Absent) {}

protected:
    // Modes override these two.
    virtual LeaveBattlePayload CreateLeaveBattlePayload() const { return {.battle = _battle}; }
    virtual std::string FormatWaveText(int wave, int maxWave) const { return WaveText(wave, maxWave); }
    const std::shared_ptr<Battle>& GetBattle() const { return _battle; }
    void OnStateOpening() override;

private:
    void OnStateClosing() override { _turnsSequenceComponent->Hide(); }
    void ListenToBattle();

    void OnInitializeHUD(const EventType::OnInitializeHUD& event);
    void OnChangeTurn(const EventType::OnChangeTurn& event);
    void OnBattleEffectUpdate(const EventType::OnBattleEffectUpdate& event);
    void OnStartAttack(const EventType::OnStartAttack& event);
    void OnEndAttack(const EventType::OnEndAttack&) { _battleEffect->Hide(); }
    void OnSkillUpdate(const EventType::OnSkillUpdate& event);
    void OnUnitsUpdated(const EventType::OnUnitsUpdated& event);
    void OnNextWave(const EventType::OnNextWave& event);
    void OnClickedUnitEffectsBar(const EventType::OnClickedUnitEffectsBar& event);
    void OnRetreat(const EventType::OnRetreat& event);
    void EndBattle();

    void SetupTurnSequence();
    void RefreshBossInformationBar();
    void ReserveHeaders() const;
    void UpdatePauseButton();
    void OnPauseButtonClick() const;
    void ShowUnitsInfoWindow();
    void OnGameConfigWasChanged() const;

    Part<UIBattleEffect> _battleEffect{this, "battleEffect"};
    Part<View> _topHolder{this, "topHolder"};
    Part<Button> _pauseButton{this, "pauseButton", Required, "topHolder"};
    Part<UITurnsSequenceComponent> _turnsSequenceComponent{this, "turnsSequenceComponent", Required, "topHolder"};
    Part<UiWavesInfoComponent> _wavesInfo{this, "wavesInfo", Required, "turnsSequenceComponent"};
    Part<Button> _turnsSequenceButton{this, "turnsSequenceButton", Required, "turnsSequenceComponent"};
    Part<UnitInformationBar> _bossInformationBar{this, "bossInformationBar", Required, "topHolder"};
    Part<View> _switches{this, "switches"};
    Part<UISpeedUpTimeComponent> _speedUpTimeComponent{this, "speedUpTimeComponent", Required, "switches"};
    Part<UiAutoBattleSwitchComponent> _autobattleUiComponent{this, "autobattleUiComponent", Required, "switches"};
    Part<View> _bottomHolder{this, "bottomHolder"};
    Part<UIAbilityComponent> _ability{this, "ability", Required, "bottomHolder"};
    Part<UITransition> _transition{this, "transition"};

    std::shared_ptr<Battle> _battle;         // null until `OnInitializeHUD`
    Scope _battleSubscriptions;              // subscriptions to the battle's events
    bool _sequenceInitialized = false;       // true once the current wave has its turn order
    std::shared_ptr<const void> _noticeHold; // holds notices back until the result is shown
    LatestTween _topFade, _switchesFade, _bottomFade;
};

} // namespace vettle
