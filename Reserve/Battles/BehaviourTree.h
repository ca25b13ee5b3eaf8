// Behaviours of enemies that designers can write: conditions lead to other nodes, and actions end a branch. Battles do
// not use them yet: `BattleAi` controls their enemies.
#pragma once

#include "Gameplay/Battles/BattlePresentation.h"
#include "Platform/Records/RecordFwd.h"
#include "Services/StaticData/StaticData.h"

namespace vettle {

class EnemyTeam;

VETTLE_ENUM(NodeState, Running = 0, Failure, Success);
VETTLE_ENUM(EffectOperator, Or = 0, And);
VETTLE_ENUM(UnitSide, Itself = 0, Bottom, Upper);

struct BehaviourContext {
    EnemyTeam& enemy;
    std::vector<AbilityPtr> availableAbilities = {}; // `IsCanUseAnyAbility` adds to it; it is never cleared
};

struct BehaviourNode {
    Text kind;                    // see the tables in the source file
    List<BehaviourNode> children; // of a condition: the first if it is true, the second if it is false

    // Parameters of the various kinds:
    int positionNumber = 1;
    List<EffectId> skillEffects;
    EffectOperator operatorType{};
    bool includeItself = false;
    float value = 0;
    float percentage = 0;
    List<AbilityId> abilities;
    List<Text> unitsInSquad;
    UnitSide side{};
    bool isCountInRelationToHp = true; // otherwise absolute values are compared
    float chanceOfFailure = 0.5f;
    Text message;

    // Throws if the kind is unknown.
    NodeState Update(BehaviourContext& context) const;

    static void Describe(Record<BehaviourNode>& record);
};

// Keeps its result once the root has finished.
struct BehaviourTree {
    BehaviourNode root;
    NodeState state = NodeState::Running;

    NodeState Update(BehaviourContext& context) {
        if (state == NodeState::Running) state = root.Update(context);
        return state;
    }
};

} // namespace vettle
