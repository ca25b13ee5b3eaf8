#include "UI/PopUps/WelcomePopup.h"

#include "Services/GameServices.h"
#include "Services/Robots/RobotService.h"
#include "Services/Sound/AudioService.h"

namespace vettle {

void WelcomePopup::DoInitialize() {
    _title->text = payload.title;
    _signText->text = payload.sign;
    _sign->SetActive(!payload.sign.empty());
    _goButton->text = payload.buttonText;
    _landmark->SetActive(!payload.landmark.empty());
    if (!payload.landmark.empty()) _landmark->Show(payload.landmark);
    _timer->ShowUntil(payload.endingSoonStart, payload.end);
    ShowRobots();
    CloseOn(*_closeButton);
    _goButton->OnClick([this] {
        Services().audio.PlaySound(GameSound::ClickTab);
        CloseWithResultAsync(true);
    });
}

void WelcomePopup::ShowRobots() {
    RobotContainers robots = Services().robots.GetRobotContainers();
    if (payload.host) {
        constexpr float kLarger = 1.55f; // for a robot that is the host of its own event
        robots.insert(robots.begin(), payload.host);
        _host->isEnemy = payload.host->IsEnemy();
        _host->scale = Vector3(kLarger, kLarger, 1);
    }
    if (payload.isHostBeside) _host->anchoredPosition = *_host->anchoredPosition + Vector3(400, 0, 0);
    const auto show = [&](RobotPortrait& portrait, std::size_t index, RobotPose pose) {
        portrait.SetActive(index < robots.size());
        if (index >= robots.size()) return;
        portrait.UpdateSkins(*robots[index]);
        portrait.SetPose(pose, 0.5f);
    };
    show(*_host, 0, payload.host ? RobotPose::Raise : RobotPose::Cheer);
    for (int i = 0; i < _guests.Count(); ++i) show(_guests[i], i + 1, RobotPose::Raise);
}

} // namespace vettle
