// Nodes that wait for a tap on a sector or level of the map.
#include "Features/Tutorial/Nodes/Taps.h"
#include "Features/Tutorial/TextPanel.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Services/GameServices.h"
#include "Services/Scene/CollisionObserver.h"
#include "Services/Scene/MobileInput.h"

namespace vettle {

// Blocks input while the panels fade out, so that a second tap opens nothing else.
static Task<> AcceptTapAsync(ByWaiter, std::vector<HideTextNode> texts) {
    Services().tutorial.MarkPlayerAction();
    Services().input.UpdateInputState(false);
    co_await HidePanelsAsync({}, std::move(texts));
}

struct GlobalMapPointClickNode {
    static constexpr bool leavesInputOff = true;
    Text clickObjectName;

    static void Describe(Record<GlobalMapPointClickNode>& record);
};
VETTLE_DESCRIBE(GlobalMapPointClickNode, clickObjectName);

// Returns the target of the nearest preceding highlight if it contains `place`, else null.
static Node* FindHighlightAround(const TutorialNode& node, std::string_view place) {
    std::deque<const TutorialNode*> queue(node.inputs.begin(), node.inputs.end());
    std::set<const TutorialNode*> visited;
    for (; !queue.empty(); queue.pop_front()) {
        const TutorialNode* const before = queue.front();
        if (!visited.insert(before).second) continue;
        if (const HighlightNode* const highlight = AsHighlight(*before)) {
            Node* const lit = Stage::Current().FindActive(highlight->highlightObjectName);
            return lit && lit->FindNode(place) ? lit : nullptr;
        }
        queue.insert(queue.end(), before->inputs.begin(), before->inputs.end());
    }
    return nullptr;
}

static bool IsInsideHighlight(const Node& place, const Handle<Node>& guide) {
    return !guide || &place == guide.Get() || place.IsBelow(*guide);
}

static Task<> Run(TutorialNode& node, GlobalMapPointClickNode click) {
    node.isCompleted = false;
    node.awaited = {WaitsFor::Tap, click.clickObjectName.String()};
    const Handle<Node> guide = FindHighlightAround(node, click.clickObjectName);
    co_await WaitForRelease({});
    Services().input.UpdateInputState(true);

    Handle<Node> place;
    co_await Until([&] {
        const auto hits = ReadTap(node);
        Node* const hit = hits ? FindTappedCollider(*hits) : nullptr;
        if (hit && MatchesName(*hit, click.clickObjectName) && IsInsideHighlight(*hit, guide)) place = *hit;
        return static_cast<bool>(place);
    });
    co_await AcceptTapAsync({}, TextsHiddenAfter(node));
    ClickWithInputEnabled([&] {
        const auto find = [&] { return place ? place->Find<CollisionObserver>() : nullptr; };
        if (const auto* const observer = find()) observer->OnMouseUpTutorial();
        if (const auto* const observer = find()) observer->ForcePointerClickEvent();
    });
    node.Complete();
}

struct PVELevelPointClickNode {
    static constexpr bool leavesInputOff = true;
    Text clickObjectName;

    static void Describe(Record<PVELevelPointClickNode>& record);
};
VETTLE_DESCRIBE(PVELevelPointClickNode, clickObjectName);

static bool IsTutorialPanel(const Node* hit) { return hit->FindAbove<TutorialPanel>(); }

static Task<> Run(TutorialNode& node, PVELevelPointClickNode click) {
    node.isCompleted = false;
    node.awaited = {WaitsFor::Tap, click.clickObjectName.String()};
    Services().input.UpdateInputState(true);
    Handle<Node> level;
    bool isEmptyTap = false;
    co_await Until([&] {
        const auto hits = ReadTap(node);
        if (!hits) return false;
        Node* const hit = FindTappedCollider(*hits);
        if (hit && MatchesName(*hit, click.clickObjectName)) level = *hit;
        isEmptyTap = !hit && !Services().input.IsPointerOverDarkPanel() && std::ranges::none_of(*hits, IsTutorialPanel);
        return level || isEmptyTap;
    });
    co_await AcceptTapAsync({}, TextsHiddenAfter(node));
    ClickWithInputEnabled([&] {
        if (const auto* const observer = level ? level->Find<CollisionObserver>() : nullptr)
            observer->OnMouseUpTutorial();
    });
    node.Complete();
}

NodeClasses MapClickNodes() {
    return {NodeClass::Of<GlobalMapPointClickNode>(), NodeClass::Of<PVELevelPointClickNode>()};
}

} // namespace vettle
