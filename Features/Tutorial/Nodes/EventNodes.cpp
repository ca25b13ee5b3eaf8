// Nodes that wait for an event.
#include "Features/Tutorial/TutorialNodes.h"
#include "Platform/Records/TypeOf.h"
#include "Platform/Values/SuggestNames.h"
#include "Services/Events/EventService.h"
#include "Services/GameServices.h"
#include "UI/Loading/LoadingCurtain.h"
#include "UI/Windows/UIService.h"

namespace vettle {

struct EventsNode {
    TutorialEvent eventType{};
    bool isCheckCounter = false; // of several that wait for the same event, only one has its turn
    int incrementEventCounter = 0;

    static void Describe(Record<EventsNode>& record);
};
VETTLE_DESCRIBE(EventsNode, eventType, isCheckCounter, incrementEventCounter);

// These end in the window in which the player has started them. All other events come from a window that opens.
constexpr std::array kAnimationEnds{
    TutorialEvent::ModuleAnimationCompleted,   TutorialEvent::ChestAnimationCompleted,
    TutorialEvent::WaveTransitionCompleted,    TutorialEvent::PlayerBattleEffectCompleted,
    TutorialEvent::EnemyBattleEffectCompleted, TutorialEvent::ResultScreenAnimationCompleted,
};

static void Run(TutorialNode& node, const EventsNode& waiting) {
    ITutorialService& tutorial = Services().tutorial;
    const bool isAnimation = HasItem(kAnimationEnds, waiting.eventType);
    node.awaited = {.what = WaitsFor::Reaction,
                    .window = isAnimation ? Services().ui.GetTopOpenedWindow() : UIId::None};
    if (waiting.isCheckCounter) ++tutorial.nodeCounter;
    node.isCompleted = !waiting.isCheckCounter && tutorial.WasTriggeredSincePlayerAction(waiting.eventType);
    node.scope.Add(tutorial.onEventTriggered.Listen([&node, &tutorial, waiting](TutorialEvent event) {
        const bool isItsTurn = !waiting.isCheckCounter || waiting.incrementEventCounter == tutorial.nodeCounter;
        if (isItsTurn && event == waiting.eventType) node.Complete();
    }));
}

VETTLE_DESCRIBE(GlobalEventsNode, eventType);

template <class... All> static std::vector<GlobalEvent> ListOf() {
    const auto nameOf = [](const std::string& type) { return type.substr(type.rfind('.') + 1); };
    return {GlobalEvent{nameOf(TypeName<All>()), typeid(All), [](EventService& events, std::function<void()> call) {
                            return events.On<All>().Listen([call = std::move(call)](const All&) { call(); });
                        }}...};
}

const GlobalEvent& FindGlobalEvent(std::string_view name, std::vector<std::string> others) {
    using namespace EventType;
    static const std::vector<GlobalEvent> all =
        ListOf<OnInitializeHUD, OnSelectUnit, OnStartBattle, OnUnitsUpdated, OnNextWave, OnNextRound, OnChangeTurn,
               OnSkillUpdate, OnSkillUsed, OnStartAttack, OnEndAttack, OnBattleEffectUpdate, BattleMovesCountUpdated,
               OnAutobattleUpdate, OnEnemyKilled, OnBossKilled, OnVictory, OnDefeat, OnRetreat, OnClickedUnit,
               OnClickedUnitEffectsBar, OnClickedUnitRemove, OnSceneLoaded, OnMainMapUpdateType, OnBackToLocalMap,
               OnGlobalDifficultyStateChanged, OnGlobalMapReady, OnLocalMapReady, OnTowerRoomChanged,
               WorkshopBackgroundAnimationLoaded, OnGachaChestDrop, OnTLEGachaChestDrop>();
    const auto found = std::ranges::find(all, name, &GlobalEvent::name);
    if (found != all.end()) return *found;
    for (const GlobalEvent& event : all) others.push_back(event.name);
    throw std::invalid_argument("there is no event " + std::string(name) + SuggestNames(name, std::move(others)));
}

StartEvent FindStartEvent(const std::string& name) {
    if (const auto event = FromName<TutorialEvent>(name))
        return [event](ITutorialService& tutorial, EventService&, std::function<void()> call) {
            return tutorial.onEventTriggered.Listen([event, call = std::move(call)](TutorialEvent raised) {
                if (raised == event) call();
            });
        };
    std::vector<std::string> others;
    for (const TutorialEvent event : ValuesOf<TutorialEvent>()) others.push_back(ToName(event));
    return [&event = FindGlobalEvent(name, std::move(others))](ITutorialService&, EventService& events,
                                                               std::function<void()> call) {
        return event.listen(events, std::move(call));
    };
}

static void Check(const GlobalEventsNode& waiting) { FindGlobalEvent(waiting.eventType); }

static void Run(TutorialNode& node, const GlobalEventsNode& waiting) {
    const GlobalEvent& event = FindGlobalEvent(waiting.eventType);
    node.isCompleted = Services().tutorial.WasGlobalEventTriggeredSincePlayerAction(event.type);
    node.scope.Add(event.listen(Services().events, [&node] { node.Complete(); }));
}

struct CurtainHideNode : NoParameters {};
static void Run(TutorialNode& node, const CurtainHideNode&) {
    node.isCompleted = false;
    node.scope.Add(Services().curtain.onHide.Listen([&node] { node.Complete(); }));
}

struct CurtainHideStartedNode : NoParameters {};
static void Run(TutorialNode& node, const CurtainHideStartedNode&) {
    node.isCompleted = false;
    node.scope.Add(Services().curtain.onHideStarted.Listen([&node] { node.Complete(); }));
}

NodeClasses EventNodes() {
    return {NodeClass::Of<EventsNode>(), NodeClass::Of<GlobalEventsNode>(), NodeClass::Of<CurtainHideNode>(),
            NodeClass::Of<CurtainHideStartedNode>()};
}

} // namespace vettle
