// Nodes that wait for a tap on a place of the map.
#include "Features/Tutorial/Nodes/Taps.h"
#include "Features/Tutorial/TutorialPanels.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Services/GameServices.h"
#include "Services/Scene/CollisionObserver.h"
#include "Services/Scene/MobileInput.h"

namespace vettle {

// Whoever taps on hastily meanwhile shall not get elsewhere.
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

// What the nearest highlight before this node lights, if the place to tap stands there.
static Node* FindGuide(const TutorialNode& node, std::string_view place) {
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

static bool IsGuided(const Node& place, const Handle<Node>& guide) {
    return !guide || &place == guide.Get() || place.IsBelow(*guide);
}

static Task<> Run(TutorialNode& node, GlobalMapPointClickNode click) {
    node.isCompleted = false;
    node.awaited = {WaitsFor::Tap, click.clickObjectName.String()};
    Node* const lit = FindGuide(node, click.clickObjectName);
    const Handle<Node> guide = lit ? Handle<Node>(*lit) : Handle<Node>();
    co_await WaitForRelease({});
    Services().input.UpdateInputState(true);

    Handle<Node> place;
    co_await Until([&] {
        const auto hits = TakeTap(node);
        Node* const hit = hits ? ColliderOfTap(*hits) : nullptr;
        if (hit && IsNamed(*hit, click.clickObjectName) && IsGuided(*hit, guide)) place = *hit;
        return static_cast<bool>(place);
    });
    co_await AcceptTapAsync({}, TextsHiddenAfter(node));
    Press([&] {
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

// What a lesson has darkened is not empty.
static bool IsOfLesson(const Node* hit) { return hit->FindAbove<TutorialPanel>(); }

static Task<> Run(TutorialNode& node, PVELevelPointClickNode click) {
    node.isCompleted = false;
    node.awaited = {WaitsFor::Tap, click.clickObjectName.String()};
    Services().input.UpdateInputState(true);
    Handle<Node> level;
    bool isIntoTheEmpty = false;
    co_await Until([&] {
        const auto hits = TakeTap(node);
        if (!hits) return false;
        Node* const hit = ColliderOfTap(*hits);
        if (hit && IsNamed(*hit, click.clickObjectName)) level = *hit;
        isIntoTheEmpty = !hit && !Services().input.IsPointerOverDarkPanel() && std::ranges::none_of(*hits, IsOfLesson);
        return level || isIntoTheEmpty;
    });
    co_await AcceptTapAsync({}, TextsHiddenAfter(node));
    Press([&] {
        if (const auto* const observer = level ? level->Find<CollisionObserver>() : nullptr)
            observer->OnMouseUpTutorial();
    });
    node.Complete();
}

NodeClasses MapClickNodes() {
    return {NodeClass::Of<GlobalMapPointClickNode>(), NodeClass::Of<PVELevelPointClickNode>()};
}

} // namespace vettle
