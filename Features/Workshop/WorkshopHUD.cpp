#include "Features/Workshop/WorkshopHUD.h"

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/UI/Engine.h"
#include "Services/Device/VibrationService.h"
#include "Services/GameServices.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Robots/SquadService.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "Services/Sound/AudioService.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Rewards/MailService.h"
#include "UI/Windows/UIService.h"

namespace vettle {

static void OpenFromHub(UIId window) {
    if (Services().tutorial.IsTutorialActive()) return; // it tells where to go
    Services().audio.PlaySound(GameSound::ClickTab);
    Services().vibration.PlayPreset(HapticPreset::SoftImpact);
    Services().ui.OpenWindow(window);
}

static void SwitchRobot(Button& button, RobotSwitchDirection direction) {
    Services().audio.PlaySound(GameSound::ClickDefault);
    Services().vibration.Vibrate();
    CompleteTweensOf(&button);
    Play(ScaleTo(button, 0.8f, Seconds(0.1)).Repeated(2, true));
    Services().robots.ChangeCurrentRobotIndex(direction);
}

void WorkshopHUD::OnStateOpening() {
    const std::pair<Button*, UIId> buttons[]{{&*_settingsButton, UIId::SettingsWindow},
                                             {&*_robotButton, UIId::RobotWindow},
                                             {&*_squadButton, UIId::SquadWindow},
                                             {&*_shopButton, UIId::ShopWindow},
                                             {&*_battleButton, UIId::HubWindow}};
    const UIService& ui = Services().ui;
    for (const auto& [button, window] : buttons) {
        button->SetActive(ui.HasWindow(window));
        button->OnClick([window] { OpenFromHub(window); });
    }

    _leftRobotButton->OnClick([this] { SwitchRobot(*_leftRobotButton, RobotSwitchDirection::Previous); });
    _rightRobotButton->OnClick([this] { SwitchRobot(*_rightRobotButton, RobotSwitchDirection::Next); });
    Listen<&WorkshopHUD::UpdateRobotSwitchButtonsState>(Services().robots.onRobotsInitialized);
    Listen(Services().squads.onSquadUpdated, [this](int) { UpdateRobotSwitchButtonsState(); });
    UpdateRobotSwitchButtonsState();

    Listen(Services().appState.onSessionStarted, [this] {
        if (Services().ui.IsTopWindow(*this)) ShowNews();
    });
}

void WorkshopHUD::UpdateRobotSwitchButtonsState() {
    const SquadService& squads = Services().squads;
    const bool areThere = squads.GetSquadRobotsCount(squads.GetActiveSquadIndex()) > 1;
    _leftRobotButton->SetActive(areThere);
    _rightRobotButton->SetActive(areThere);
}

void WorkshopHUD::ShowAnimation() {
    WindowBase::ShowAnimation();
    Services().audio.PlayMenuMusic();
}

void WorkshopHUD::OnStateClosing() {
    Services().audio.StopAmbience();
    Services().audio.RequestUnloadPossibleClips();
}

void WorkshopHUD::ShowNews() const {
    if (!Services().popups.HasActivePopup()) Services().mails.TryShowUnreadMails();
}

} // namespace vettle
