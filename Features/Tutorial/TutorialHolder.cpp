#include "Features/Tutorial/TutorialHolder.h"

#include "Features/Tutorial/TargetWaiter.h"
#include "Features/Tutorial/TutorialPanels.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/NearestNames.h"
#include "Services/GameServices.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Scene/SceneLoader.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Tutorial/TutorialData.h"
#include "UI/Loading/LoadingCurtain.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Windows/LoaderWindow.h"
#include "UI/Windows/UICoreProvider.h"
#include "UI/Windows/UIService.h"

namespace vettle {
namespace {

constexpr Duration kCheckInterval = Seconds(1);
constexpr int kLongestCurtain = 300; // checks; nothing loads for so long
constexpr int kMaxConsecutiveBlockedTaps = 3;
constexpr int kLongSearch = 10;              // checks; longer than any window needs to appear
constexpr Duration kNextWindow = Seconds(1); // after a question
constexpr Duration kLostWay = Seconds(2);    // longer than a window needs to follow another one
constexpr Duration kLongestWait = Seconds(3);

// Nothing lies over it: what a lesson waits for there may never come.
bool IsWorkshopAlone() {
    const GameServices& services = Services();
    return services.sceneLoader.CurrentScene() == SceneName::Workshop && services.ui.GetOpenedWindowsCount() == 0 &&
           !services.popups.HasActivePopup();
}

constexpr auto kAwaitedTaps =
    std::views::filter([](const TutorialNode* node) { return node->clickTarget.has_value(); });

// Unless the next thing to tap stands on the pop-up.
bool IsWaitingBehindPopup(const TutorialNode* node) {
    if (node->clickTarget) return false;
    const HighlightNode* const light = AsHighlight(*node);
    if (!light) return true;
    const Node* const target = FindTarget(light->highlightObjectName);
    return node->highlight.isWaitingForTarget && (!target || IsCovered(*target));
}

bool IsPointingInVain(const TutorialNode* node) {
    if (const HighlightNode* const light = AsHighlight(*node))
        return node->highlight.isWaitingForTarget && light->maxTargetWaitSeconds <= 0 &&
               !FindTarget(light->highlightObjectName);
    return node->As<ScrollToTargetNode>();
}

// For what the last tap has not brought.
bool IsWaitingInVain(const TutorialNode* node) { return IsPointingInVain(node) || node->As<EventsNode>(); }

bool HasLostTarget(const TutorialHighlightPanelUI* panel) { return panel->HasLostTarget(); }

// A fight leads on by itself, and what loads will come.
bool IsOnWay() {
    return Services().sceneLoader.CurrentScene() == SceneName::Battle || Services().uiCore.loaderWindow.IsActive();
}

} // namespace

TutorialNode& TutorialHolder::FindRoot() const {
    const auto isSaved = [](const std::shared_ptr<TutorialNode>& node) {
        const StartNode* const start = node->As<StartNode>();
        return start && !start->savedAs.IsEmpty() &&
               Services().backend.Player().Tutorial().IsTutorialCompleted(start->savedAs.String());
    };
    const auto latest = std::ranges::find_if(_graph->nodes | std::views::reverse, isSaved);
    return latest == _graph->nodes.rend() ? *_graph->nodes.front() : **latest;
}

void TutorialHolder::Start() {
    TutorialNode& root = FindRoot();
    _lastCompletedNodeName = root.kind.name;
    _flows.Add(Running(WatchAsync()));
    _flows.Add(Running(LeaveWhatCoversAsync()));
    _flows.Add(Running(FindBackAsync()));
    _flows.Add(Running(LeaveLostWayAsync()));
    Begin(root);
}

void TutorialHolder::Stop() {
    _isStopped = true;
    _flows.End();
}

void TutorialHolder::Begin(TutorialNode& node) {
    if (!_isStopped) _flows.Add(Running(WalkAsync(node.shared_from_this())));
}

void TutorialHolder::Dispose() {
    for (const auto& node : _graph->nodes) try {
            node->Dispose();
        } catch (const std::exception&) {
            LogException(std::current_exception(), node->place);
        }
}

// A lesson that waits has the player's hands. A pop-up that opens meanwhile is his all the same: nobody else would put
// it away. So is a window that has come up instead of what it waits for.
Task<> TutorialHolder::LeaveWhatCoversAsync() {
    std::shared_ptr<const void> freeHands;
    for (Patience patience(kLongestWait);; co_await NextFrame()) {
        const bool isWaiting = !IsOnWay() && !IsWorkshopAlone() && std::ranges::any_of(_running, IsPointingInVain);
        if (!isWaiting) patience = Patience(kLongestWait);
        const bool isBehind = patience.IsOver() || (Services().popups.HasActivePopup() &&
                                                    std::ranges::any_of(_running, IsWaitingBehindPopup));
        if (isBehind != (freeHands != nullptr)) freeHands = isBehind ? Services().input.FreeHands() : nullptr;
    }
}

// A tap may lead to a question instead of the next window: "Not enough". Whoever has put it away, also by a look into
// the shop, begins the lesson anew, which gives him what he needs. A fight goes on without that.
Task<> TutorialHolder::FindBackAsync() {
    GameServices& services = Services();
    const auto isLost = [this, &services] {
        return services.sceneLoader.CurrentScene() != SceneName::Battle &&
               std::ranges::any_of(_running, IsWaitingInVain);
    };
    while (true) {
        co_await Until([&] { return services.popups.HasActivePopup() && isLost(); });
        const UIId place = services.ui.GetTopOpenedWindow();
        co_await Until([&] { return !services.popups.HasActivePopup(); });
        Patience patience(kNextWindow);
        std::shared_ptr<const void> freeHands;
        for (; isLost() && !services.popups.HasActivePopup(); co_await NextFrame()) {
            if (!patience.IsOver() || services.uiCore.loaderWindow.IsActive()) continue;
            if (services.ui.GetTopOpenedWindow() == place) co_return BeginAnew();
            if (freeHands) continue;
            freeHands = services.input.FreeHands();
            for (TutorialHighlightPanelUI* const panel : TutorialPanels<TutorialHighlightPanelUI>())
                if (!panel->IsSteppingBack()) panel->StepBack(); // and its words with it
        }
    }
}

// Somebody else may close the window to which it points, or in which it would have gone on: a new level leads to the
// trophy road, an event ends. Then it is over, and the workshop begins it anew when the player is back.
Task<> TutorialHolder::LeaveLostWayAsync() {
    const auto isLost = [this] {
        const bool isLeftAlone = IsWorkshopAlone() && !_isWaitingForPlayer();
        return !IsOnWay() && (std::ranges::any_of(TutorialPanels<TutorialHighlightPanelUI>(), HasLostTarget) ||
                              (isLeftAlone && std::ranges::any_of(_running, IsWaitingInVain)));
    };
    for (Patience patience(kLostWay); !patience.IsOver(); co_await NextFrame())
        if (!isLost()) patience = Patience(kLostWay);
    if (Services().sceneLoader.CurrentScene() != SceneName::Workshop) co_return BeginAnew();
    onLost.Raise(); // he stays where he has been led
}

// The workshop knows which lesson is due.
void TutorialHolder::BeginAnew() {
    if (!Services().ui.IsTopWindow(UIId::WorkshopHUD)) Services().states.Enter<LoadLevelState>(SceneName::Workshop);
    onLost.Raise(); // last: it ends all of this
}

Task<> TutorialHolder::WalkAsync(std::shared_ptr<TutorialNode> node) {
    node->Start();
    _running.push_back(node.get());
    co_await Until([node] { return node->isCompleted; });
    std::erase(_running, node.get());
    _patience = Patience(kStuckTimeout);
    _lastCompletedNodeName = node->kind.name;
    onTutorialStepCompleted.Raise(_lastCompletedNodeName);
    for (TutorialNode* next : std::vector(node->outputs)) Begin(*next);
    Report(*node); // last: the end of the lesson destroys all of this
}

void TutorialHolder::Report(const TutorialNode& node) const {
    if (const auto* completed = node.As<CompletedNode>()) {
        if (completed->tutorialType != TutorialType::None) onSaved.Raise(completed->tutorialType);
        if (completed->isLastNode) onTutorialCompleted.Raise(completed->tutorialType);
    }
    if (const auto* analytic = node.As<AnalyticNode>())
        onSendAnalytic.Raise(analytic->eventName.String(), analytic->appAnalyticsEventName.String());
}

bool TutorialHolder::AreClickTargetsAvailable() const {
    return std::ranges::all_of(_running | kAwaitedTaps, [](const TutorialNode* node) {
        const ClickTarget& target = *node->clickTarget;
        return target.consecutiveBlockedTaps < kMaxConsecutiveBlockedTaps && IsTargetVisible(FindTarget(target.name));
    });
}

// Most likely somebody has misspelt it.
void TutorialHolder::TellWhatIsMissing() {
    for (const auto& node : _graph->nodes) {
        const bool isTapAwaited = node->clickTarget && std::ranges::count(_running, node.get()) > 0;
        const std::string name = isTapAwaited                         ? node->clickTarget->name
                                 : node->highlight.isWaitingForTarget ? AsHighlight(*node)->highlightObjectName.String()
                                                                      : "";
        if (name.empty() || FindTarget(name)) {
            _missing.erase(node.get());
            continue;
        }
        if (++_missing[node.get()] != kLongSearch) continue;
        std::vector<std::string> names;
        for (const Node* shown : Stage::Current().Root().FindAllBelow<Node>())
            if (shown->IsActive()) names.push_back(shown->Path());
        LogError(Format("{0}, {1}: there is no {2} to be seen{3}", node->place, node->kind.name, name,
                        NearestNames(name, std::move(names))));
    }
}

Task<> TutorialHolder::WatchAsync() {
    int behindCurtain = 0; // checks
    while (true) {
        co_await Delay(kCheckInterval, Clock::Real);
        if (!IsGameCovered() && !IsLessonSteppingBack()) TellWhatIsMissing();
        behindCurtain = Services().curtain.HasGone() ? 0 : behindCurtain + 1;
        const bool isPlayersTurn = _isWaitingForPlayer() || !std::ranges::empty(_running | kAwaitedTaps);
        const bool isPlayerElsewhere = IsLessonSteppingBack() && !IsWorkshopAlone();
        if (isPlayerElsewhere || (isPlayersTurn && AreClickTargetsAvailable())) {
            _patience = Patience(kStuckTimeout);
            continue;
        }
        if (_patience.IsOver() || behindCurtain > kLongestCurtain) co_return onStuck.Raise(_lastCompletedNodeName);
    }
}

} // namespace vettle
