// Nodes that wait for a tap, or enable the player's input.
#include "Features/Tutorial/Nodes/Taps.h"
#include "Features/Tutorial/TargetWaiter.h"
#include "Features/Tutorial/TextPanel.h"
#include "Features/Tutorial/TutorialNodes.h"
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
    bool isCanvas = true; // false: the target has a collider in the world
    bool isHaveIdentifier = false;
    bool resumeUpdateService = false;
    TutorialIdentifiers identifier{};
    Text clickObjectName;
    float maxTargetWaitSeconds = 0; // 0: no limit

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

// Returns null if the node has no button.
std::function<void()> FindClickAction(Node& hit, bool isPlain) {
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
        if (!MatchesName(*hit, click.TargetName()) || (click.isHaveIdentifier && !hit->Find<UITutorialIdentifier>()))
            continue;
        if (auto action = FindClickAction(*hit, click.isHaveIdentifier)) return Tapped{*hit, std::move(action)};
    }
    return std::nullopt;
}

bool IsTappedInWorld(const ClickNode& click, const std::vector<Node*>& hits) {
    const Node* const hit = FindTappedCollider(hits);
    if (!hit) return false;
    if (!click.isHaveIdentifier) return MatchesName(*hit, click.clickObjectName);
    const auto* const identifier = hit->Find<UITutorialIdentifier>();
    return identifier && ToName(identifier->Identifier()) == click.clickObjectName;
}

// True if a preceding highlight timed out, so the player can't know what to tap.
bool HasMissingHighlight(const TutorialNode& node) {
    return std::ranges::any_of(
        node.inputs, [](const TutorialNode* before) { return AsHighlight(*before) && !before->highlight.isShown; });
}

} // namespace

static Task<> Run(TutorialNode& node, ClickNode click) {
    node.isCompleted = false;
    if (click.maxTargetWaitSeconds > 0 && HasMissingHighlight(node)) co_return node.Complete();
    node.awaited = {WaitsFor::Tap, click.TargetName()};
    BlockEnemies(node, true);
    if (click.resumeUpdateService) Services().update.Resume();

    Patience patience(Seconds(click.maxTargetWaitSeconds));
    bool waitsForever = click.maxTargetWaitSeconds <= 0;
    const auto hasGivenUp = [&] {
        waitsForever = waitsForever || FindTarget(node.awaited.target);
        return !waitsForever && patience.IsOver();
    };
    co_await WaitForRelease({});
    Services().input.UpdateInputState(true);

    std::optional<Tapped> tapped;
    bool isTappedInWorld = false;
    co_await Until([&] {
        if (const auto hits = ReadTap(node)) {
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
    if (isOnTextPanel) ClickWithInputEnabled(tapped->click);
    co_await HidePanelsAsync({}, TextsHiddenAfter(node));
    // The screen may have replaced the button meanwhile.
    if (Node* const successor = tapped->node ? nullptr : FindTarget(click.TargetName()))
        tapped = FindTappedWidget(click, {successor}).value_or(*tapped);
    if (!isOnTextPanel) ClickWithInputEnabled(tapped->click);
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
