#include "Features/Battle/BattleHudWidgets.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/Events/EventService.h"
#include "Services/GameServices.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/Robots/RobotContainer.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Config/GameConfig.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/ShowEither.h"

namespace vettle {

void UiAutoBattleSwitchComponent::OnCreated() {
    _switchButton->OnClick([this] {
        Services().audio.PlaySound(GameSound::ClickTab);
        SetState(!_currentState);
    });
}

void UiAutoBattleSwitchComponent::SetState(bool isOn) {
    _currentState = isOn;
    ShowEither(*_activeState, *_inActiveState, isOn);
    Services().events.Raise(EventType::OnAutobattleUpdate{.isOn = isOn});
}

void UiAutoBattleSwitchComponent::OnUpdate() {
    constexpr float kDegreesEachSecond = 120;
    if (_currentState)
        _activeState->rotation = std::remainder(
            _activeState->rotation - kDegreesEachSecond * Loop::Current().clocks.Delta(Clock::Real), 360.0f);
}

void UIBattleEffect::OnCreated() {
    for (Darkness* edge : {&*_vignetteImage, &*_playerHitImage, &*_enemyHitImage}) {
        edge->catchesTouches = false;
        edge->group.alpha = 0;
    }
}

void UIBattleEffect::Show(const RobotContainer& attacker, bool isPlayerHit) {
    FadeIn(*_vignetteImage);
    const float from = _closed;
    _edgeMotion.Start(
        ChangeFrom(from, 1.0f, Seconds(_showDuration), [this](float share) { ShowEdges(share); }).Of(TargetOf(*this)));
    const auto& ability = attacker.currentAbilityContainer;
    if (ability && ability->IsPiercing()) FadeIn(isPlayerHit ? *_playerHitImage : *_enemyHitImage);
}

void UIBattleEffect::FadeIn(Darkness& edge) {
    KillTweensOf(&edge);
    Play(FadeTo(edge, 1, Seconds(_showDuration)));
}

void UIBattleEffect::Hide() {
    for (Darkness* edge : {&*_vignetteImage, &*_playerHitImage, &*_enemyHitImage}) {
        KillTweensOf(edge);
        Play(FadeTo(*edge, 0, Seconds(_hideDuration)));
    }
    _edgeMotion.Start(ChangeFrom(_closed, 0.0f, Seconds(_hideDuration), [this](float share) {
                          ShowEdges(share);
                      }).Of(TargetOf(*this)));
}

void UIBattleEffect::ShowEdges(float share) {
    _closed = share;
    const Vector2 inset = Vector2{1, 1} * (_depth * share);
    for (Darkness* edge : {&*_vignetteImage, &*_playerHitImage, &*_enemyHitImage})
        edge->clear = Box{edge->Rectangle().min + inset, edge->Rectangle().max - inset};
}

std::string WaveText(int wave, int maxWaves) { return Translate("feature_battle_screen_wave", wave, maxWaves); }

void UiWavesInfoComponent::SetWaveInfo(int wave, int maxWaves) { _waveText->text = WaveText(wave, maxWaves); }

void UITransition::OnCreated() {
    group.blocksTouches = false;
    group.alpha = 0;
}

// A dark band opens, the text slides through it, and the band closes again.
void UITransition::Show(const std::string& text, bool isFirstWave) {
    SetActive(true);
    if (isFirstWave) return;
    _waveNameText->text = text;
    group.blocksTouches = true;
    group.alpha = 1;
    _band->scale = Vector3(1, 0, 1);
    _waveNameText->anchoredPosition = Vector3(-1800, 0);
    constexpr Duration kIn = Seconds(0.3), kStays = Seconds(GameConfig::WaveChangeTransitionDuration - 0.6f);
    const auto slide = [&](float to) {
        return MoveAxis(*_waveNameText, _waveNameText->anchoredPosition, &Vector3::x, to, kIn);
    };
    const auto open = [&](float to) { return MoveAxis(*_band, _band->scale, &Vector3::y, to, kIn); };
    Sequence motion;
    motion.Append(open(1)).Join(slide(0).With(Ease::OutBack)).Pause(kStays);
    motion.Append(slide(1800).With(Ease::InQuad)).Join(open(0)).Call([this] { OnDisappeared(); });
    _motion.Start(motion);
}

void UITransition::OnDisappeared() {
    group.alpha = 0;
    group.blocksTouches = false;
    Services().tutorial.TriggerEvent(TutorialEvent::WaveTransitionCompleted);
}

} // namespace vettle
