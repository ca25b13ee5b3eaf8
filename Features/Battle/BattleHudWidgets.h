// Parts of the battle HUD, except the turn order and the abilities.
#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Darkness.h"
#include "Platform/Engine/UI/Label.h"
#include "UI/Controls/SafeZoneComponent.h"

namespace vettle {

class RobotContainer;

// Switches automatic battle on and off. It is off when a battle begins.
class UiAutoBattleSwitchComponent : public View {
public:
    void SetVisible(bool isVisible) { _view->SetActive(isVisible); }
    void SetState(bool isOn); // also notifies the battle

private:
    void OnCreated() override;
    void OnUpdate() override;

    Part<View> _view{this, "view"};
    Part<Button> _switchButton{this, "switchButton", Required, "view"};
    Part<Image> _activeState{this, "activeState", Required, "switchButton"}; // rotates while automatic battle is on
    Part<Image> _inActiveState{this, "inActiveState", Required, "switchButton"};

    bool _currentState = false;
};

// Darkens the screen's edges during an attack. A piercing attack lights them up.
class UIBattleEffect : public FullScreenView {
public:
    void Show(const RobotContainer& attacker, bool isPlayerHit);
    void Hide();

private:
    void OnCreated() override;
    void FadeIn(Darkness& edge);
    void ShowEdges(float share); // 0: out of view

    Part<Darkness> _vignetteImage{this, "vignetteImage"};
    Part<Darkness> _playerHitImage{this, "playerHitImage"};
    Part<Darkness> _enemyHitImage{this, "enemyHitImage"};
    Setting<float> _showDuration{this, "showDuration", 0.5f}; // in seconds
    Setting<float> _hideDuration{this, "hideDuration", 0.5f};
    Setting<float> _depth{this, "depth", 170}; // width of the dark edge

    float _closed = 0; // the share that `ShowEdges` has set last
    LatestTween _edgeMotion;
};

class UiWavesInfoComponent : public View {
public:
    void SetWaveInfo(int wave, int maxWaves); // from 1

private:
    Part<Label> _waveText{this, "waveText"};
};
std::string WaveText(int wave, int maxWaves);

// Announces a new wave.
class UITransition : public FullScreenView {
public:
    void Show(const std::string& text, bool isFirstWave); // the first wave is not announced

private:
    void OnCreated() override;
    void OnDisappeared();

    Part<Image> _band{this, "band"};
    Part<Label> _waveNameText{this, "waveNameText"};
    LatestTween _motion;
};

} // namespace vettle
