#include "Gameplay/Battles/BattleAi.h"

#include "Gameplay/Battles/AiWeights.h"
#include "Gameplay/Battles/Battle.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/Format.h"
#include "Services/Robots/AbilityContainer.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Analytics/AnalyticsActions.h"
#include "SharedCode/Analytics/AnalyticsEvents.h"
#include "SharedCode/Battles/AiConfig.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Config/SharedGameConfig.h"

namespace vettle {
namespace {

PowerCalculationTeamsDetails GetTeamsDetails(const AiDecision& decision) {
    PowerCalculationTeamsDetails teams;
    teams.aliveOpponentsCount = static_cast<int>(decision.opponents.size());
    Fix64 critAvoidance;
    for (const AiRobot& robot : decision.opponents) critAvoidance += robot.characteristics.critAvoidance;
    if (teams.aliveOpponentsCount > 0) teams.opponentsAverageCav = critAvoidance / teams.aliveOpponentsCount;
    for (const AiRobot& robot : decision.ownTeam) teams.alliesSummedAttack += robot.characteristics.attack;
    return teams;
}

std::vector<MovePrediction> GetPossibleMoves(const AiDecision& decision, SkillType type) {
    std::vector<MovePrediction> moves;
    const PowerCalculationTeamsDetails teams = GetTeamsDetails(decision);
    const std::vector<AiRobot>& side = type == SkillType::Attack ? decision.opponents : decision.ownTeam;
    for (const AbilityPtr& ability : decision.robot->unit->container->GetSkills()) {
        if (ability->IsCooldown() || ability->Config().skillType != type) continue;
        for (const AiRobot& target : side) {
            std::vector<const RecalculatedPowerRobotData*> targets{&target.power};
            if (ability->IsSplash())
                for (const AiRobot& other : side)
                    if (&other != &target) targets.push_back(&other.power);
            const Fix64 power =
                GetRecalculatedModulePower(decision.robot->power, targets, ability->Config(), ability->GetLevelData(),
                                           *decision.team.battle.Config().powerConstants, teams);
            moves.push_back({ability, target.unit, power.ToFloat()});
        }
    }
    return moves;
}

// Gives each move a range as long as its weight. The ranges follow each other, so that one random number selects a
// move. Returns the sum of the weights.
float AssignWeightRanges(std::vector<MovePrediction>& moves) {
    float total = 0;
    for (MovePrediction& move : moves) {
        const float end = total + move.currentWeight;
        move.probability.SetWeightRange(total, end);
        total = end;
    }
    return total;
}

// Sorts the moves by their share of the total weight, the smallest first. Shares that are not a number come first and
// count as equal.
std::vector<MovePrediction*> SortByShare(std::vector<MovePrediction>& moves, float total) {
    std::vector<MovePrediction*> byShare;
    for (MovePrediction& move : moves) {
        if (moves.size() > 1) move.probability.probabilityPercent = move.currentWeight / total;
        byShare.push_back(&move);
    }
    std::ranges::stable_sort(byShare, [](const MovePrediction* a, const MovePrediction* b) {
        const float first = a->probability.probabilityPercent, second = b->probability.probabilityPercent;
        return std::isnan(first) ? !std::isnan(second) : first < second;
    });
    for (std::size_t i = 0; i < byShare.size(); ++i) byShare[i]->probability.priority = static_cast<int>(i);
    return byShare;
}

} // namespace

std::optional<MovePrediction> BattleAi::SelectMove(const AiDecision& decision, const AiConfig& config) {
    std::vector<MovePrediction> moves;
    for (const SkillType type : {SkillType::Attack, SkillType::Heal}) {
        std::vector<MovePrediction> typeMoves = GetPossibleMoves(decision, type);
        WeighMoves(typeMoves, type, decision, config);
        std::ranges::move(typeMoves, std::back_inserter(moves));
    }
    if (moves.empty()) return {};
    const float total = AssignWeightRanges(moves);
    const std::vector<MovePrediction*> byShare = SortByShare(moves, total);
    const float randomWeight = _random.Value() * total;
    auto selected = std::ranges::find_if(
        byShare, [&](const MovePrediction* move) { return move->probability.IsInProbabilityRange(randomWeight); });
    if (selected == byShare.end()) {
        LogError(Format("[Ai] Couldn't find weighted random result for random value {0}. Selecting first move.",
                        randomWeight));
        selected = byShare.begin();
    }
    if (config.isDetailedTrackingEnabled) SendAnalytics(decision, moves, **selected, randomWeight);
    return **selected;
}

void BattleAi::MakeTurn(const UnitPtr& robot, BattleTeam& team, const AiConfig& config) {
    const AiDecision decision(robot, team);
    _lastSelectedMove = SelectMove(decision, config);
    if (!_lastSelectedMove) return team.SkipTurn();
    const MovePrediction move = *_lastSelectedMove;
    team.StartExecutingAbilityOnTarget(robot, move.ability, move.target);
}

// Analytics

static Owned<RobotPlainData> Describe(const AiRobot& robot) {
    return RobotPlainData{.hp = robot.hp,
                          .maxHp = robot.maxHp,
                          .element = robot.element,
                          .id = robot.unit->id,
                          .characteristics = robot.characteristics,
                          .statusEffectsData = PowerStatusEffectsData{robot.power.pump, robot.power.nerf}};
}
static Owned<BattleAiDecisionVariantData> Describe(const MovePrediction& move) {
    BattleAiDecisionVariantData variant{.abilityId = move.ability->Config().abilityId,
                                        .initialWeight = move.initialWeight,
                                        .steps = Empty,
                                        .probability = move.probability,
                                        .targetUnitId = move.target->id};
    for (const AiWeightStep& step : move.weightHistory)
        variant.steps.Add(BattleAiDecisionHistoryStep{step.name, step.weight});
    return variant;
}

void BattleAi::SendAnalytics(const AiDecision& decision, const std::vector<MovePrediction>& moves,
                             const MovePrediction& selected, float randomWeight) const {
    BattleAiDecisionData data{.turnRobotId = decision.robot->unit->id,
                              .ownRobots = Empty,
                              .opponentRobots = Empty,
                              .allMoves = Empty,
                              .selectedAbilityId = selected.ability->Config().abilityId,
                              .targetUnitID = selected.target->id,
                              .randomWeight = randomWeight,
                              .initialRandomSeed = _seed};
    for (const AiRobot& robot : decision.ownTeam) data.ownRobots.Add(Describe(robot));
    for (const AiRobot& robot : decision.opponents) data.opponentRobots.Add(Describe(robot));
    for (const MovePrediction& move : moves) data.allMoves.Add(Describe(move));
    PlayerEventBattleAiDecision event;
    event.decisionData = std::move(data);
    decision.team.battle.outside.TryExecute(PlayerActionSendBackendAnalyticsEvent(event), "the analysis of a decision");
}

} // namespace vettle
