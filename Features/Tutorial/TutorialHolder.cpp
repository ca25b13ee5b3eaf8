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
#include "UI/Windows/Foreground.h"
#include "UI/Windows/UIService.h"

namespace vettle {
namespace {

constexpr Duration kCheckInterval = Seconds(1);
constexpr int kMaxCurtainChecks = 300; // one per second; no loading takes this long
constexpr int kMaxConsecutiveBlockedTaps = 3;
constexpr int kMissingTargetChecks = 10; // any window appears within this time

constexpr auto kWaitingForTap = std::views::filter([](const TutorialNode* node) { return node->IsWaitingForTap(); });

} // namespace

TutorialNode& TutorialHolder::FindStartNode() const {
    const auto isSaved = [](const std::shared_ptr<TutorialNode>& node) {
        const StartNode* const start = node->As<StartNode>();
        return start && !start->savedAs.IsEmpty() &&
               Services().backend.Player().Tutorial().IsTutorialCompleted(start->savedAs.String());
    };
    const auto latest = std::ranges::find_if(_graph->nodes | std::views::reverse, isSaved);
    return latest == _graph->nodes.rend() ? *_graph->nodes.front() : **latest;
}

void TutorialHolder::Start() {
    TutorialNode& root = FindStartNode();
    _lastCompletedNodeName = root.kind.name;
    _flows.Add(Running(DetectStuckLessonAsync()));
    _flows.Add(Running(RemoveObstaclesAsync()));
    StartBranch(root);
}

void TutorialHolder::Stop() {
    _isStopped = true;
    _flows.End();
}

void TutorialHolder::StartBranch(TutorialNode& node) {
    if (!_isStopped) _flows.Add(Running(RunNodeAsync(node.shared_from_this())));
}

void TutorialHolder::Dispose() {
    for (const auto& node : _graph->nodes) try {
            node->Dispose();
        } catch (const std::exception&) {
            LogException(std::current_exception(), node->place);
        }
}

// Something that keeps the player from the lesson's next step, how long it may last, and the remedy. The limit pauses
// while the game is covered.
struct TutorialHolder::Obstacle {
    bool (TutorialHolder::*isThere)(const Foreground& now) const;
    Duration limit;
    enum class Remedy { FreeInput, Suspend, Restart, End } remedy;
};

Task<> TutorialHolder::RemoveObstaclesAsync() {
    using Self = TutorialHolder;
    using enum Obstacle::Remedy;
    static constexpr std::array kObstacles{
        Obstacle{&Self::IsBehindPopup, Seconds(0), FreeInput},
        Obstacle{&Self::IsPlayerElsewhere, Seconds(3), Suspend},  // in another window
        Obstacle{&Self::IsBackFromQuestion, Seconds(1), Restart}, // longer than the next window needs to open
        Obstacle{&Self::IsWindowGone, Seconds(2), End},           // longer than a window needs to follow another one
    };
    std::array<std::optional<Patience>, kObstacles.size()> patience; // from the frame in which the obstacle appears
    for (std::shared_ptr<const void> freeInput;; co_await NextFrame()) {
        const Foreground now = Foreground::Now();
        TrackQuestion(now);
        std::set<Obstacle::Remedy> remedies;
        for (std::size_t i = 0; i < kObstacles.size(); ++i) {
            if (!(this->*kObstacles[i].isThere)(now)) {
                patience[i].reset();
                continue;
            }
            if (!patience[i]) patience[i].emplace(kObstacles[i].limit);
            if (patience[i]->IsOver()) remedies.insert(kObstacles[i].remedy);
        }
        if (remedies.contains(Restart) || remedies.contains(End)) co_return Leave(remedies.contains(Restart));
        if (remedies.empty() != !freeInput)
            freeInput = remedies.empty() ? nullptr : Services().input.OverrideInputBlock();
        if (!remedies.contains(Suspend)) continue;
        // This also hides the lesson's texts. A panel that has been shown suspends and resumes by itself.
        for (TutorialHighlightPanelUI* const panel : TutorialPanels<TutorialHighlightPanelUI>())
            if (!panel->IsShown() && !panel->IsHiding() && !panel->IsSuspended()) panel->Suspend();
    }
}

// The player has to close the pop-up, unless it holds the lesson's next target.
bool TutorialHolder::IsBehindPopup(const Foreground& now) const {
    return now.isPopupOpen && std::ranges::any_of(_running, [&now](const TutorialNode* node) {
               if (node->IsWaitingForTap() || node->awaited.what == WaitsFor::Nothing) return false;
               const Node* const target = node->IsWaitingForTarget() ? FindTarget(node->awaited.target) : nullptr;
               return !target || now.Covers(*target);
           });
}

// In both cases the next screen opens without the player.
static bool IsInBattleOrLoading(const Foreground& now) { return now.scene == SceneName::Battle || now.isLoaderActive; }

// Another window has opened instead of the one for which the lesson waits.
bool TutorialHolder::IsPlayerElsewhere(const Foreground& now) const {
    return !IsInBattleOrLoading(now) && !now.IsWorkshopAlone() && _isNextTargetMissing;
}

// A tap may lead to a question instead of the next window: "Not enough". When the player has closed it, the lesson
// restarts and gives what is missing.
void TutorialHolder::TrackQuestion(const Foreground& now) {
    const auto isTargetMissing = [](const TutorialNode* node) {
        return node->awaited.what == WaitsFor::Reaction ||
               (node->IsWaitingForTarget() && !node->awaited.isLimited && !FindTarget(node->awaited.target));
    };
    _isNextTargetMissing = now.scene != SceneName::Battle && std::ranges::any_of(_running, isTargetMissing);
    if (now.isPopupOpen && _isNextTargetMissing && !_isQuestionOpen) _questionedIn = Services().ui.GetTopOpenedWindow();
    _isQuestionOpen = now.isPopupOpen && (_isNextTargetMissing || _isQuestionOpen);
    if (!now.isPopupOpen && !_isNextTargetMissing) _questionedIn.reset();
}

bool TutorialHolder::IsBackFromQuestion(const Foreground& now) const {
    return _questionedIn && !now.isPopupOpen && !now.isLoaderActive && Services().ui.IsTopWindow(*_questionedIn);
}

// The game itself may close the window of the lesson's target: a new level leads to the trophy road, an event ends.
bool TutorialHolder::IsWindowGone(const Foreground& now) const {
    const auto hasLostTarget = [](const TutorialHighlightPanelUI* panel) { return panel->HasLostTarget(); };
    const bool isPlayersTurn = _isWaitingForPlayer() && !IsLessonSuspended(); // a suspended lesson frees the input
    const bool isLeftAlone = now.IsWorkshopAlone() && !isPlayersTurn && _isNextTargetMissing;
    return !IsInBattleOrLoading(now) &&
           (isLeftAlone || std::ranges::any_of(TutorialPanels<TutorialHighlightPanelUI>(), hasLostTarget));
}

// The workshop starts the lesson that is due.
void TutorialHolder::Leave(bool isRestarted) {
    const bool isElsewhere = Services().sceneLoader.CurrentScene() != SceneName::Workshop;
    if ((isRestarted || isElsewhere) && !Services().ui.IsTopWindow(UIId::WorkshopHUD))
        Services().states.Enter<LoadLevelState>(SceneName::Workshop);
    onAbandoned.Raise(); // must be last: it ends this flow
}

Task<> TutorialHolder::RunNodeAsync(std::shared_ptr<TutorialNode> node) {
    node->Start();
    _running.push_back(node.get());
    co_await Until([node] { return node->isCompleted; });
    std::erase(_running, node.get());
    _patience = Patience(kStuckTimeout);
    _lastCompletedNodeName = node->kind.name;
    onTutorialStepCompleted.Raise(_lastCompletedNodeName);
    for (TutorialNode* next : std::vector(node->outputs)) StartBranch(*next);
    RaiseEventsOf(*node); // must be last: the end of the lesson ends this flow
}

void TutorialHolder::RaiseEventsOf(const TutorialNode& node) const {
    if (const auto* completed = node.As<CompletedNode>()) {
        if (completed->tutorialType != TutorialType::None) onSaved.Raise(completed->tutorialType);
        if (completed->isLastNode) onTutorialCompleted.Raise(completed->tutorialType);
    }
    if (const auto* analytic = node.As<AnalyticNode>())
        onSendAnalytic.Raise(analytic->eventName.String(), analytic->appAnalyticsEventName.String());
}

bool TutorialHolder::AreClickTargetsAvailable() const {
    return std::ranges::all_of(_running | kWaitingForTap, [](const TutorialNode* node) {
        return node->awaited.consecutiveBlockedTaps < kMaxConsecutiveBlockedTaps &&
               IsTargetVisible(FindTarget(node->awaited.target));
    });
}

// A target that never appears is probably misspelt in the lesson's file.
void TutorialHolder::LogMissingTargets() {
    std::erase_if(_missing, [this](const auto& missing) { return std::ranges::count(_running, missing.first) == 0; });
    for (const TutorialNode* node : _running) {
        const std::string& name = node->awaited.target;
        if (name.empty() || FindTarget(name)) {
            _missing.erase(node);
            continue;
        }
        if (++_missing[node] != kMissingTargetChecks) continue;
        std::vector<std::string> names;
        for (const Node* shown : Stage::Current().Root().FindAllBelow<Node>())
            if (shown->IsActive()) names.push_back(shown->Path());
        LogError(Format("{0}, {1}: target {2} is not on the screen{3}", node->place, node->kind.name, name,
                        NearestNames(name, std::move(names))));
    }
}

Task<> TutorialHolder::DetectStuckLessonAsync() {
    int checksBehindCurtain = 0;
    while (true) {
        co_await Delay(kCheckInterval, Clock::Real);
        const Foreground now = Foreground::Now();
        if (!now.IsCovered() && !IsLessonSuspended()) LogMissingTargets();
        checksBehindCurtain = now.isCurtainVisible ? checksBehindCurtain + 1 : 0;
        const bool isPlayersTurn = _isWaitingForPlayer() || !std::ranges::empty(_running | kWaitingForTap);
        const bool isPlayerElsewhere = IsLessonSuspended() && !now.IsWorkshopAlone();
        if (isPlayerElsewhere || (isPlayersTurn && AreClickTargetsAvailable())) {
            _patience = Patience(kStuckTimeout);
            continue;
        }
        if (_patience.IsOver() || checksBehindCurtain > kMaxCurtainChecks)
            co_return onStuck.Raise(_lastCompletedNodeName);
    }
}

} // namespace vettle
