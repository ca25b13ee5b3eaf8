// What stands around a fight, beside the bar of turns and the abilities.
#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Darkness.h"
#include "Platform/Engine/UI/Label.h"
#include "UI/Controls/SafeZoneComponent.h"

namespace vettle {

class RobotContainer;

// Whether the robots fight by themselves. Each battle begins with it switched off.
class UiAutoBattleSwitchComponent : public View {
public:
    void SetVisible(bool isVisible) { _view->SetActive(isVisible); }
    void SetState(bool isOn); // and tells the battle

private:
    void OnCreated() override;
    void OnUpdate() override;

    Part<View> _view{this, "view"};
    Part<Button> _switchButton{this, "switchButton", Required, "view"};
    Part<Image> _activeState{this, "activeState", Required, "switchButton"}; // turns while it is on
    Part<Image> _inActiveState{this, "inActiveState", Required, "switchButton"};

    bool _currentState = false;
};

// The screen's edges darken around an attack. One that nothing stops lights them up.
class UIBattleEffect : public WholeScreen {
public:
    void Show(const RobotContainer& attacker, bool isPlayerHit);
    void Hide();

private:
    void OnCreated() override;
    void FadeIn(Darkness& edge);
    void ShowOpening(float share); // 0: out of sight

    Part<Darkness> _vignetteImage{this, "vignetteImage"};
    Part<Darkness> _playerHitImage{this, "playerHitImage"};
    Part<Darkness> _enemyHitImage{this, "enemyHitImage"};
    Setting<float> _showDuration{this, "showDuration", 0.5f}; // seconds
    Setting<float> _hideDuration{this, "hideDuration", 0.5f};
    Setting<float> _depth{this, "depth", 170}; // of the dark edge

    float _closed = 0; // how far it has closed in
    LatestTween _opening;
};

class UiWavesInfoComponent : public View {
public:
    void SetWaveInfo(int wave, int maxWaves); // counted from 1

private:
    Part<Label> _waveText{this, "waveText"};
};
std::string WaveText(int wave, int maxWaves);

// Announces a new wave.
class UITransition : public View {
public:
    void Show(const std::string& text, bool isFirstWave); // which is not announced

private:
    void OnCreated() override;
    void OnDisappeared();

    Part<Image> _band{this, "band"};
    Part<Label> _waveNameText{this, "waveNameText"};
    LatestTween _motion;
};

} // namespace vettle
