#include "Features/Tutorial/Nodes/Taps.h"

#include "Features/Tutorial/HighlightPanel.h"
#include "Features/Tutorial/TargetWaiter.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Engine/UI/Engine.h"
#include "Services/GameServices.h"
#include "Services/Scene/MobileInput.h"

namespace vettle {

std::optional<std::vector<Node*>> ReadTap(TutorialNode& node) {
    const MobileInput& input = Services().input;
    if (!input.IsTouchDown() || IsLessonSuspended()) return std::nullopt;
    std::vector<Node*> hits = input.GetHits();
    if (IsOverlayCanvasHit(hits)) {
        ++node.awaited.consecutiveBlockedTaps;
        return std::nullopt;
    }
    node.awaited.consecutiveBlockedTaps = 0;
    return hits;
}

Task<> WaitForRelease(ByWaiter) {
    co_await Until([] { return !Services().engine.input.IsPointerHeld(); });
}

void ClickWithInputEnabled(const std::function<void()>& click) {
    GameServices& services = Services();
    services.input.UpdateInputState(true);
    click();
    if (services.tutorial.IsTutorialActive()) services.input.UpdateInputState(false);
}

bool MatchesName(const Node& node, std::string_view name) {
    if (name.find('/') == std::string_view::npos) return node.name == name;
    return &node == FindTarget(name);
}

Node* FindTappedCollider(const std::vector<Node*>& hits) {
    if (std::ranges::any_of(hits, [](const Node* hit) { return hit->Find<IDarkPanel>(); })) return nullptr;
    return Services().input.GetColliderHit();
}

} // namespace vettle
