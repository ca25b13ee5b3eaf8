// Nodes that wait for battle events or control the battle.
#include "Features/Tutorial/Nodes/Taps.h"
#include "Features/Tutorial/TextPanel.h"
#include "Gameplay/Battles/Battle.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Services/Events/EventService.h"
#include "Services/GameServices.h"
#include "Services/Map/MapService.h"
#include "Services/Robots/AbilityService.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Scene/SceneLoader.h"
#include "UI/Windows/HubRedirectWorkaround.h"

namespace vettle {

static void Block(const Units& units, bool isBlocked) {
    for (const UnitPtr& unit : units) unit->isBlockClick = isBlocked;
}
static void BlockAll(Battle& battle, bool isBlocked) {
    Block(battle.enemy->units, isBlocked);
    Block(battle.player.units, isBlocked);
}

void UnblockAll(Battle& battle) { BlockAll(battle, false); }

void BlockEnemies(const TutorialNode& node, bool isBlocked) {
    if (const auto battle = node.battle.lock()) Block(battle->enemy->units, isBlocked);
}

// The name ends with the unit's first position index: "EnemyRobot_1" is the second enemy. The player's robots move up
// when another one is destroyed, but keep their names.
static UnitPtr FindUnitOf(const BattleTeam& team, std::string_view name) {
    const auto found = std::ranges::find_if(team.units, [&](const UnitPtr& unit) {
        return name.ends_with("_" + std::to_string(unit->initialPositionIndex));
    });
    return found == team.units.end() ? nullptr : *found;
}

static bool IsWithin(const Node& node, std::string_view name) {
    const Node* above = &node;
    while (above && above->name != name) above = above->Parent();
    return above != nullptr;
}

struct UnitClickNode {
    static constexpr bool leavesInputOff = true;
    Team team = Team::Enemy;
    Text clickObjectName;

    static void Describe(Record<UnitClickNode>& record);
};
VETTLE_DESCRIBE(UnitClickNode, team, clickObjectName);

// Completes when the battle has accepted the tap and uses the selected ability on the unit.
static Task<> Run(TutorialNode& node, UnitClickNode click) {
    node.isCompleted = false;
    node.awaited = {WaitsFor::Tap, click.clickObjectName.String()};
    node.battle = Services().tutorial.GetBattle();
    Services().input.UpdateInputState(true);
    if (const auto battle = node.battle.lock()) {
        Block(battle->TeamOf(click.team).units, true);
        if (const UnitPtr target = FindUnitOf(battle->TeamOf(click.team), click.clickObjectName))
            target->isBlockClick = false;
    }
    co_await Until([&] {
        const auto hits = ReadTap(node);
        const auto battle = node.battle.lock();
        // The darkness covers the robot's view, so the tap is passed to the battle here.
        const Node* const hit = battle && hits ? FindTappedCollider(*hits) : nullptr;
        if (hit && IsWithin(*hit, click.clickObjectName))
            if (const UnitPtr target = FindUnitOf(battle->TeamOf(click.team), click.clickObjectName))
                battle->ClickUnit(target);
        return !battle ||
               (!battle->isCanTakeAction && battle->player.selectedUnit &&
                battle->player.selectedUnit == FindUnitOf(battle->TeamOf(click.team), click.clickObjectName));
    });
    Services().tutorial.MarkPlayerAction();
    Services().input.UpdateInputState(false);
    co_await HidePanelsAsync({}, TextsHiddenAfter(node));
    node.Complete();
}

struct UnitsClickDisableNode : NoParameters {};
static void Run(TutorialNode& node, const UnitsClickDisableNode&) {
    node.isCompleted = false;
    if (const auto battle = Services().tutorial.GetBattle()) BlockAll(*battle, true);
}

struct UnitsClickStateNode {
    bool state = false;

    static void Describe(Record<UnitsClickStateNode>& record);
};
VETTLE_DESCRIBE(UnitsClickStateNode, state);
static void Run(TutorialNode& node, const UnitsClickStateNode& change) {
    node.battle = Services().tutorial.GetBattle();
    if (const auto battle = node.battle.lock()) BlockAll(*battle, !change.state);
    node.Complete();
}

struct InitializeBattleNode : NoParameters {};
static void Run(TutorialNode& node, const InitializeBattleNode&) {
    node.battle = Services().tutorial.GetBattle();
    node.Complete();
}

struct VictoryNode : NoParameters {};
static void Run(TutorialNode& node, const VictoryNode&) {
    node.isCompleted = false;
    node.scope.Add(
        Services().events.On<EventType::OnVictory>().Listen([&node](const EventType::OnVictory&) { node.Complete(); }));
}

struct DefeatNode {
    List<TutorialType> completedTutorial; // saved as completed after the defeat

    static void Describe(Record<DefeatNode>& record);
};
VETTLE_DESCRIBE(DefeatNode, completedTutorial);
static void Run(TutorialNode& node, const DefeatNode& defeat) {
    node.isCompleted = false;
    const auto onLost = [&node, defeat] {
        if (node.isCompleted) return;
        for (const TutorialType type : defeat.completedTutorial) Services().tutorial.CompleteTutorial(type);
        node.Complete();
    };
    node.scope.Add(
        Services().events.On<EventType::OnDefeat>().Listen([onLost](const EventType::OnDefeat&) { onLost(); }));
    node.scope.Add( // retreating is a defeat, too
        Services().events.On<EventType::OnRetreat>().Listen([onLost](const EventType::OnRetreat&) { onLost(); }));
}

struct AbilityEventCompletedNode : NoParameters {};
static void Run(TutorialNode& node, const AbilityEventCompletedNode&) {
    node.isCompleted = false;
    if (const auto battle = Services().tutorial.GetBattle())
        node.scope.Add(battle->onEffectComplete.Listen([&node](const UnitPtr&) { node.Complete(); }));
}

struct ActionTarget {
    int unitPosition = 1;       // counted from 1, on the opposing team
    int damageValue = 0;        // not used: the battle calculates the damage
    bool isCriticalHit = false; // not used

    static void Describe(Record<ActionTarget>& record);
};
VETTLE_DESCRIBE(ActionTarget, unitPosition, damageValue, isCriticalHit);

struct ActionNode {
    static constexpr bool leavesInputOff = true;
    Team team{};
    DataRef<SkeletonStaticData> skeletonStaticData;
    int unitPosition = 1;
    float actionDelay = 0;
    DataRef<AbilityStaticData> abilityStaticData; // required for an enemy
    List<ActionTarget> unitsActionParameters;

    static void Describe(Record<ActionNode>& record);
};
VETTLE_DESCRIBE(ActionNode, team, skeletonStaticData, unitPosition, actionDelay, abilityStaticData,
                unitsActionParameters);

static void Check(const ActionNode& action) {
    if (action.team == Team::Enemy && !action.abilityStaticData)
        throw std::invalid_argument("an enemy needs an abilityStaticData to use");
}

// The player's robots have their own copy of the static data, so the ids are compared. Enemy skeletons have no id.
static bool HasSkeleton(const Unit& unit, const SkeletonStaticData* skeleton) {
    const SkeletonStaticData* const worn = unit.container->GetSkeletonStaticData();
    const bool hasId = worn && skeleton && !worn->templateId.IsEmpty();
    return worn == skeleton || (hasId && worn->templateId == skeleton->templateId);
}

static Units FindVictims(Battle& battle, const TutorialNode& node, const ActionNode& action) {
    Units victims;
    const Units& others = battle.TeamOf(action.team).Opponent().units;
    for (const ActionTarget& target : action.unitsActionParameters) {
        if (target.unitPosition >= 1 && target.unitPosition <= static_cast<int>(others.size()))
            victims.push_back(others[target.unitPosition - 1]);
        else
            LogError(node.place + ": there is no robot at position " + std::to_string(target.unitPosition));
    }
    return victims;
}

// Gives the next turn to one robot. An enemy uses the given ability on the given targets; with the player's robot the
// player chooses.
static Task<> Run(TutorialNode& node, ActionNode action) {
    node.isCompleted = false;
    Services().input.UpdateInputState(false);
    Services().events.Raise(EventType::OnSkillUpdate{});
    const std::shared_ptr<Battle> battle = Services().tutorial.GetBattle();
    if (!battle) co_return node.Complete();
    const Units& side = battle->TeamOf(action.team).units;
    const auto found = std::ranges::find_if(side, [&](const UnitPtr& unit) {
        return unit->positionIndex + 1 == action.unitPosition && HasSkeleton(*unit, action.skeletonStaticData.Get());
    });
    battle->isCanNotProceed = true;
    if (found == side.end()) co_return node.Complete();

    const UnitPtr actor = *found;
    std::erase(battle->roundSequence, actor);
    battle->roundSequence.insert(battle->roundSequence.begin(), actor);
    const Units victims = FindVictims(*battle, node, action);
    battle->currentRobot = actor;
    if (action.team == Team::Player) actor->container->ResetSkillsCooldown(); // otherwise the robot might skip its turn
    battle->DisableRobotsMarkers();
    actor->UpdateMarker(true);
    co_await Delay(Seconds(action.actionDelay), Clock::Real);

    battle->isCanNotProceed = false;
    bool isDone = false;
    const Subscription ended = battle->onEffectComplete.Listen([&isDone](const UnitPtr&) { isDone = true; });
    if (action.team == Team::Player)
        battle->UpdateState(FightState::StartTurn);
    else
        battle->enemy->StartExecutingAttackAbilityWithFixedTargets(
            actor, Services().abilities.GetAbilityContainerById(action.abilityStaticData->id, 0), victims);
    co_await Until([&] { return isDone; });
    Services().events.Raise(EventType::OnSkillUpdate{});
    node.Complete();
}

struct StartBattleFlow {
    int turnIndex = 0;

    static void Describe(Record<StartBattleFlow>& record);
};
VETTLE_DESCRIBE(StartBattleFlow, turnIndex);
static Task<> Run(TutorialNode& node, StartBattleFlow flow) {
    node.isCompleted = false;
    const std::shared_ptr<Battle> battle = Services().tutorial.GetBattle();
    if (battle) BlockAll(*battle, false);
    for (int frame = 0; frame < 3; ++frame) co_await NextFrame();
    if (battle) battle->Proceed(flow.turnIndex);
    node.Complete();
}

struct StopBattleFlow : NoParameters {};
static void Run(TutorialNode& node, const StopBattleFlow&) {
    if (const auto battle = Services().tutorial.GetBattle()) battle->isCanNotProceed = true;
    node.Complete();
}

struct LoadLevelNode {
    SceneName sceneName{};

    static void Describe(Record<LoadLevelNode>& record);
};
VETTLE_DESCRIBE(LoadLevelNode, sceneName);
static void Run(TutorialNode& node, const LoadLevelNode& level) {
    Services().states.Enter<LoadLevelState>(level.sceneName);
    node.Complete();
}

struct CompletePVELevelNode {
    MapSectorType sectorType{};
    int level = 1;

    static void Describe(Record<CompletePVELevelNode>& record);
};
VETTLE_DESCRIBE(CompletePVELevelNode, sectorType, level);
static void Run(TutorialNode& node, const CompletePVELevelNode& completed) {
    constexpr int kAllStars = 3;
    Services().map.CompletePveLevel(completed.sectorType, completed.level, kAllStars);
    node.Complete();
}

struct SetMapSectorNode {
    MapSectorType sectorType{};

    static void Describe(Record<SetMapSectorNode>& record);
};
VETTLE_DESCRIBE(SetMapSectorNode, sectorType);
static void Run(TutorialNode& node, const SetMapSectorNode& sector) {
    node.isCompleted = false;
    Services().map.SetCurrentMapType(sector.sectorType);
}

struct SkipHubWindow : NoParameters {};
static void Run(TutorialNode&, const SkipHubWindow&) { Services().hubRedirect.SetActive(false); }

VETTLE_ENUM(LessonCondition, IsAllEnemyUnitsDestroyed = 0, IsAllPlayerUnitsDestroyed = 1, IsSceneLoaded = 4,
            IsLevelCompleted = 5);

struct IsConditionNode {
    LessonCondition condition{};
    SceneName scene{};  // for `IsSceneLoaded`
    int levelIndex = 0; // for `IsLevelCompleted`

    static void Describe(Record<IsConditionNode>& record);
};
VETTLE_DESCRIBE(IsConditionNode, condition, scene, levelIndex);

static bool IsDefeated(const BattleTeam& side) {
    return std::ranges::all_of(side.units, &Unit::IsUnavailableForAttack);
}

static void CompleteOnDefeat(TutorialNode& node, Team side) {
    const std::shared_ptr<Battle> battle = node.battle.lock();
    if (!battle) return;
    node.scope.Add(battle->onRobotDestroyed.Listen([&node, side](const UnitPtr& unit) {
        if (IsDefeated(unit->battle.TeamOf(side))) node.Complete();
    }));
}

static void Run(TutorialNode& node, const IsConditionNode& wanted) {
    node.isCompleted = false;
    GameServices& services = Services();
    switch (wanted.condition) {
    case LessonCondition::IsAllEnemyUnitsDestroyed: return CompleteOnDefeat(node, Team::Enemy);
    case LessonCondition::IsAllPlayerUnitsDestroyed: return CompleteOnDefeat(node, Team::Player);
    case LessonCondition::IsSceneLoaded:
        if (services.sceneLoader.CurrentScene() == wanted.scene) return node.Complete();
        return node.scope.Add(services.events.On<EventType::OnSceneLoaded>().Listen(
            [&node, wanted](const EventType::OnSceneLoaded& loaded) {
                if (loaded.sceneName == wanted.scene) node.Complete();
            }));
    case LessonCondition::IsLevelCompleted:
        return node.scope.Add(
            services.events.On<EventType::OnVictory>().Listen([&node, wanted](const EventType::OnVictory&) {
                if (Services().map.GetOpenedLevelsCount() == wanted.levelIndex) node.Complete();
            }));
    }
}

NodeClasses BattleNodes() {
    return {NodeClass::Of<UnitClickNode>(),
            NodeClass::Of<UnitsClickDisableNode>(),
            NodeClass::Of<UnitsClickStateNode>(),
            NodeClass::Of<InitializeBattleNode>(),
            NodeClass::Of<VictoryNode>(),
            NodeClass::Of<DefeatNode>(),
            NodeClass::Of<AbilityEventCompletedNode>(),
            NodeClass::Of<ActionNode>(),
            NodeClass::Of<StartBattleFlow>(),
            NodeClass::Of<StopBattleFlow>(),
            NodeClass::Of<LoadLevelNode>(),
            NodeClass::Of<CompletePVELevelNode>(),
            NodeClass::Of<SetMapSectorNode>(),
            NodeClass::Of<SkipHubWindow>(),
            NodeClass::Of<IsConditionNode>()};
}

} // namespace vettle
