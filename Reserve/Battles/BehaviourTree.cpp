#include "Reserve/Battles/BehaviourTree.h"

#include "Gameplay/Battles/EnemyTeam.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Records/Record.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/Robots/RobotContainer.h"

namespace vettle {
namespace {

using Branch = BehaviourNode;
using Context = BehaviourContext;

// The units that the conditions examine

const UnitPtr& Current(const Context& context) { return context.enemy.currentRobot; }
int CurrentIndex(const Context& context) { return context.enemy.GetRobotIndex(*Current(context)); }
Units Neighbours(const Context& context, int distance) {
    return context.enemy.GetNeighborByDistance(CurrentIndex(context), distance);
}
const Units& Opponents(const Context& context) { return context.enemy.Opponent().units; }

float HpShare(const Unit& unit) { return unit.hp.GetCurrentHp() / unit.hp.GetDefaultHp(); }
auto HasAtMostPercent(const Branch& node) {
    return [&node](const UnitPtr& unit) { return HpShare(*unit) * 100 <= node.percentage; };
}

bool IsUnderEffects(const Branch& node, const Unit& unit) {
    const auto& effects = unit.skills.GetSkillEffects();
    const auto isListed = [&](const SkillEffectPtr& effect) {
        return node.skillEffects.Contains(effect->config->effectId);
    };
    if (effects.empty()) return false;
    return node.operatorType == EffectOperator::And ? std::ranges::all_of(effects, isListed)
                                                    : std::ranges::any_of(effects, isListed);
}

bool Reaches(const Context& context, const AbilityContainer& ability) {
    const int distance = ability.staticData ? ability.staticData->distance : 0;
    return distance - (ability.Config().skillType == SkillType::Attack ? CurrentIndex(context) : 0) >= 1;
}

bool CollectAvailableAbilities(Context& context) {
    auto& available = context.availableAbilities;
    for (const AbilityPtr& ability : Current(context)->container->GetSkills()) {
        if (ability->IsCooldown()) continue;
        const SkillType type = ability->Config().skillType;
        const int distance = ability->staticData ? ability->staticData->distance : 0;
        if ((type == SkillType::Attack && Reaches(context, *ability)) ||
            (type == SkillType::Buff && !Neighbours(context, distance).empty()))
            available.insert(available.begin(), ability);
    }
    return !available.empty();
}

// The unit with the most or the fewest hit points, among the first unit and the neighbours of the current robot.
struct Extreme {
    UnitPtr unit;
    int neighbour = 0; // its index among the neighbours
};
Extreme FindExtreme(const Branch& node, const Context& context, bool isMax) {
    Extreme best{context.enemy.units.front()};
    const Units neighbours = Neighbours(context, 1);
    const auto isBeyond = [isMax](float a, float b) { return isMax ? a > b : a < b; };
    for (int i = 0; i < std::ssize(neighbours); ++i) {
        const UnitPtr& unit = neighbours[static_cast<std::size_t>(i)];
        const bool isBetter =
            node.isCountInRelationToHp
                ? isBeyond(HpShare(*unit), HpShare(*best.unit))
                : isBeyond(unit->hp.GetCurrentHp(), best.unit->hp.GetCurrentHp()) && HpShare(*best.unit) < 1;
        if (isBetter) best = {unit, i};
    }
    return best;
}
bool IsExtremeAt(const Branch& node, const Context& context, UnitSide side, bool isMax) {
    const Extreme extreme = FindExtreme(node, context, isMax);
    if (side == UnitSide::Itself) return extreme.unit == Current(context);
    if (context.enemy.units.size() < 2) return false;
    return side == UnitSide::Upper ? CurrentIndex(context) < extreme.neighbour
                                   : extreme.neighbour < CurrentIndex(context);
}

// The kinds of nodes

struct Condition {
    std::string_view kind;
    bool (*isTrue)(const Branch&, Context&);
};
constexpr std::array kConditions{
    Condition{"IsOnThePosition",
              [](const Branch& node, Context& context) {
                  return std::abs(node.positionNumber - 1) == Current(context)->positionIndex;
              }},
    Condition{"IsUnderEffect",
              [](const Branch& node, Context& context) {
                  return std::ranges::any_of(Neighbours(context, 1), [&](const UnitPtr& unit) {
                      return (node.includeItself || unit != Current(context)) && IsUnderEffects(node, *unit);
                  });
              }},
    Condition{"IsEnemyUnderEffect",
              [](const Branch& node, Context& context) {
                  return std::ranges::any_of(Opponents(context),
                                             [&](const UnitPtr& unit) { return IsUnderEffects(node, *unit); });
              }},
    Condition{"IsAmountOfAllyInSquadIncludingItselfEqualValue",
              [](const Branch& node, Context& context) {
                  return static_cast<float>(context.enemy.units.size()) == node.value;
              }},
    Condition{"IsAmountOfEnemiesInSquadEqualValue",
              [](const Branch& node, Context& context) {
                  return static_cast<float>(Opponents(context).size()) == node.value;
              }},
    Condition{"IsAnAllyUnitInTheSquad",
              [](const Branch& node, Context& context) {
                  return std::ranges::any_of(context.enemy.units,
                                             [&](const UnitPtr& unit) { return node.unitsInSquad.Contains(unit->id); });
              }},
    Condition{"IsAnyAllyHasHpLessThanPercentage",
              [](const Branch& node, Context& context) {
                  return std::ranges::any_of(Neighbours(context, 3), HasAtMostPercent(node));
              }},
    Condition{"IsAnyEnemyHasHpLessThanPercentage",
              [](const Branch& node, Context& context) {
                  return std::ranges::any_of(Opponents(context), HasAtMostPercent(node));
              }},
    Condition{"IsAnyEnemyHasHpLessThanValue",
              [](const Branch& node, Context& context) {
                  return std::ranges::any_of(
                      Opponents(context), [&](const UnitPtr& unit) { return unit->hp.GetCurrentHp() <= node.value; });
              }},
    Condition{"IsItselfHasHpLessThanPercentage",
              [](const Branch& node, Context& context) { return HasAtMostPercent(node)(Current(context)); }},
    Condition{"IsCanUseAbility",
              [](const Branch& node, Context& context) {
                  return std::ranges::any_of(Current(context)->container->GetSkills(), [&](const AbilityPtr& ability) {
                      return !ability->IsCooldown() && Reaches(context, *ability) &&
                             node.abilities.Contains(ability->Config().abilityId);
                  });
              }},
    Condition{"IsCanUseAnyAbility", [](const Branch&, Context& context) { return CollectAvailableAbilities(context); }},
    Condition{"IsUpperAllyHasMoreHpThanItself",
              [](const Branch& node, Context& context) { return IsExtremeAt(node, context, UnitSide::Upper, true); }},
    Condition{"IsBottomAllyHasMoreHpThanItself",
              [](const Branch& node, Context& context) { return IsExtremeAt(node, context, UnitSide::Bottom, true); }},
    Condition{"IsHasTheLeastHpInTheSquad",
              [](const Branch& node, Context& context) { return IsExtremeAt(node, context, node.side, false); }},
    Condition{"IsHasTheMostHpInTheSquad",
              [](const Branch& node, Context& context) { return IsExtremeAt(node, context, node.side, true); }},
};

struct BehaviourAction {
    std::string_view kind;
    NodeState (*execute)(const Branch&, Context&);
};
constexpr std::array kActions{
    BehaviourAction{"Action", [](const Branch&, Context&) { return NodeState::Success; }},
    BehaviourAction{"Breakpoint",
                    [](const Branch&, Context&) {
                        LogInfo("Trigging Breakpoint");
                        return NodeState::Success;
                    }},
    // Battles have no such stance yet.
    BehaviourAction{"DefenceStance", [](const Branch&, Context&) { return NodeState::Success; }},
    BehaviourAction{"Finish", [](const Branch&, Context&) { return NodeState::Success; }},
    BehaviourAction{"Log",
                    [](const Branch& node, Context&) {
                        LogInfo(node.message.String());
                        return NodeState::Success;
                    }},
    BehaviourAction{"RandomFailure", // it fails if the random value is higher: 0.8 fails one time in five
                    [](const Branch& node, Context&) {
                        return Loop::Current().random.Value() > node.chanceOfFailure ? NodeState::Failure
                                                                                     : NodeState::Success;
                    }},
    BehaviourAction{"SkipTurn",
                    [](const Branch&, Context& context) {
                        context.enemy.SkipTurn();
                        return NodeState::Success;
                    }},
};

NodeState UpdateChild(const Branch& node, int index, Context& context) {
    return index < node.children.Size() ? node.children[index].Update(context) : NodeState::Failure;
}

} // namespace

NodeState BehaviourNode::Update(BehaviourContext& context) const {
    if (kind == "Succeed") {
        const NodeState state = UpdateChild(*this, 0, context);
        return state == NodeState::Failure ? NodeState::Success : state;
    }
    const auto condition = std::ranges::find(kConditions, kind.View(), &Condition::kind);
    if (condition != kConditions.end()) return UpdateChild(*this, condition->isTrue(*this, context) ? 0 : 1, context);
    const auto action = std::ranges::find(kActions, kind.View(), &BehaviourAction::kind);
    if (action == kActions.end()) throw std::invalid_argument("no such node of a behaviour: " + kind.String());
    return action->execute(*this, context);
}

void BehaviourNode::Describe(Record<BehaviourNode>& record) {
    record.Member(1, "kind", &BehaviourNode::kind);
    record.Member(2, "children", &BehaviourNode::children);
    record.Member(3, "positionNumber", &BehaviourNode::positionNumber);
    record.Member(4, "skillEffects", &BehaviourNode::skillEffects);
    record.Member(5, "operatorType", &BehaviourNode::operatorType);
    record.Member(6, "includeItself", &BehaviourNode::includeItself);
    record.Member(7, "value", &BehaviourNode::value);
    record.Member(8, "percentage", &BehaviourNode::percentage);
    record.Member(9, "abilities", &BehaviourNode::abilities);
    record.Member(10, "unitsInSquad", &BehaviourNode::unitsInSquad);
    record.Member(11, "side", &BehaviourNode::side);
    // The saved name has a Cyrillic letter.
    record.Member(12, "isСountInRelationToHp", &BehaviourNode::isCountInRelationToHp);
    record.Member(13, "chanceOfFailure", &BehaviourNode::chanceOfFailure);
    record.Member(14, "message", &BehaviourNode::message);
}

} // namespace vettle
