#include "Simulation/SimulatedFights.h"

#include "Gameplay/Battles/BossFightBattle.h"
#include "Gameplay/Battles/Unit.h"
#include "Services/Battles/IBossFightService.h"
#include "Services/Robots/AbilityContainer.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/BossFight/BossFightEventModel.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/League/FullSquadData.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Power/PowerCalculators.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "Simulation/SimulatedPlayer.h"

namespace vettle {

Task<> CountingPresentation::ShowSkillAsync(SkillPresentation show) {
    if (show.robot->team == Team::Player) {
        heals += show.ability->Config().skillType == SkillType::Heal;
        attacks += show.ability->Config().skillType == SkillType::Attack;
    }
    return BattlePresentation::ShowSkillAsync(std::move(show));
}
Task<> CountingPresentation::ShowDeathAsync(UnitPtr robot) {
    kills += robot->team == Team::Enemy;
    return Now();
}
void CountingPresentation::OnHpChanged(const UnitPtr& unit, HpChange kind, float change) {
    if (kind == HpChange::Damage && unit->team == Team::Enemy) damage += std::abs(change);
}

namespace {

float ShareOf(const UnitPtr& unit) { return unit->hp.GetCurrentHp() / unit->hp.GetDefaultHp(); }

// Returns the expected damage or healing for all targets together.
float EffectOf(const AbilityPtr& ability, const RobotContainer& robot, std::size_t targets) {
    const auto middle = [](const AbilityRange& range) { return (range.min + range.max) / 2; };
    const CharacteristicsData own = robot.GetCharacteristics();
    const bool isAttack = ability->Config().skillType == SkillType::Attack;
    const float whole = middle(isAttack ? ability->GetDamageRange(own) : ability->GetHealRange(own));
    const float others = ability->IsSplash() && isAttack ? middle(ability->GetSplashDamageRange(own)) : 0;
    return whole + others * static_cast<float>(targets - 1);
}

AbilityPtr FindBest(SkillType type, const RobotContainer& robot, std::size_t targets) {
    AbilityPtr best;
    for (const AbilityPtr& ability : robot.GetSkills())
        if (ability->Config().skillType == type && !ability->IsCooldown() &&
            (!best || EffectOf(ability, robot, targets) > EffectOf(best, robot, targets)))
            best = ability;
    return best;
}

} // namespace

void PlayWell(Battle& battle) {
    const RobotContainer& robot = *battle.currentRobot->container;
    const UnitPtr weakest = *std::ranges::min_element(battle.player.units, {}, ShareOf);
    const AbilityPtr heal = FindBest(SkillType::Heal, robot, 1);
    const AbilityPtr attack = FindBest(SkillType::Attack, robot, battle.enemy->units.size());
    const bool isHealing = heal && (ShareOf(weakest) < 0.5f || !attack);
    if (!isHealing && !attack) return battle.SkipTurn();
    battle.SelectAbility(isHealing ? heal : attack);
    const auto hpLeft = [](const UnitPtr& unit) { return unit->hp.GetCurrentHp(); };
    battle.ClickUnit(isHealing ? weakest : *std::ranges::min_element(battle.enemy->units, {}, hpLeft));
}

std::vector<EnemyRating> RateEnemies(const LevelContainer& level, std::optional<int> enemyLevel) {
    std::vector<EnemyRating> ratings;
    for (int wave = 0; wave < level.waves.Size(); ++wave)
        for (const UnitLevelData& enemy : level.waves[wave].entities) {
            std::vector<AbilityId> abilities;
            for (const auto& ability : enemy.unit->abilityStaticData) abilities.emplace_back(ability->id);
            const int rated = enemyLevel.value_or(enemy.level);
            const Fix64 power = GetNpcPower(NPCTemplateId(enemy.unit->id), rated, abilities, enemy.elementType,
                                            *GameContent::Get().config);
            ratings.push_back({wave + 1, enemy.unit->id.String(), rated, power.ToFloat()});
        }
    return ratings;
}

double RatingOf(const LevelContainer& level) {
    double sum = 0;
    for (const EnemyRating& enemy : RateEnemies(level)) sum += enemy.power;
    return sum;
}

RobotContainers CreateOpponents(const PlayerFullSquadData& squad, const SharedGameConfig& config) {
    RobotContainers robots;
    for (const Owned<PlayerFullSquadRobotData>& robot : squad.robots) {
        std::vector<ModuleSaveData> modules{robot->skeletonModule->CreateModuleSaveData(config)};
        for (const auto& module : robot->modules) modules.push_back(module->CreateModuleSaveData(config));
        robots.push_back(CreateRobot(modules, config));
        robots.back()->UpdateSubmodel(robot->CreateRobotSaveData(GenerateRobotName(), config));
    }
    return AsSquad(std::move(robots));
}

RobotContainers AsSquad(RobotContainers robots) {
    ApplySquadBonus(robots);
    return robots;
}

// The boss

namespace {

struct BossWaves : IBossFightService {
    explicit BossWaves(const BossFightEventContent& event) : event(event) {}

    std::optional<ModelGuid> GetCurrentEventId() const override { return {}; }
    void SetLastBattleResult(const BossFightBattleResultData&) override {}
    std::optional<LevelWaveStaticData> TryCreateWave(int) const override {
        const Text& id = event.bossNpcTemplateId.AsText();
        UnitLevelData boss{.unit = {}, .level = event.baseBossLevel, .elementType = event.bossElement};
        static_cast<ConfigRefBase&>(boss.unit) =
            ConfigRefBase(id, GameContent::Get().data->Find<EnemyStaticData>(id.String()));
        LevelWaveStaticData wave;
        wave.entities.Add(boss);
        return wave;
    }

    const BossFightEventContent& event;
};

struct SimulatedBossFight : BossFightBattle {
    SimulatedBossFight(const BattleSurroundings& surroundings, LevelContainer level, const BattleStartParams& params,
                       const BossFightEventModel& event, BossFightOutcome& outcome)
        : BossFightBattle(surroundings, std::move(level), params), event(event), outcome(outcome) {}

    const BossFightEventModel* GetEvent() const override { return &event; }
    BattleRewards FinishStartedActiveBattle(BattleEndResult) override {
        outcome = {CurrentWave(), GetCurrentWaveDamage()};
        return {};
    }

    const BossFightEventModel& event;
    BossFightOutcome& outcome;
};

} // namespace

BossFightOutcome FightBoss(FightSides sides, const BossFightEventModel& event, const SharedGameConfig& config,
                           FightSeeds seeds, std::shared_ptr<BattlePresentation> presentation) {
    BossWaves waves(*event.EventContent());
    BossFightOutcome outcome;
    sides.level.waves = {*waves.TryCreateWave(1)};
    sides.mode = [&](BattleSurroundings surroundings, LevelContainer level, const BattleStartParams& params) {
        surroundings.bossFight = &waves;
        return std::make_shared<SimulatedBossFight>(surroundings, std::move(level), params, event, outcome);
    };
    FightSimulation(std::move(sides), config, seeds, std::move(presentation));
    return outcome;
}

} // namespace vettle
