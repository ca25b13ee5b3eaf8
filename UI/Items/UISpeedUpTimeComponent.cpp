#include "UI/Items/UISpeedUpTimeComponent.h"

#include "Services/GameServices.h"
#include "Services/Scene/TimeScaleService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerSettingActions.h"
#include "SharedCode/Player/PlayerSettings.h"
#include "UI/Items/ShowEither.h"

namespace vettle {

void UISpeedUpTimeComponent::OnCreated() {
    _speedButton->OnClick([this] { OnButtonSpeed(); });
}

void UISpeedUpTimeComponent::OnEnabled() {
    const float stored = Services().backend.Player().Gameplay().speedUp;
    SetSpeed(stored < _minSpeed || stored > _maxSpeed ? _minSpeed : stored);
}

void UISpeedUpTimeComponent::OnDisabled() { Services().timeScale.SetTimeScale(1); }

void UISpeedUpTimeComponent::SetSpeed(float speed) {
    _currentSpeed = speed;
    Services().timeScale.SetTimeScale(speed);
    ShowEither(*_activeState, *_inactiveState, std::abs(speed - _minSpeed) > 0.01f);
}

void UISpeedUpTimeComponent::OnButtonSpeed() {
    Services().audio.PlaySound(GameSound::ClickTab);
    const float faster = _currentSpeed + (_maxSpeed - _minSpeed);
    SetSpeed(faster > _maxSpeed ? _minSpeed : faster);
    (void)Services().backend.ExecuteAction(AssignGameplaySpeedAction(_currentSpeed)); // this action never fails
}

} // namespace vettle
