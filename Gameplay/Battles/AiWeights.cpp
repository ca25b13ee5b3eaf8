#include "Gameplay/Battles/AiWeights.h"

#include "Gameplay/Battles/BattleTeam.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/Format.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/Robots/RobotContainer.h"
#include "SharedCode/Abilities/ElementRules.h"
#include "SharedCode/Battles/AiConfig.h"

namespace vettle {

static std::vector<AiRobot> DescribeRobots(const Units& units) {
    std::vector<AiRobot> robots;
    robots.reserve(units.size());
    for (const UnitPtr& unit : units) {
        const CharacteristicsData characteristics = unit->container->GetCharacteristics();
        const float hp = unit->hp.GetCurrentHp(), maxHp = unit->hp.GetDefaultHp();
        robots.push_back({unit, hp, maxHp, unit->container->GetElementType(), characteristics,
                          RecalculatedPowerRobotData(*unit->container, characteristics, hp, maxHp)});
    }
    return robots;
}

AiDecision::AiDecision(const UnitPtr& acting, BattleTeam& team)
    : team(team), ownTeam(DescribeRobots(team.units)), opponents(DescribeRobots(team.Opponent().units)) {
    const auto own = std::ranges::find(ownTeam, acting, &AiRobot::unit);
    if (own == ownTeam.end()) throw std::invalid_argument("the robot that acts is not on its side");
    robot = &*own;
}

const AiRobot& AiDecision::Find(const UnitPtr& unit) const {
    const auto& side = unit->team == team.side ? ownTeam : opponents;
    return *std::ranges::find(side, unit, &AiRobot::unit);
}

// The steps. Each one returns the new weight of a move. The results depend on 32-bit floats and on this order.

namespace {

struct Move {
    float weight;
    const AbilityContainer& ability;
    const AiRobot& target;
    const AiDecision& decision;
    const AiConfig& config;
};

constexpr float kMaxEnemies = 3;

float PreferSplash(const Move& move, std::size_t reached, Fix32 multiplier) {
    if (!move.ability.IsSplash()) return move.weight;
    const float spread = std::sqrt(static_cast<float>(reached)) - 1;
    return move.weight * (spread * multiplier.ToFloat() / (std::sqrt(kMaxEnemies) - 1) + 1);
}

float GetRelevance(const Move& move, float difference, Fix32 multiplier) {
    const float distance = std::log(std::abs(difference) + 1);
    return move.weight * (1 / (distance * multiplier.ToFloat() + 1) + 1);
}

float GetMinDamage(const Move& move) { return move.ability.GetDamageRange(move.decision.robot->characteristics).min; }

float CompareElements(const Move& move) {
    const ElementComparisonResult result = CompareToElement(move.decision.robot->element, move.target.element);
    for (const auto& weight : move.config.elementComparisonWeights)
        if (weight->comparisonResult == result) return move.weight * weight->multiplier.ToFloat();
    LogError(Format("Couldn't find comparison result {0} multiplier. Using default multiplier {1}", result, 1));
    return move.weight;
}
float FocusOnHpLeft(const Move& move) {
    const float a = move.config.targetHpLeftAttackMultiplier.ToFloat();
    const float b = move.config.targetHpLeftAttackFocusParam.ToFloat();
    const float left = move.target.hp / move.target.maxHp;
    return a * move.weight *
           ((b + 1) * 0.5f * (1 - left) + (1 - b) * 0.5f * left * std::log(move.target.maxHp + 1) + 0.01f);
}
float PreferSplashAttack(const Move& move) {
    return PreferSplash(move, move.decision.opponents.size(), move.config.splashAttackMultiplier);
}
float PreferSplashKills(const Move& move) {
    if (!move.ability.IsSplash()) return move.weight;
    const float damage = GetMinDamage(move);
    const auto kills = static_cast<float>(
        std::ranges::count_if(move.decision.opponents, [&](const AiRobot& robot) { return robot.hp <= damage; }));
    return move.weight + move.weight * (std::sqrt(kills) * move.config.splashAttackKillsMultiplier.ToFloat() /
                                        std::sqrt(kMaxEnemies));
}
float PreferExactDamage(const Move& move) {
    return GetRelevance(move, move.target.hp - GetMinDamage(move), move.config.attackRelevanceMultiplier);
}

float PreferWounded(const Move& move) {
    return move.weight * ((move.target.maxHp - move.target.hp) / move.target.hp) *
           move.config.targetHpLeftHealMultiplier.ToFloat();
}
float WeighByTeamSize(const Move& move) {
    const auto left = static_cast<int>(move.decision.ownTeam.size());
    for (const auto& weight : move.config.unitsInPartyLeftWeights)
        if (weight->unitsLeft == left) return move.weight * weight->multiplier.ToFloat();
    LogError(Format("Couldn't find {0} units left param multiplier. Using default multiplier {1}", left, 1));
    return move.weight;
}
float PreferSplashHeal(const Move& move) {
    return PreferSplash(move, move.decision.ownTeam.size(), move.config.splashHealMultiplier);
}
float PreferExactHeal(const Move& move) {
    const float heal = move.ability.GetHealRange(move.decision.robot->characteristics).min;
    return GetRelevance(move, move.target.maxHp - move.target.hp - heal, move.config.healRelevanceMultiplier);
}

struct WeightStep {
    const char* name; // in analytics
    float (*execute)(const Move&);
};
constexpr std::array kAttackSteps{
    WeightStep{"ElementsComparisonMultiplierStep", CompareElements},
    WeightStep{"TargetHpLeftAttackMultiplierStep", FocusOnHpLeft},
    WeightStep{"SplashAttackMultiplierStep", PreferSplashAttack},
    WeightStep{"SplashAttackKillsMultiplierStep", PreferSplashKills},
    WeightStep{"AttackRelevanceMultiplierStep", PreferExactDamage},
};
constexpr std::array kHealSteps{
    WeightStep{"TargetHpLeftHealMultiplierStep", PreferWounded},
    WeightStep{"UnitsLeftInPartyMultiplierStep", WeighByTeamSize},
    WeightStep{"SplashHealMultiplierStep", PreferSplashHeal},
    WeightStep{"HealRelevanceMultiplierStep", PreferExactHeal},
};

void ApplyInitialWeights(std::span<MovePrediction> moves, SkillType type, const AiConfig& config) {
    std::ranges::stable_sort(moves, std::greater(), &MovePrediction::skillPower);
    const auto list = std::ranges::find(config.initialWeights, type, [](const auto& own) { return own->skillType; });
    if (list == config.initialWeights.end())
        return LogError(Format("No initial weights defined in config for skill type {0}", type));
    const List<Fix32>& weights = (*list)->weights;
    if (weights.Size() < std::ssize(moves))
        LogError(Format("Not enough weights defined in config for {0} moves.", moves.size()));
    for (std::size_t i = 0; i < moves.size(); ++i)
        if (std::ssize(weights.Items()) > static_cast<std::ptrdiff_t>(i))
            moves[i].initialWeight = moves[i].currentWeight = weights.Items()[i].ToFloat();
}

} // namespace

void WeighMoves(std::span<MovePrediction> moves, SkillType type, const AiDecision& decision, const AiConfig& config) {
    if (moves.empty()) return;
    ApplyInitialWeights(moves, type, config);
    const std::span<const WeightStep> steps =
        type == SkillType::Attack ? std::span<const WeightStep>(kAttackSteps) : std::span<const WeightStep>(kHealSteps);
    for (const WeightStep& step : steps) {
        for (MovePrediction& move : moves) {
            move.currentWeight =
                step.execute({move.currentWeight, *move.ability, decision.Find(move.target), decision, config});
            if (config.isDetailedTrackingEnabled) move.weightHistory.push_back({step.name, move.currentWeight});
        }
    }
}

} // namespace vettle
