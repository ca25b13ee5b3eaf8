#include "Features/Start/PanelView.h"

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/Scene/NodeMotions.h"

namespace vettle {

constexpr Duration kArrival = std::chrono::milliseconds(250);
constexpr Duration kLeave = std::chrono::milliseconds(150);

Task<> SwingInAsync(ByWaiter, Handle<Node> view, Handle<Node> panel) {
    view->group.alpha = 0;
    panel->scale = Vector3(0.85f, 0.85f, 1);
    Play(FadeTo(*view, 1, kLeave), {.clock = Clock::Real});
    co_await Play(ScaleTo(*panel, 1, kArrival).With(Ease::OutBack), {.clock = Clock::Real}).Ended();
}

Task<> SwingOutAsync(ByWaiter, Handle<Node> view, Handle<Node> panel) {
    Play(ScaleTo(*panel, 0.9f, kLeave), {.clock = Clock::Real});
    co_await Play(FadeTo(*view, 0, kLeave), {.clock = Clock::Real}).Ended();
}

} // namespace vettle
