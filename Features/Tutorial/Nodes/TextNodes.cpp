// Nodes that show and hide texts.
#include "Features/Tutorial/HighlightPanel.h"
#include "Features/Tutorial/TextPanel.h"
#include "Services/GameServices.h"
#include "Services/StaticData/MapData.h"
#include "Services/Texts/LocalizationService.h"
#include "UI/Windows/Patience.h"

namespace vettle {

struct TextNode {
    bool isShowButton = true; // false: the text stays until `HideTextNode`, and the lesson continues at once
    float showDuration = 0.5f;
    float hideDuration = 0.3f;
    Text name; // `HideTextNode` refers to it
    int sortingOrder = 0;
    LocalizationKey localizationTextKey;
    DataVector offset; // zero: beside the highlighted target
    bool isOffsetFromScreenCenter = false;
    Text panelPrefab; // optional layout for the panel
    DataRef<CharacterStaticData> speaker;
    Text face;

    static void Describe(Record<TextNode>& record);
};
VETTLE_DESCRIBE(TextNode, isShowButton, showDuration, hideDuration, name, sortingOrder, localizationTextKey, offset,
                isOffsetFromScreenCenter, panelPrefab, speaker, face);
VETTLE_DESCRIBE(HideTextNode, textObjectName, hideDuration);

namespace {

constexpr Duration kMaxHighlightWait = Seconds(3);

// The highlights that start together with this text.
std::vector<const TutorialNode*> FindSimultaneousHighlights(const TutorialNode& node) {
    std::vector<const TutorialNode*> found;
    for (const TutorialNode* input : node.inputs)
        for (const TutorialNode* output : input->outputs)
            if (AsHighlight(*output) && !HasItem(found, output)) found.push_back(output);
    return found;
}

bool AreReady(const std::vector<const TutorialNode*>& highlights) {
    const auto isWaiting = [](const TutorialNode* node) { return node->IsWaitingForTarget(); };
    const auto isShown = [](const TutorialNode* node) { return node->highlight.isShown; };
    return std::ranges::none_of(highlights, isWaiting) || std::ranges::any_of(highlights, isShown);
}

std::vector<Node*> TargetsOf(const std::vector<const TutorialNode*>& highlights, const TutorialTextPanelUI& panel) {
    std::vector<Node*> targets;
    for (const TutorialNode* node : highlights)
        if (Node* const target = node->highlight.target.Get(); target && target != &panel) targets.push_back(target);
    return targets;
}

// Hides the text at the end of the node's run.
struct ShownText {
    Handle<TutorialTextPanelUI> panel;
    Duration hideDuration;

    ShownText(TutorialTextPanelUI& panel, Duration hideDuration) : panel(panel), hideDuration(hideDuration) {}
    ShownText(ShownText&&) = default;
    ~ShownText() {
        if (panel && !panel->IsHiding()) panel->Hide(hideDuration);
    }
};

} // namespace

static Task<> Run(TutorialNode& node, TextNode text) {
    node.isCompleted = false;
    node.awaited = {WaitsFor::Tap, text.name.String()};
    auto& built = BuildPanel<TutorialTextPanelUI>(text.panelPrefab, text.name);
    built.SetOrder(text.sortingOrder);
    built.Initialize(Services().localization.GetTextByKey(text.localizationTextKey), text.isShowButton,
                     text.speaker.Get(), text.face);
    const bool isPlaced = text.isOffsetFromScreenCenter || text.offset != DataVector();
    if (isPlaced) built.PlaceAt(text.offset, text.isOffsetFromScreenCenter);
    const Handle<TutorialTextPanelUI> panel(built);
    node.scope.Keep(ShownText(built, Seconds(text.hideDuration)));
    bool isRead = false;
    const Subscription next = built.onNext.Listen([&] {
        if (std::exchange(isRead, true)) return;
        Services().tutorial.MarkPlayerAction();
        panel->Hide(Seconds(text.hideDuration));
    });
    if (!text.isShowButton) node.Complete();

    co_await NextFrame();
    const std::vector<const TutorialNode*> highlights = FindSimultaneousHighlights(node);
    Patience patience(kMaxHighlightWait);
    co_await Until([&] {
        const bool isReady = patience.IsOver() || (AreReady(highlights) && !IsAnyPanelHiding());
        return isReady && !IsLessonSuspended();
    });
    if (panel && !isPlaced) panel->PlaceBeside(TargetsOf(highlights, *panel));
    if (panel) panel->Show(Seconds(text.showDuration));
    co_await Until([&] {
        return std::ranges::all_of(
            highlights, [](const TutorialNode* each) { return each->isCompleted || !each->highlight.isShown; });
    });
    if (panel) panel->EnableInput();
    if (!text.isShowButton) co_return;
    co_await Until([&] { return isRead && (!panel || IsFollowedByVideo(node)); });
    node.Complete();
}

static Task<> Run(TutorialNode& node, HideTextNode hidden) {
    node.isCompleted = false;
    if (const auto panel = FindPanel<TutorialTextPanelUI>(hidden.textObjectName)) {
        if (!panel->IsHiding()) panel->Hide(Seconds(hidden.hideDuration));
        co_await Until([panel] { return !panel; });
    }
    node.Complete();
}

NodeClasses TextNodes() { return {NodeClass::Of<TextNode>(), NodeClass::Of<HideTextNode>()}; }

} // namespace vettle
