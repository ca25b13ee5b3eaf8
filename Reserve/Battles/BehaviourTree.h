// Behaviours of enemies as designers can write them: conditions that lead to other nodes, and what is done in the end.
// No battle asks them yet; its enemies are played by `BattleAi`.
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
    std::vector<AbilityPtr> availableAbilities = {}; // filled by `IsCanUseAnyAbility`, which never takes any away
};

struct BehaviourNode {
    Text kind;                    // see the table in the source
    List<BehaviourNode> children; // of a condition: when it holds, and when it doesn't

    // What the kinds ask for
    int positionNumber = 1;
    List<EffectId> skillEffects;
    EffectOperator operatorType{};
    bool includeItself = false;
    float value = 0;
    float percentage = 0;
    List<AbilityId> abilities;
    List<Text> unitsInSquad;
    UnitSide side{};
    bool isCountInRelationToHp = true; // else by the points themselves
    float chanceOfFailure = 0.5f;
    Text message;

    // Refuses an unknown kind.
    NodeState Update(BehaviourContext& context) const;

    static void Describe(Record<BehaviourNode>& record);
};

// Once its root has finished, the result stays.
struct BehaviourTree {
    BehaviourNode root;
    NodeState state = NodeState::Running;

    NodeState Update(BehaviourContext& context) {
        if (state == NodeState::Running) state = root.Update(context);
        return state;
    }
};

} // namespace vettle
