#include "Features/Tutorial/TutorialService.h"

#include "Features/Start/ReloadGameService.h"
#include "Features/Tutorial/TutorialNodes.h"
#include "Features/Tutorial/TutorialPanel.h"
#include "Features/Tutorial/TutorialResourceProvider.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/UI/Input.h"
#include "Platform/Values/Format.h"
#include "Services/Events/EventService.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Tutorial/TutorialActions.h"
#include "SharedCode/Tutorial/TutorialData.h"

namespace vettle {

TutorialService::TutorialService(MobileInput& input, EventService& events, ReloadGameService& reloadGame,
                                 ICustomAppStateManager& appState, BackendClient& backend)
    : _input(input), _events(events), _reloadGame(reloadGame), _backend(backend),
      _sessionStarted(appState.onSessionStarted.Listen<&TutorialService::OnSessionStarted>(*this)) {}

TutorialService::~TutorialService() { TearDown(); }

void TutorialService::Retain(IAssetResourceContainer& resourceContainer) {
    _resources = resourceContainer.GetResourceProvider<TutorialResourceProvider>();
    _startEvents.End();
    if (!_resources) return;
    for (const auto& [lesson, event] : _resources->StartEvents())
        _startEvents.Add(FindStartEvent(event)(*this, _events, [this, lesson = lesson] {
            if (IsLastPhaseCompleted()) Start(TutorialType::FeatureTutorial, lesson);
        }));
}

void TutorialService::Release() {
    _startEvents.End();
    _resources = nullptr;
}

bool TutorialService::IsCompleted(const std::string& lesson) const {
    const PlayerModel* const player = _backend.PlayerUnchecked();
    return player && player->Tutorial().IsTutorialCompleted(lesson);
}

bool TutorialService::IsTutorialCompleted(TutorialType type) const { return IsCompleted(ToName(type)); }

void TutorialService::StartTutorial(TutorialType type) { Start(type, ToName(type)); }

void TutorialService::Start(TutorialType type, const std::string& lesson) {
    if (_isActive || IsCompleted(lesson) || !_resources) return;
    const std::shared_ptr<TutorialGraph> graph = _resources->GetTutorialGraph(lesson);
    if (!graph || graph->nodes.empty()) return LogError(Format("[Tutorial] {0} has no nodes", lesson));

    nodeCounter = 0;
    onTutorialStarted.Raise(type);
    _backKey = _input.BlockBackKey();
    _type = type;
    _lesson = lesson;
    _isActive = true;
    Prepare(*graph);
    ListenToGlobalEvents(*graph);

    const std::shared_ptr<TutorialHolder> holder = std::make_shared<TutorialHolder>(
        graph, [this] { return _input.GetInputState() || isFtueIntroVideoInProgress; });
    _holder = holder;
    Listen(*holder); // must come first: `Start` may already complete the lesson
    holder->Start();
}

void TutorialService::Prepare(TutorialGraph& graph) {
    for (const auto& node : graph.nodes) {
        node->battle = GetBattle();
        node->memory = &_memory;
    }
}

void TutorialService::ListenToGlobalEvents(const TutorialGraph& graph) {
    std::set<std::string> names;
    for (const auto& node : graph.nodes)
        if (const auto* const waiting = node->As<GlobalEventsNode>()) names.insert(waiting->eventType.String());
    for (const std::string& name : names) {
        const GlobalEvent& event = FindGlobalEvent(name);
        _listening.Add(event.listen(
            _events, [this, type = event.type] { _lastGlobalEvents.insert_or_assign(type, ++_sequence); }));
    }
}

void TutorialService::Listen(TutorialHolder& holder) {
    _listening.Add(holder.onStuck.Listen<&TutorialService::OnStuck>(*this));
    _listening.Add(holder.onAbandoned.Listen<&TutorialService::TerminateTutorial>(*this));
    _listening.Add(holder.onSaved.Listen<&TutorialService::CompleteTutorial>(*this));
    _listening.Add(holder.onTutorialCompleted.Listen<&TutorialService::Complete>(*this));
    _listening.Add(holder.onTutorialStepCompleted.Listen(
        [this](const std::string& step) { onTutorialStepCompleted.Raise(_type, step); }));
    _listening.Add(holder.onSendAnalytic.Listen([this](const std::string& name, const std::string& appAnalyticsName) {
        onSendAnalytic.Raise(name, appAnalyticsName);
    }));
}

void TutorialService::CompleteTutorial(TutorialType type) {
    (void)_backend.ExecuteAction(AddCompletedTutorialAction(ToName(type)));
}

// All lessons with a start event share the type `FeatureTutorial`, so each is saved under its own name.
void TutorialService::Complete(TutorialType type) {
    if (_type == TutorialType::FeatureTutorial) (void)_backend.ExecuteAction(AddCompletedTutorialAction(_lesson));
    if (type != TutorialType::None && !IsTutorialCompleted(type))
        return; // not saved: the next session starts the lesson again
    End(type);
}

void TutorialService::End(TutorialType type) {
    TearDown();
    onTutorialCompleted.Raise(type == TutorialType::None ? _type : type);
    if (IsLastPhaseCompleted()) _backKey = nullptr;
}

void TutorialService::TearDown() {
    _isActive = false;
    _listening.End();
    if (const auto holder = std::exchange(_holder, nullptr)) {
        holder->Dispose();
        holder->Stop();
    }
    _input.UpdateInputState(true); // the lesson may have disabled both taps and long touches
    _input.UpdateLongTouchState(true);
    if (const auto battle = GetBattle()) UnblockAll(*battle);
    _lastGlobalEvents.clear();
    _lastEvents.clear();
    _lastPlayerAction = 0;
}

void TutorialService::TerminateTutorial() {
    featureUnlockDescriptor = nullptr;
    if (_isActive) End(_type);
}

void TutorialService::Abort() {
    if (_isActive) LogInfo(Format("[Tutorial] Abort {0}", _type));
    if (_holder) _holder->Stop();
    TearDown();
    TutorialCanvas().Destroy(); // panels that fade out would be visible in front of the curtain
    if (IsLastPhaseCompleted()) _backKey = nullptr;
    _type = TutorialType::None;
    SetActiveBattle({});
    nodeCounter = 0;
    _memory.sorting = 0;
    featureUnlockDescriptor = nullptr;
    isFtueIntroVideoInProgress = false;
}

void TutorialService::SetSuspended(bool isSuspended) {
    _backKey = isSuspended && IsLastPhaseCompleted() ? nullptr : _input.BlockBackKey();
}

void TutorialService::TriggerEvent(TutorialEvent event) {
    _lastEvents[event] = ++_sequence;
    onEventTriggered.Raise(event);
}

// Reloads the game at most once per lesson, so that a broken lesson can't cause endless reloads.
void TutorialService::OnStuck(const std::string& node) {
    const std::string reason = Format("[Tutorial] {0} is stuck after {1}", _type, node);
    if (IsTutorialCompleted(_type)) {
        LogError(reason);
        return TerminateTutorial();
    }
    _input.UpdateInputState(true);
    if (_memory.reloadedStuckTutorials.insert(_type).second)
        _reloadGame.RequestReload(reason);
    else
        LogError(reason);
}

// A new session restarts an uncompleted lesson by a reload. A completed lesson must not cause a reload: the player
// would lose the running battle or miss its rewards.
void TutorialService::OnSessionStarted() {
    if (!_isActive) return;
    if (_type == TutorialType::Autoplay) return TerminateTutorial(); // it would block the player's input in the battle
    if (!IsTutorialCompleted(_type)) _reloadGame.RequestReload(Format("[Tutorial] Session was lost during {0}", _type));
}

} // namespace vettle
