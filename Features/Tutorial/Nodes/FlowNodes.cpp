// Nodes that start and end a lesson, wait, play a dialogue, or prepare the player for a tutorial phase.
#include "Features/Battle/UnseenVictory.h"
#include "Features/Start/ReloadGameService.h"
#include "Features/Tutorial/TutorialNodes.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Values/Format.h"
#include "Services/GameServices.h"
#include "Services/Player/CurrencyService.h"
#include "Services/Player/INarrativeService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Scene/SceneLoader.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Tutorial/TutorialActions.h"
#include "SharedCode/Tutorial/TutorialConfigs.h"
#include "SharedCode/Tutorial/TutorialData.h"
#include "UI/Windows/Foreground.h"

namespace vettle {

VETTLE_DESCRIBE(StartNode, savedAs);

static Task<> Run(TutorialNode& node, StartNode start) {
    node.isCompleted = false;
    if (Foreground::Now().isPopupOpen) {
        Services().tutorial.SetSuspended(true);
        co_await Until([] { return !Foreground::Now().isPopupOpen; });
        Services().tutorial.SetSuspended(false);
    }
    if (Services().sceneLoader.CurrentScene() == SceneName::Workshop) co_await ShowUnseenVictoryAsync({});
    Services().input.UpdateInputState(false);
    Services().input.UpdateLongTouchState(false);
    if (!start.savedAs.IsEmpty()) (void)Services().backend.ExecuteAction(AddCompletedTutorialAction(start.savedAs));
    node.Complete();
}

struct DelayNode {
    static constexpr bool leavesInputOff = true;
    float value = 0; // in seconds

    static void Describe(Record<DelayNode>& record);
};
VETTLE_DESCRIBE(DelayNode, value);

static Task<> Run(TutorialNode& node, DelayNode delay) {
    Services().input.UpdateInputState(false);
    node.isCompleted = false;
    co_await Delay(Seconds(delay.value), Clock::Real);
    node.Complete();
}

VETTLE_DESCRIBE(DialogueNode, narrativeStaticData);

static void Check(const DialogueNode& dialogue) {
    if (!dialogue.narrativeStaticData) throw std::invalid_argument("the node needs a narrativeStaticData");
}

// A restarted lesson does not play the dialogue again.
static void Run(TutorialNode& node, const DialogueNode& dialogue) {
    node.isCompleted = false;
    const std::string seen = "Story_" + dialogue.narrativeStaticData.Key().String();
    if (Services().backend.Player().Tutorial().IsTutorialCompleted(seen)) return node.Complete();
    Services().input.UpdateInputState(true);
    node.scope.Add(Services().narrative.onComplete.Listen([&node, seen](NarrativeType) {
        if (std::exchange(node.isCompleted, true)) return;
        (void)Services().backend.ExecuteAction(AddCompletedTutorialAction(seen));
        Services().input.UpdateInputState(false);
    }));
    Services().narrative.PlayDialogue(*dialogue.narrativeStaticData);
}

struct SaveVideoNode : NoParameters {};
static void Run(TutorialNode& node, const SaveVideoNode&) { node.Complete(); }

struct SyncTutorialStepStateNode {
    MainTutorialPhase phase{};

    static void Describe(Record<SyncTutorialStepStateNode>& record);
};
VETTLE_DESCRIBE(SyncTutorialStepStateNode, phase);

static bool IsSessionLost() { return Services().backend.ConnectionHealth() == ConnectionHealthType::NotConnected; }

// Reloads the game after the first failure. After the second one, marks the lesson as completed so that the player can
// continue.
static void HandleFailedSync(TutorialNode& node, MainTutorialPhase phase, const ActionOutcome& result) {
    GameServices& services = Services();
    const TutorialData& tutorial = services.backend.Player().Tutorial();
    std::string ids;
    for (const Text& id : tutorial.ids) ids += (ids.empty() ? "" : ", ") + id.String();
    LogError(Format("{0} {1} failed: {2}, mainTutorialPhase: {3}, ids: {4}", "SyncTutorialStepStateAction", phase,
                    result.Name(), tutorial.mainTutorialPhase, ids));
    if (node.memory->reloadedFailedPhases.insert(phase).second)
        return services.reloadGame.RequestReload(Format("tutorial step {0} sync failed", phase));
    services.tutorial.CompleteTutorial(services.tutorial.GetCurrentTutorialType());
    services.tutorial.TerminateTutorial();
}

static void Run(TutorialNode& node, const SyncTutorialStepStateNode& sync) {
    node.isCompleted = false;
    if (IsSessionLost()) return; // the next session restarts the lesson
    GameServices& services = Services();
    const ActionOutcome result = services.backend.ExecuteAction(
        SyncTutorialStepStateAction(sync.phase, services.robots.CreateRobotId(), services.robots.CreateRobotName()));
    if (result != ActionResult::Success) return HandleFailedSync(node, sync.phase, result);
    services.robots.ReloadFromModel();
    node.Complete();
}

struct CurrencyNode { // tops up a currency to the amount with which `phase` starts
    CurrenciesType currency{};
    MainTutorialPhase phase{};

    static void Describe(Record<CurrencyNode>& record);
};
VETTLE_DESCRIBE(CurrencyNode, currency, phase);

static void Check(const CurrencyNode& wanted) {
    if (wanted.currency == CurrenciesType::None || wanted.currency == CurrenciesType::XP)
        throw std::invalid_argument("the node needs a currency that can be given; experience comes with a reward");
    if (wanted.phase == MainTutorialPhase::None)
        throw std::invalid_argument("the node needs the phase that defines the amount");
}

static void Run(TutorialNode& node, const CurrencyNode& wanted) {
    CurrencyService& currencies = Services().currencies;
    const auto* const start = Services().backend.Player().Config().tutorialStepRewards.Find(wanted.phase);
    const int missing = (start ? start->AmountOf(wanted.currency) : 0) - currencies.GetAmount(wanted.currency);
    if (missing > 0) (void)currencies.TryAdd(wanted.currency, missing, ItemType::Tutorial);
    node.Complete();
}

void CompletedNode::Describe(Record<CompletedNode>& record) {
    record.Member("tutorialType", &CompletedNode::tutorialType);
    record.Member("isLastNode", &CompletedNode::isLastNode);
}

static Task<> Run(TutorialNode& node, CompletedNode completed) {
    node.isCompleted = false;
    co_await Until([] { return !IsSessionLost(); });
    if (completed.isLastNode) {
        Services().input.UpdateInputState(true);
        Services().input.UpdateLongTouchState(true);
    }
    node.Complete();
}

NodeClasses FlowNodes() {
    return {NodeClass::Of<StartNode>(),    NodeClass::Of<DelayNode>(),     NodeClass::Of<CompletedNode>(),
            NodeClass::Of<DialogueNode>(), NodeClass::Of<SaveVideoNode>(), NodeClass::Of<SyncTutorialStepStateNode>(),
            NodeClass::Of<CurrencyNode>()};
}

} // namespace vettle
