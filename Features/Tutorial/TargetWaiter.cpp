#include "Features/Tutorial/TargetWaiter.h"

#include "Features/Tutorial/TextPanel.h"
#include "Platform/Engine/UI/Screen.h"
#include "UI/Windows/Foreground.h"
#include "UI/Windows/Patience.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {
namespace {

constexpr int kSettledFrames = 3;
constexpr Duration kMaxSettle = Seconds(2);
constexpr float kStillDistance = 1;       // squared pixels per frame
constexpr float kStillScale = 0.0001f;    // squared
constexpr float kMinVisibleScale = 1e-6f; // squared; nodes in the world have small scales
constexpr float kVisibleAlpha = 0.99f;
constexpr float kClickableAlpha = 0.5f;

struct ScreenPlacement { // on the screen, in one frame
    Vector2 position;
    Vector2 scale;

    explicit ScreenPlacement(const Node& node) : position(GetScreenPosition(node)) {
        const Transform place = node.ToWorld();
        scale = {place.right.Length(), place.up.Length()};
    }
};

float LengthSquared(Vector2 way) { return way.x * way.x + way.y * way.y; }

bool IsSettled(const Node& node, const ScreenPlacement& last, const ScreenPlacement& now) {
    return LengthSquared(now.position - last.position) < kStillDistance &&
           LengthSquared(now.scale - last.scale) < kStillScale && now.scale.x * now.scale.y > kMinVisibleScale &&
           (GetEffectiveAlpha(node) >= kVisibleAlpha || IsInTextPanel(node)) && IsWindowOpened(node);
}

} // namespace

// `FindNodes` also finds "levelPoints/0/stars/1" for "levelPoints/1". Only a direct child of the list is its row.
static bool IsRowOfAnotherList(const Node& node, std::string_view path) {
    const std::size_t end = path.rfind('/');
    if (end == path.npos || path.find_first_not_of("0123456789", end + 1) != path.npos) return false;
    const std::string_view list = path.substr(0, end);
    return node.Parent()->name != list.substr(list.rfind('/') + 1);
}

Node* FindTarget(std::string_view name) {
    const auto depth = [](const Node* node) {
        int above = 0;
        while ((node = node->Parent())) ++above;
        return above;
    };
    std::vector<Node*> found = Stage::Current().Root().FindNodes(name);
    std::erase_if(found, [&](const Node* node) {
        return !node->IsActive() || !node->Exists() || IsRowOfAnotherList(*node, name);
    });
    const auto highest = std::ranges::min_element(found, {}, depth);
    return highest == found.end() ? nullptr : *highest;
}

Task<Handle<Node>> WaitForTargetAsync(ByWaiter, std::string name) {
    Handle<Node> found;
    co_await Until([&] { return static_cast<bool>(found = FindTarget(name)); });
    co_return found;
}

static bool IsInReach(const std::string& name) {
    const Node* const target = FindTarget(name);
    const Foreground now = Foreground::Now();
    return IsTargetVisible(target) && IsWindowOpened(*target) && !now.Covers(*target) && !now.isLoaderActive;
}

Task<Handle<Node>> WaitForTargetOrGiveUpAsync(ByWaiter, std::string name, float maxSeconds,
                                              std::vector<std::string> next) {
    constexpr Duration kWindowOpeningTime = Seconds(0.5); // the longest time that a window needs to open
    Patience patience(Seconds(maxSeconds));
    Duration lastTimeNextWasHidden = RealNow();
    Handle<Node> found;
    co_await Until([&] {
        if (std::ranges::none_of(next, IsInReach)) lastTimeNextWasHidden = RealNow();
        return (found = FindTarget(name)) || patience.IsOver() ||
               RealNow() - lastTimeNextWasHidden > kWindowOpeningTime;
    });
    co_return found;
}

Task<Handle<Node>> WaitUntilSettledAsync(ByWaiter, Handle<Node> target) {
    const Duration start = RealNow();
    ScreenPlacement last(*target);
    for (int settled = 0; settled < kSettledFrames && RealNow() - start <= kMaxSettle;) {
        co_await NextFrame();
        if (!target || !target->IsActive()) co_return Handle<Node>();
        const ScreenPlacement now(*target);
        settled = IsSettled(*target, last, now) ? settled + 1 : 0;
        last = now;
    }
    co_return target;
}

bool IsTargetVisible(const Node* target) { return target && GetEffectiveAlpha(*target) >= kClickableAlpha; }

float GetEffectiveAlpha(const Node& node) {
    float alpha = 1;
    for (const Node* above = &node; above; above = above->Parent()) {
        if (!above->group.enabled) continue;
        alpha *= above->group.alpha;
        if (above->group.ignoresParents) break;
    }
    return alpha;
}

Vector2 GetScreenPosition(const Node& node) { return Screen::Current().ToScreen(node, {}); }

bool IsWindowOpened(const Node& node) {
    const WindowBase* const window = node.FindAbove<WindowBase>();
    return !window || window->GetState() == UIStateType::UIStateOpened;
}

bool IsCovered(const Node& node) { return Foreground::Now().Covers(node); }

bool IsInTextPanel(const Node& node) { return node.FindAbove<TutorialTextPanelUI>() != nullptr; }

} // namespace vettle
