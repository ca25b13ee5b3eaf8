#include "Gameplay/Battles/EnemyTeam.h"

#include "Gameplay/Battles/Battle.h"
#include "Gameplay/Battles/BattleFormulas.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/Format.h"
#include "Services/Events/EventService.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/Robots/RobotContainer.h"
#include "Services/Texts/LocalizationService.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Robots/NPCCharacteristics.h"
#include "SharedCode/Robots/RobotSaveData.h"

namespace vettle {

std::shared_ptr<RobotContainer> CreateEnemyRobot(const UnitLevelData& entry, const SharedGameConfig& config) {
    const EnemyStaticData& enemy = *entry.unit;
    const NPCCharacteristics* const npc = config.npcs.Find(NPCTemplateId(enemy.id));
    if (!npc) return nullptr;
    Owned<RobotSaveData> saved = New;
    saved->id = enemy.id;
    saved->level = entry.level;
    auto robot =
        std::make_shared<RobotContainer>(std::make_shared<ModuleContainer>(npc->levelCharacteristics, entry.level,
                                                                           config, enemy.skeletonStaticData.Get()),
                                         saved);
    robot->enemyIcon = enemy.sprite;
    robot->enemyElement = entry.elementType;
    AbilityContainers skills;
    for (const auto& ability : enemy.abilityStaticData)
        if (const AbilityConfig* const known = config.abilitiesConfig.Find(ability->id))
            skills.push_back(std::make_shared<AbilityContainer>(*known, ability.Get(), entry.level - 1));
    robot->UpdateSkills(std::move(skills));
    return robot;
}

// Waves

int EnemyTeam::MaxWaves() const { return battle.level.waves.Size(); }

void EnemyTeam::SpawnWave() {
    _unitsIndex = 0;
    SpawnWaveRobots();
    float scale = layout == EnemyLayout::Boss ? 1.0f : 0.9f;
    for (const UnitPtr& unit : units) {
        unit->MoveTo(unit->positionIndex, scale);
        scale -= 0.1f;
    }
    RaiseUnitsUpdated();
}

void EnemyTeam::SpawnWaveRobots() {
    if (_waveIndex >= MaxWaves()) return;
    const List<UnitLevelData>& wave = battle.level.waves[_waveIndex].entities;
    layout = ChooseLayout(wave);
    for (int i = 0; i < wave.Size(); ++i) {
        const UnitLevelData& entry = wave[i];
        const auto robot = entry.unit.Get() ? CreateEnemyRobot(entry, battle.Config()) : nullptr;
        if (!robot) {
            LogError(Format("enemy {0} of wave {1} is unknown and stays away", i + 1, _waveIndex + 1));
            continue;
        }
        if (const LocalizationService* const texts = battle.outside.texts)
            robot->enemyName = texts->GetTextByKey(entry.unit->nameLocalizationKey);
        Spawn({.id = Format("{0}_{1}", entry.unit->id, i),
               .team = Team::Enemy,
               .container = robot,
               .enemy = entry.unit.Get(),
               .size = std::max(entry.unit->size, 1),
               .positionIndex = i});
    }
}

void EnemyTeam::Spawn(UnitParameters parameters) {
    parameters.spawnPoint = std::exchange(_unitsIndex, _unitsIndex + parameters.size);
    if (parameters.spawnPoint >= MaxUnits) return;
    const auto unit = std::make_shared<Unit>(std::move(parameters), battle);
    unit->isBarShown = battle.IsBattleStarted();
    units.push_back(unit);
    battle.Notify<&BattlePresentation::OnUnitSpawned>(unit);
    unit->hp.Initialize(static_cast<float>(unit->container->GetTotalHp()));
}

EnemyLayout EnemyTeam::ChooseLayout(const List<UnitLevelData>& wave) const {
    const auto hasEnemy = [&](auto matches) {
        return std::ranges::any_of(wave, [&](const auto& entry) { return entry.unit.Get() && matches(*entry.unit); });
    };
    if (hasEnemy([this](const EnemyStaticData& enemy) { return battle.IsBoss(enemy.id); })) return EnemyLayout::Boss;
    const bool isBig = wave.Size() < MaxUnits || hasEnemy([](const EnemyStaticData& enemy) { return enemy.size > 1; });
    return isBig ? EnemyLayout::Big : EnemyLayout::Default;
}

void EnemyTeam::AnnounceNextWave() {
    ++_waveIndex;
    battle.events.Raise(EventType::OnNextWave{.wave = _waveIndex + 1, .maxWave = MaxWaves()});
}

void EnemyTeam::Preview(int waveIndex) {
    RemoveAll();
    _waveIndex = waveIndex;
    SpawnWave();
    battle.ShowWave();
}

void EnemyTeam::OnSpawnRobots() {
    BattleTeam::OnSpawnRobots();
    if (_waveIndex > 0) { // the player has looked at a later wave
        Preview(0);
        RememberInitialParams();
    }
    for (const UnitPtr& unit : units) unit->UpdateAvailableMarker(MarkerType::None);
    battle.events.Raise(EventType::OnNextWave{.wave = 1, .maxWave = MaxWaves(), .isFirstWave = true});
}

Units EnemyTeam::GetRobotsForAttack(const Units& opponents, int distance) const {
    const int targets = ability && ability->staticData ? ability->staticData->targets : 0;
    const int count = std::min({std::max(targets, 1), std::max(distance, 0), static_cast<int>(opponents.size())});
    return {opponents.begin(), opponents.begin() + count};
}

int EnemyTeam::GetTeamPower() const { return battle.level.power; }
std::string EnemyTeam::GetRobotAnalyticsDescription(const Unit* unit) const {
    return unit ? std::string(unit->id.View()) : "";
}

// Defeat

void EnemyTeam::RefreshUnits() {
    for (const UnitPtr& unit : Units(units))
        if (unit->GetState() == UnitState::Destroy) RemoveUnit(unit);
}
bool EnemyTeam::IsDefeated() const { return units.empty(); }
void EnemyTeam::RemoveDestroyed(const UnitPtr& unit) {
    if (!HasItem(units, unit)) return;
    RemoveUnit(unit);
    onEnemyKilled.Raise();
    if (unit->isBoss) {
        onBossKilled.Raise();
        battle.events.Raise(EventType::OnBossKilled{});
    }
    battle.events.Raise(EventType::OnEnemyKilled{});
    RaiseUnitsUpdated();
}

void EnemyTeam::HandleOpponentAbilitySelected(const Unit& robot, const AbilityContainer& selected) {
    const bool isAttack = selected.Config().skillType == SkillType::Attack;
    const ElementType element = robot.container->GetElementType();
    for (const UnitPtr& unit : Units(units)) {
        unit->UpdateElementWeaknessState(isAttack &&
                                         BattleFormulas::IsElementStronger(element, unit->container->GetElementType()));
        if (isAttack) unit->UpdateState(UnitState::UnderAttack);
    }
}

} // namespace vettle
