// Nodes that highlight a target and darken the rest of the screen.
#include "Features/Tutorial/HighlightPanel.h"
#include "Features/Tutorial/TargetWaiter.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/UI/Screen.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "Services/GameServices.h"
#include "Services/Scene/MobileInput.h"
#include "UI/Windows/Foreground.h"

namespace vettle {

VETTLE_DESCRIBE(HighlightNode, nodeName, highlightPrefab, highlightObjectName, maxTargetWaitSeconds, isCanvasObject,
                enableGraphicRaycast, showDuration, fadeIn, sortingOrder, isDestroyCanvas, highlightSortingOrder);
VETTLE_DESCRIBE_MORE(CircleHighlightNode, HighlightNode, maskAlpha, offset, scale);

const HighlightNode* AsHighlight(const TutorialNode& node) {
    const auto* const circle = node.As<CircleHighlightNode>();
    return circle ? circle : node.As<HighlightNode>();
}

namespace {

// Destroys the panel at the end of the node's run.
struct OwnedPanel {
    Handle<TutorialHighlightPanelUI> panel;

    explicit OwnedPanel(TutorialHighlightPanelUI& panel) : panel(panel) {}
    OwnedPanel(OwnedPanel&&) = default;
    ~OwnedPanel() {
        if (panel) panel->Destroy();
    }
};

// Collects the targets that may come next, up to the first highlight without a time limit.
void AddNextTargets(const TutorialNode& node, std::vector<std::string>& names) {
    for (const TutorialNode* next : node.outputs) {
        const HighlightNode* const light = AsHighlight(*next);
        if (light) names.push_back(light->highlightObjectName.String());
        if (!light || light->maxTargetWaitSeconds > 0) AddNextTargets(*next, names);
    }
}

Task<> HighlightAsync(TutorialNode& node, HighlightNode highlight, std::optional<CircleHighlightNode> circle) {
    node.isCompleted = false;
    Services().input.UpdateInputState(false);
    auto& built = BuildPanel<TutorialHighlightPanelUI>(highlight.highlightPrefab, highlight.nodeName);
    built.Initialize(highlight);
    const Handle<TutorialHighlightPanelUI> panel(built);
    node.scope.Keep(OwnedPanel(built));
    if (!highlight.isDestroyCanvas) node.scope.Keep(built.Lift());

    node.highlight = {};
    const std::string name = highlight.highlightObjectName.String();
    node.awaited = {WaitsFor::Target, name, highlight.maxTargetWaitSeconds > 0};
    std::vector<std::string> next;
    AddNextTargets(node, next);
    Handle<Node> target;
    while (!target) { // the target may disappear again before it stands still
        if (highlight.maxTargetWaitSeconds > 0)
            target = co_await WaitForTargetOrGiveUpAsync({}, name, highlight.maxTargetWaitSeconds, next);
        else
            target = co_await WaitForTargetAsync({}, name);
        if (!target) break;
        if (panel) panel->SetExpectedTarget(*target);
        target = co_await WaitUntilSettledAsync({}, target);
    }
    co_await Until([] { return !IsAnyPanelHiding() && !Foreground::Now().isCurtainVisible; });
    node.awaited = {WaitsFor::Nothing};
    if (!target || !panel) {
        if (panel) panel->Destroy(); // nothing would resume it after a suspension
        co_return node.Complete();
    }

    const int order = highlight.highlightSortingOrder + highlight.sortingOrder + node.memory->sorting++;
    node.highlight.target = target;
    node.highlight.isShown = true;
    if (circle)
        panel->Show(*target, order, CircleArea{circle->scale, circle->offset, circle->maskAlpha});
    else
        panel->Show(*target, order);
    co_await Until([panel] { return !panel || panel->HasAppeared(); });
    node.Complete();
}

} // namespace

static Task<> Run(TutorialNode& node, HighlightNode highlight) {
    return HighlightAsync(node, std::move(highlight), {});
}
static Task<> Run(TutorialNode& node, CircleHighlightNode circle) { return HighlightAsync(node, circle, circle); }

struct HideHighlightNode {
    static constexpr bool leavesInputOff = true;
    Text destroyNodeName;
    float hideDuration = 0.3f;
    float fadeOut = 0; // opacity at which the panel is destroyed

    static void Describe(Record<HideHighlightNode>& record);
};
VETTLE_DESCRIBE(HideHighlightNode, destroyNodeName, hideDuration, fadeOut);

bool IsFollowedByVideo(const TutorialNode& node) {
    return std::ranges::any_of(node.outputs, [](const TutorialNode* next) {
        return next->As<DialogueNode>() || (next->As<HideHighlightNode>() && IsFollowedByVideo(*next));
    });
}

static Task<> Run(TutorialNode& node, HideHighlightNode hidden) {
    node.isCompleted = false;
    Services().input.UpdateInputState(false);
    if (const auto panel = FindPanel<TutorialHighlightPanelUI>(hidden.destroyNodeName)) {
        const auto goesOn = [](const TutorialNode* next) { return AsHighlight(*next) || next->As<StartNode>(); };
        if (std::ranges::any_of(node.outputs, goesOn)) panel->KeepDark(Seconds(hidden.hideDuration));
        panel->Hide(Seconds(hidden.hideDuration), hidden.fadeOut);
        if (!IsFollowedByVideo(node)) co_await Until([panel] { return !panel; });
    }
    node.Complete();
}

struct ScrollToTargetNode {
    static constexpr bool leavesInputOff = true;
    Text targetObjectName;
    float scrollDuration = 0.3f;

    static void Describe(Record<ScrollToTargetNode>& record);
};
VETTLE_DESCRIBE(ScrollToTargetNode, targetObjectName, scrollDuration);

// The scroll position that centres the target. Returns nullopt if the target is fully visible.
static std::optional<Vector2> PositionToShow(const ScrollView& list, const Node& target) {
    const Screen& screen = Screen::Current();
    const Node& viewport = list.Viewport();
    const Box place = Around(screen.ToPixels(viewport).Inverse() * screen.ToPixels(target), target.Rectangle());
    const Box window = viewport.Rectangle();
    if (place.min.x >= window.min.x && place.min.y >= window.min.y && place.max.x < window.max.x &&
        place.max.y < window.max.y)
        return std::nullopt;
    const Box content = list.Content().Rectangle();
    const Vector2 middle = screen.ToLocal(list.Content(), screen.ToScreen(target, target.Rectangle().Centre()));
    const auto share = [&](float Vector2::* axis) {
        const float beyond = content.Size().*axis - window.Size().*axis;
        return beyond > 0
                   ? std::clamp((middle.*axis - content.min.*axis - window.Size().*axis / 2) / beyond, 0.0f, 1.0f)
                   : list.NormalizedPosition().*axis;
    };
    return Vector2{share(&Vector2::x), share(&Vector2::y)};
}

static Task<> Run(TutorialNode& node, ScrollToTargetNode scroll) {
    node.isCompleted = false;
    Services().input.UpdateInputState(false);
    node.awaited = {WaitsFor::Target, scroll.targetObjectName.String()};
    const Handle<Node> target = co_await WaitForTargetAsync({}, node.awaited.target);
    node.awaited = {WaitsFor::Nothing};
    if (ScrollView* const found = target->FindAbove<ScrollView>())
        if (const auto position = PositionToShow(*found, *target)) {
            const Handle<ScrollView> list(*found);
            const auto move = [list](Vector2 now) { list->SetNormalizedPosition(now); };
            co_await Play(ChangeFrom(list->NormalizedPosition(), *position, Seconds(scroll.scrollDuration), move)
                              .Of(TargetOf(*list)),
                          {.clock = Clock::Real})
                .Ended();
        }
    node.Complete();
}

NodeClasses HighlightNodes() {
    return {NodeClass::Of<HighlightNode>(), NodeClass::Of<CircleHighlightNode>(), NodeClass::Of<HideHighlightNode>(),
            NodeClass::Of<ScrollToTargetNode>()};
}

} // namespace vettle
