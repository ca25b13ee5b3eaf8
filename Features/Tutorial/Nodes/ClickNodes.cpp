// Nodes that wait until the player has tapped something.
#include "Features/Tutorial/Nodes/Taps.h"
#include "Features/Tutorial/TargetWaiter.h"
#include "Features/Tutorial/TutorialNodes.h"
#include "Features/Tutorial/TutorialPanels.h"
#include "Platform/Engine/UI/Button.h"
#include "Services/GameServices.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Scene/UpdateService.h"
#include "UI/Controls/Gestures.h"
#include "UI/Controls/UITutorialIdentifier.h"
#include "UI/Windows/Patience.h"

namespace vettle {

struct ClickNode {
    static constexpr bool leavesInputOff = true;
    bool isCanvas = true; // else it has a collider in the world
    bool isHaveIdentifier = false;
    bool resumeUpdateService = false;
    TutorialIdentifiers identifier{};
    Text clickObjectName;
    float maxTargetWaitSeconds = 0; // 0: as long as it takes

    std::string TargetName() const {
        return isCanvas && isHaveIdentifier ? std::string(ToName(identifier)) : clickObjectName.String();
    }
    static void Describe(Record<ClickNode>& record);
};
VETTLE_DESCRIBE(ClickNode, isCanvas, isHaveIdentifier, resumeUpdateService, identifier, clickObjectName,
                maxTargetWaitSeconds);

namespace {

struct Tapped {
    Handle<Node> node;
    std::function<void()> click;
};

// None for what cannot be pressed.
std::function<void()> ClickOf(Node& hit, bool isPlain) {
    LongTouchButton* const touch = isPlain ? nullptr : hit.Find<LongTouchButton>();
    Button* const button = hit.Find<Button>();
    if (button && (!touch || button->clicked.HasListeners()))
        return [button = Handle<Button>(*button)] {
            if (button) button->Click();
            if (button) button->interactable = true;
        };
    if (!touch) return nullptr;
    return [touch = Handle<LongTouchButton>(*touch)] {
        if (touch) touch->InvokeOnClick();
    };
}

std::optional<Tapped> FindTappedWidget(const ClickNode& click, const std::vector<Node*>& hits) {
    for (Node* hit : hits) {
        if (!IsNamed(*hit, click.TargetName()) || (click.isHaveIdentifier && !hit->Find<UITutorialIdentifier>()))
            continue;
        if (auto action = ClickOf(*hit, click.isHaveIdentifier)) return Tapped{*hit, std::move(action)};
    }
    return std::nullopt;
}

bool IsTappedInWorld(const ClickNode& click, const std::vector<Node*>& hits) {
    const Node* const hit = ColliderOfTap(hits);
    if (!hit) return false;
    if (!click.isHaveIdentifier) return IsNamed(*hit, click.clickObjectName);
    const auto* const identifier = hit->Find<UITutorialIdentifier>();
    return identifier && ToName(identifier->Identifier()) == click.clickObjectName;
}

// What was to be lit before has not come in time: nobody would know what to tap.
bool IsLeftDark(const TutorialNode& node) {
    return std::ranges::any_of(
        node.inputs, [](const TutorialNode* before) { return AsHighlight(*before) && !before->highlight.isShown; });
}

} // namespace

static Task<> Run(TutorialNode& node, ClickNode click) {
    node.isCompleted = false;
    if (click.maxTargetWaitSeconds > 0 && IsLeftDark(node)) co_return node.Complete();
    node.awaited = {WaitsFor::Tap, click.TargetName()};
    BlockEnemies(node, true);
    if (click.resumeUpdateService) Services().update.Resume();

    Patience patience(Seconds(click.maxTargetWaitSeconds));
    bool isPatient = click.maxTargetWaitSeconds <= 0;
    const auto hasGivenUp = [&] {
        isPatient = isPatient || FindTarget(node.awaited.target);
        return !isPatient && patience.IsOver();
    };
    co_await WaitForRelease({});
    Services().input.UpdateInputState(true);

    std::optional<Tapped> tapped;
    bool isTappedInWorld = false;
    co_await Until([&] {
        if (const auto hits = TakeTap(node)) {
            if (click.isCanvas)
                tapped = FindTappedWidget(click, *hits);
            else
                isTappedInWorld = IsTappedInWorld(click, *hits);
        }
        return tapped || isTappedInWorld || hasGivenUp();
    });
    BlockEnemies(node, false);
    if (isTappedInWorld) co_await HidePanelsAsync({}, TextsHiddenAfter(node));
    if (!tapped) co_return node.Complete();

    Services().tutorial.MarkPlayerAction();
    Services().input.UpdateInputState(false);
    const bool isOnTextPanel = IsInTextPanel(*tapped->node);
    if (isOnTextPanel) Press(tapped->click);
    co_await HidePanelsAsync({}, TextsHiddenAfter(node));
    if (!isOnTextPanel) Press(tapped->click);
    node.Complete();
}

struct InputStateNode {
    bool state = true;

    static void Describe(Record<InputStateNode>& record);
};
VETTLE_DESCRIBE(InputStateNode, state);

static void Run(TutorialNode& node, const InputStateNode& input) {
    Services().input.UpdateInputState(input.state);
    node.Complete();
}

NodeClasses ClickNodes() { return {NodeClass::Of<ClickNode>(), NodeClass::Of<InputStateNode>()}; }

} // namespace vettle
