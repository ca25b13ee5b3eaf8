#include "Features/Tutorial/TutorialPanel.h"

#include "Platform/Engine/Scene/Collider.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/UI/Screen.h"

namespace vettle {

Box Expanded(const Box& box, float by) { return {box.min - Vector2{by, by}, box.max + Vector2{by, by}}; }

Node& TutorialCanvas() {
    Stage& stage = Stage::Current();
    for (Node* const child : stage.Root().Children())
        if (child->name == "Tutorial" && child->Exists()) return *child;
    Node& canvas = Build(stage.Root(), "Tutorial");
    canvas.Attach<Canvas>().layer = SortingLayer::Tutorial;
    return canvas;
}

bool IsAnyPanelHiding() {
    return std::ranges::any_of(TutorialPanels<TutorialPanel>(),
                               [](const TutorialPanel* panel) { return panel->Exists() && panel->IsHiding(); });
}

Box BoundsOnTutorialCanvas(const Node& target) {
    const Screen& screen = Screen::Current();
    // A target in the world is as large as its collider.
    const Collider* const collider = Canvas::Nearest(target) ? nullptr : target.FindBelow<Collider>();
    return Around(screen.ToPixels(TutorialCanvas()).Inverse() * screen.ToPixels(collider ? collider->Owner() : target),
                  collider ? collider->Bounds() : target.Rectangle());
}

TutorialPanel::TutorialPanel() {
    _placesParts = true;
    Stretch();
    group.alpha = 0;
    group.blocksTouches = false;
}

void TutorialPanel::SetOrder(int sortingOrder) {
    SetSorting(*this, SortingLayer::Tutorial, kPanelOrder + sortingOrder);
}

void TutorialPanel::Fade(float alpha, Duration length, std::function<void()> onEnded) {
    _fade.Start(FadeTo(*this, alpha, length), {.clock = Clock::Real, .onCompleted = std::move(onEnded)});
}

void TutorialPanel::Hide(Duration length, float fadeOut) {
    _isHiding = true;
    group.blocksTouches = false;
    Fade(fadeOut, length, [this] { Destroy(); });
}

} // namespace vettle
