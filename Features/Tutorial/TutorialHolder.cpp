#include "Features/Tutorial/TutorialHolder.h"

#include "Features/Tutorial/HighlightPanel.h"
#include "Features/Tutorial/TargetWaiter.h"
#include "Features/Tutorial/TutorialObstacles.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/SuggestNames.h"
#include "Services/GameServices.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Scene/SceneLoader.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Tutorial/TutorialData.h"
#include "UI/Windows/UIService.h"

namespace vettle {
namespace {

constexpr Duration kCheckInterval = Seconds(1);
constexpr int kMaxCurtainChecks = 300; // one per second; no loading takes this long
constexpr int kMaxConsecutiveBlockedTaps = 3;
constexpr int kMissingTargetChecks = 10; // one per second; any window appears within this time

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

Task<> TutorialHolder::RemoveObstaclesAsync() {
    TutorialObstacles obstacles(_running, _isWaitingForPlayer);
    for (std::shared_ptr<const void> freeInput;; co_await NextFrame()) {
        const Remedy remedy = obstacles.FindRemedy();
        if (remedy == Remedy::End || remedy == Remedy::Restart) co_return Abandon(remedy);
        if (remedy == Remedy::None)
            freeInput = nullptr;
        else if (!freeInput)
            freeInput = Services().input.OverrideInputBlock();
        if (remedy == Remedy::Suspend) SuspendPendingHighlights();
    }
}

// The workshop starts the lesson again. Until then, the player may stay in a window to which the game has led them.
void TutorialHolder::Abandon(Remedy remedy) {
    const bool isInWorkshop = Services().sceneLoader.CurrentScene() == SceneName::Workshop;
    if ((remedy == Remedy::Restart || !isInWorkshop) && !Services().ui.IsTopWindow(UIId::WorkshopHUD))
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
    // First, because the next nodes may report, too, or end the lesson.
    if (const auto* analytic = node->As<AnalyticNode>())
        onSendAnalytic.Raise(analytic->eventName.String(), analytic->appAnalyticsEventName.String());
    for (TutorialNode* next : std::vector(node->outputs)) StartBranch(*next);
    const auto* const completed = node->As<CompletedNode>();
    if (!completed) co_return;
    if (completed->tutorialType != TutorialType::None) onSaved.Raise(completed->tutorialType);
    if (completed->isLastNode) onTutorialCompleted.Raise(completed->tutorialType); // must be last: it ends this flow
}

bool TutorialHolder::AreClickTargetsAvailable() const {
    return std::ranges::all_of(_running | kWaitingForTap, [](const TutorialNode* node) {
        return node->awaited.consecutiveBlockedTaps < kMaxConsecutiveBlockedTaps &&
               IsTargetVisible(FindTarget(node->awaited.target));
    });
}

// A target that never appears is probably misspelt in the lesson's file.
void TutorialHolder::LogMissingTargets() {
    std::erase_if(_missing, [this](const auto& missing) { return !HasItem(_running, missing.first); });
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
                        SuggestNames(name, std::move(names))));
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
