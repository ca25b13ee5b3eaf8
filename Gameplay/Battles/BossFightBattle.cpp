#include "Gameplay/Battles/BossFightBattle.h"

#include "Gameplay/Battles/BattleTracker.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/Letters.h"
#include "Services/Battles/IBossFightService.h"
#include "Services/Events/EventService.h"
#include "Services/Events/EventType.h"
#include "SharedCode/Abilities/SkillEffects.h"
#include "SharedCode/BossFight/BossFightBattleActions.h"
#include "SharedCode/BossFight/BossFightEventModel.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"

namespace vettle {

const BossFightEventModel* BossFightBattle::GetEvent() const {
    const PlayerModel* const model = outside.PlayerUnchecked();
    const auto id = outside.bossFight ? outside.bossFight->GetCurrentEventId() : std::nullopt;
    return model && id ? model->FindEvent<BossFightEventModel>(*id) : nullptr;
}

void BossFightBattle::Initialize() {
    Battle::Initialize();
    _unitsUpdated = events.On<EventType::OnUnitsUpdated>().Listen<&BossFightBattle::OnUnitsUpdated>(*this);
}

// The boss

void BossFightBattle::ShowNpcPreview() const {
    const UnitLevelData* boss = nullptr;
    if (!level.waves.IsEmpty())
        for (const UnitLevelData& entry : level.waves.First().entities)
            if (entry.unit.Get() && IsBoss(entry.unit->id)) boss = &entry;
    Notify<&BattlePresentation::OnBossPreview>(boss);
}

void BossFightBattle::PrepareBattleTurn() {
    RefreshCurrentBoss();
    RefreshArenaPassiveEffects();
}

// A boss that has just arrived gets its real strength at once, so that its bar is correct.
void BossFightBattle::OnUnitsUpdated(const EventType::OnUnitsUpdated& update) {
    if (update.team == Team::Enemy && !_currentBoss) RefreshCurrentBoss();
}

void BossFightBattle::ClearCurrentBoss() {
    _bossHp.End();
    _currentBoss = nullptr;
    _currentWaveDamage = _currentBossTrackedHp = 0;
}

void BossFightBattle::RefreshCurrentBoss() {
    ClearCurrentBoss();
    const auto boss = std::ranges::find(enemy->units, true, &Unit::isBoss);
    if (boss == enemy->units.end()) return;
    _currentBoss = *boss;
    if (const BossFightEventModel* const event = GetEvent()) ApplyCurrentBossCharacteristics(*event->EventContent());
    _currentBossTrackedHp = _currentBoss->hp.GetCurrentHp();
    _bossHp = _currentBoss->hp.onChangeHp.Listen<&BossFightBattle::OnCurrentBossHpChanged>(*this);
}

// Gives the boss the strength that the event defines for this wave.
void BossFightBattle::ApplyCurrentBossCharacteristics(const BossFightEventContent& event) {
    const int level = event.GetBossLevel(_currentWave);
    LevelCharacteristics& rows = _characteristics.emplace_back();
    rows.Add(LevelCharacteristicsData{level, event.GetBossCharacteristics(Config(), _currentWave)});
    RobotContainer& robot = *_currentBoss->container;
    robot.skeletonModule = std::make_shared<ModuleContainer>(rows, level, Config(), robot.GetSkeletonStaticData());
    robot.FreezeModuleStats();
    robot.enemyElement = event.bossElement;
    _currentBoss->hp.Initialize(static_cast<float>(robot.GetTotalHp()));
}

// Healing does not reduce the damage. Health that the boss loses again counts again.
void BossFightBattle::OnCurrentBossHpChanged(float) {
    const float hp = _currentBoss->hp.GetCurrentHp();
    _currentWaveDamage += std::max(_currentBossTrackedHp - hp, 0.0f);
    _currentBossTrackedHp = hp;
}

std::int64_t BossFightBattle::GetCurrentWaveDamage() const {
    if (!_currentBoss) return 0;
    // Compares whole numbers, because a float may be slightly larger than the health that the rules allow.
    return std::min(static_cast<std::int64_t>(std::nearbyint(static_cast<double>(_currentWaveDamage))),
                    static_cast<std::int64_t>(_currentBoss->container->GetTotalHp()));
}

void BossFightBattle::OnUnitDestroyed(const UnitPtr& unit) {
    if (unit != _currentBoss) return;
    ++_currentWave;
    ClearCurrentBoss();
    ClearArenaPassiveEffects();
    if (enemy->IsNextWaveExists() || !outside.bossFight) return;
    if (auto wave = outside.bossFight->TryCreateWave(_currentWave)) level.waves.Add(*std::move(wave));
}

// The arena's effect damages all robots except the boss.

const EffectConfig* BossFightBattle::GetArenaEffect() const {
    const BossFightEventModel* const event = GetEvent();
    const BossFightEventContent* const content = event ? event->EventContent() : nullptr;
    return content ? Config().effects.Find(content->arenaPassiveEffectId) : nullptr;
}

void BossFightBattle::RefreshArenaPassiveEffects() {
    const EffectConfig* const effect = GetArenaEffect();
    if (!effect || !_currentBoss) return ClearArenaPassiveEffects();
    const BossFightEventContent& event = *GetEvent()->EventContent();
    const float power = event.GetArenaPassiveEffectPower(effect, _currentWave).ToFloat();
    const int levelIndex = std::max(event.arenaPassiveEffectBaseLevel - 1, 0);
    for (const Team side : {Team::Player, Team::Enemy}) {
        for (const UnitPtr& unit : TeamOf(side).units) {
            const float resist = GetDotResistMultiplier(effect->effectName, unit->container->GetCharacteristics(),
                                                        *Config().powerConstants)
                                     .ToFloat();
            const float value = unit == _currentBoss ? 0 : unit->hp.GetDefaultHp() * power * resist;
            if (value > 0)
                unit->skills.SetArenaPassiveEffect(*effect, levelIndex, value);
            else
                unit->skills.ClearArenaPassiveEffect(effect->effectId);
        }
    }
}
void BossFightBattle::ClearArenaPassiveEffects() {
    const EffectConfig* const effect = GetArenaEffect();
    if (!effect) return;
    for (const Team side : {Team::Player, Team::Enemy})
        for (const UnitPtr& unit : TeamOf(side).units) unit->skills.ClearArenaPassiveEffect(effect->effectId);
}

// Several fights in the same scene

void BossFightBattle::OnBattleRunStarted() {
    ResetBattleFinishedState();
    isCanNotProceed = false;
    if (outside.tracker) outside.tracker->HandleBattleStart();
    _currentWave = 1;
    _destroyed = onRobotDestroyed.Listen<&BossFightBattle::OnUnitDestroyed>(*this);
}

void BossFightBattle::CleanupSession() {
    isCanNotProceed = true;
    _currentWave = 1;
    _destroyed.End();
    ClearArenaPassiveEffects();
    ClearCurrentBoss();
    Battle::CleanupSession();
    HideNpcPreview();
}

void BossFightBattle::HandleBattleFinished(BattleEndResult result) {
    Battle::HandleBattleFinished(result);
    if (result != BattleEndResult::LeftGame) CleanupSession();
}

bool BossFightBattle::EnsureActiveBattle(ModelGuid eventId) const {
    const auto* const active = outside.PlayerUnchecked()->battleData->activeBattle.As<BossFightActiveBattle>();
    if (active && active->eventId == eventId) return true;
    LogWarning("BossFightActiveBattle missing at battle finish. Restarting before finishing");
    return outside.TryExecute(StartBossFightBattleAction(eventId, GetSelectedSkeletonIds()),
                              "StartBossFightBattleAction");
}

BattleRewards BossFightBattle::FinishStartedActiveBattle(BattleEndResult result) {
    const BossFightEventModel* event = GetEvent();
    if (result == BattleEndResult::LeftGame || !event || !EnsureActiveBattle(event->id)) return {};
    BossFightBattleResultData data{.previousTotalDamage = event->totalDealtDamage,
                                   .previousTrophyRoadLevel = outside.PlayerUnchecked()->TrophyRoad().playerLevel,
                                   .previousEndlessChestProgress = event->endlessChestProgress};
    const bool isDefeat = result != BattleEndResult::Victory;
    if (!outside.TryExecute(FinishBossFightBattleAction(_currentWave, isDefeat ? GetCurrentWaveDamage() : 0, isDefeat),
                            "FinishBossFightBattleAction"))
        return {};
    event = GetEvent();
    if (event) data.battleDamage = event->totalDealtDamage - data.previousTotalDamage;
    outside.bossFight->SetLastBattleResult(data);
    return {};
}

// A skipped fight has no waves; their number follows from the damage.
int BossFightBattle::CountWavesWon(bool isVictory) const {
    const BossFightEventModel* const event = IsSkipped() ? GetEvent() : nullptr;
    const auto last = event ? outside.bossFight->GetLastBattleResult() : std::nullopt;
    return last ? event->EventContent()->GetCurrentWave(Config(), last->battleDamage) - 1
                : Battle::CountWavesWon(isVictory);
}

BattleOccasion BossFightBattle::GetOccasion() const {
    const EffectConfig* const arena = GetArenaEffect();
    return {.mode = "boss_fight", .extraInfo = arena ? ToLower(ToName(arena->effectName)) : "", .isEndless = true};
}

} // namespace vettle
