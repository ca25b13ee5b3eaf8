#include "Features/Workshop/RobotsTransitionsHandler.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/Events/EventService.h"
#include "Services/Events/EventType.h"
#include "Services/GameServices.h"
#include "SharedCode/Config/GameConfig.h"
#include "UI/Windows/UIService.h"

namespace vettle {

constexpr Duration kLength = Seconds(GameConfig::DurationAnim);

static bool IsRobotWindow(UIId window) {
    return window == UIId::RobotWindow || window == UIId::RosterWindow || window == UIId::SquadWindow;
}

void RobotsTransitionsHandler::OnCreated() {
    using Self = RobotsTransitionsHandler;
    Listen<&Self::OnWindowOpen>(Services().ui.onWindowOpen);
    Listen(Services().ui.onWindowClose, [this](UIId) { OnWindowClosed(); });
    _background->SetActive(false);
}

void RobotsTransitionsHandler::OnWindowOpen(UIId window) {
    if (!IsRobotWindow(window)) return;
    if (!_background->IsActiveSelf()) return LoadBackgroundAnimation();
    _fade.Start(FadeTo(*_background, 1, kLength)); // it may have begun to leave with the window before
}

void RobotsTransitionsHandler::OnWindowClosed() {
    const UIService& ui = Services().ui;
    const auto isOpen = [&](UIId id) {
        const WindowBase* const window = ui.GetOpenedWindow(id);
        return IsRobotWindow(id) && window && window->GetState() != UIStateType::UIStateClosing;
    };
    if (!_background->IsActiveSelf() || std::ranges::any_of(ui.OpenedWindowsIds(), isOpen)) return;
    _fade.Start(FadeTo(*_background, 0, kLength), {.onCompleted = [this] { _background->SetActive(false); }});
}

// The layers slide in; near layers move farther.
void RobotsTransitionsHandler::LoadBackgroundAnimation() {
    constexpr float kSlideDistance = 160;
    _background->SetActive(true);
    _background->group.alpha = 0;
    _fade.Start(FadeTo(*_background, 1, kLength));
    const auto slide = [this, last = 0.0f](float now) mutable {
        _background->Slide({now - std::exchange(last, now), 0});
    };
    _drift.Start(ChangeFrom(0.0f, kSlideDistance, kLength * 3, slide).Of(TargetOf(*_background)).With(Ease::OutCubic));
    Services().events.Raise(EventType::WorkshopBackgroundAnimationLoaded{});
}

} // namespace vettle
