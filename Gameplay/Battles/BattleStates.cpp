// The states of a battle and the steps of a turn.
#include "Gameplay/Battles/Battle.h"
#include "Gameplay/Battles/SkillExecution.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/Format.h"
#include "Services/Events/EventService.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Config/GameConfig.h"

namespace vettle {

// Change of state

void Battle::UpdateState(FightState state) {
    if (_isBattleFinished) return;
    EndCurrentState();
    _steps.Enter(state);
}

void Battle::Proceed(std::optional<int> turnIndex) {
    isCanNotProceed = false;
    if (turnIndex) _turnIndex = std::clamp(*turnIndex, 0, static_cast<int>(roundSequence.size()));
    if (_steps.IsHeld()) UpdateState(GetState());
}

void Battle::EndCurrentState() {
    _skillUseToHit = 0;
    _abilityUse.End();
    _steps.End();
}

// Returns the state after a failed step. It is chosen so that the fight still reaches its end.
static FightState GetStateAfterError(FightState state) {
    switch (state) {
    case FightState::ActivateRobot:
    case FightState::CheckDestroyActiveRobot:
    case FightState::StartTurn:
    case FightState::BattleAttackEffect:
    case FightState::BattleBuffEffect: return FightState::EndTurn;
    case FightState::EndTurn: return FightState::CheckDestroyed;
    case FightState::CheckDestroyed: return FightState::Destroy;
    case FightState::Destroy: return FightState::CheckDefeat;
    default: return FightState::Start;
    }
}

Task<> Battle::ExecuteAsync(FightState state) {
    if (isCanNotProceed && state != FightState::Disconnected) co_return _steps.Hold();
    try {
        switch (state) {
        case FightState::Start: ExecuteStart(); break;
        case FightState::ActivateRobot: co_await ActivateRobotAsync(); break;
        case FightState::CheckDestroyActiveRobot: co_await CheckDestroyActiveRobotAsync(); break;
        case FightState::StartTurn: MakeTurn(); break;
        case FightState::BattleAttackEffect:
        case FightState::BattleBuffEffect: co_await ShowSkillAsync(); break;
        case FightState::EndTurn: co_await EndTurnAsync(); break;
        case FightState::CheckDestroyed: co_await CheckDestroyedAsync(); break;
        case FightState::Destroy: co_await DestroyAsync(); break;
        case FightState::CheckDefeat: co_await CheckDefeatAsync(); break;
        case FightState::Disconnected: // waits until the session is back
        case FightState::None: break;
        }
        co_return;
    } catch (const std::exception&) {
        LogException(std::current_exception(), Format("the step {0} of a battle failed", state));
    }
    if (GetState() == state) UpdateState(GetStateAfterError(state));
}

void Battle::ExecuteStart() {
    if (TrySwitchToDisconnectedState()) return;
    for (const Team side : {Team::Player, Team::Enemy}) TeamOf(side).RefreshUnits();
    RefreshSequences();
    UpdateTurn();
    UpdateState(currentRobot ? FightState::ActivateRobot : FightState::CheckDefeat);
}

Task<> Battle::ActivateRobotAsync() {
    const UnitPtr robot = currentRobot;
    if (robot->GetState() == UnitState::ReadyForDestroy) co_return UpdateState(FightState::CheckDestroyActiveRobot);
    for (const AbilityPtr& ability : robot->container->GetSkills()) ability->CooldownRefresh();
    robot->skills.EnableEffectsTick();
    co_await TickEffectsAsync(robot, EffectTickTrigger::TurnStart);
    if (!robot->hp.IsDeath())
        for (const auto& passive : robot->passives.All()) co_await ShowPassiveAsync(passive->OnTurnStart(*robot));
    co_await Show<&BattlePresentation::WaitFramesAsync>(1);
    const bool isStunned = robot->skills.Has(SkillEffectName::Stun); // even if it expires now
    robot->skills.RemoveExpiredEffects();
    UpdateState(isStunned && !robot->hp.IsDeath() ? FightState::EndTurn : FightState::CheckDestroyActiveRobot);
}

Task<> Battle::CheckDestroyActiveRobotAsync() {
    const UnitPtr robot = currentRobot;
    co_await TryPreventAsync({robot});
    UpdateState(robot->GetState() == UnitState::ReadyForDestroy ? FightState::Destroy : FightState::StartTurn);
}

Task<> Battle::EndTurnAsync() {
    isSkillUseInProgress = _isEffectInAction = false; // the blow may have failed
    const UnitPtr robot = currentRobot;
    co_await TickEffectsAsync(robot, EffectTickTrigger::TurnEnd);
    robot->skills.RemoveExpiredEffects();
    Units alive;
    for (const UnitPtr& victim : _victimUnits)
        if (victim->hp.IsDeath())
            victim->skills.ClearEffectsToApply();
        else
            alive.push_back(victim);
    co_await ApplyEffectsAsync(std::move(alive));
    if (!robot->hp.IsDeath()) {
        if (_usedAbility)
            for (const auto& passive : robot->passives.All())
                co_await ShowPassiveAsync(passive->OnAbilityUsed(*robot, *_usedAbility));
        for (const auto& passive : robot->passives.All()) co_await ShowPassiveAsync(passive->OnTurnEnded(*robot));
    }
    co_await Show<&BattlePresentation::WaitFramesAsync>(1);
    UpdateState(FightState::CheckDestroyed);
}

Task<> Battle::CheckDestroyedAsync() {
    for (const UnitPtr& victim : _victimUnits)
        if (victim->hp.IsDeath()) victim->UpdateState(UnitState::ReadyForDestroy);
    const Units robots = GetVictimsAndCurrentRobot();
    co_await TryPreventAsync(robots);
    const bool isAnyLost = HasItem(robots, UnitState::ReadyForDestroy, &Unit::GetState);
    UpdateState(isAnyLost ? FightState::Destroy : FightState::CheckDefeat);
}

// All robots that fall together are removed before the fight continues.
Task<> Battle::DestroyAsync() {
    Units falling = GetVictimsAndCurrentRobot();
    std::erase_if(falling, [](const UnitPtr& unit) { return unit->GetState() != UnitState::ReadyForDestroy; });
    std::vector<Task<>> shows;
    for (const UnitPtr& unit : falling) {
        unit->UpdateState(UnitState::Destroy);
        shows.push_back(Show<&BattlePresentation::ShowDeathAsync>(unit));
    }
    co_await ShowAllAsync(std::move(shows));
    for (const UnitPtr& unit : falling) {
        unit->UpdateState(UnitState::Destroyed);
        OnUpdateList(unit);
        reporter.OnRobotDestroyed(*unit);
        onRobotDestroyed.Raise(unit);
        for (const Team side : {Team::Player, Team::Enemy}) {
            if (outside.tutorial) outside.tutorial->TriggerEvent(TutorialEvent::PlayerRobotDestroyed);
            TeamOf(side).RemoveDestroyed(unit);
        }
    }
    UpdateState(FightState::CheckDefeat);
}

Task<> Battle::CheckDefeatAsync() {
    if (TrySwitchToDisconnectedState()) co_return;
    if (player.IsDefeated()) co_return FinishStartedBattle(BattleEndResult::Defeat);
    enemy->RefreshUnits();
    if (enemy->IsDefeated()) {
        if (!enemy->IsNextWaveExists()) co_return FinishStartedBattle(BattleEndResult::Victory);
        DisableRobotsMarkers();
        enemy->AnnounceNextWave();
        co_await Show<&BattlePresentation::WaitFramesAsync>(GameConfig::NextWaveDelayFrames);
        enemy->SpawnWave();
        co_await Show<&BattlePresentation::ShowWaveAsync>(enemy->units);
        enemy->onWaveChanged.Raise();
        co_return OnStartTurn();
    }
    if (!IsOutOfMoves()) co_return UpdateState(FightState::Start);
    const bool isWon = enemy->GetHpPercentLeft() < player.GetHpPercentLeft();
    FinishStartedBattle(isWon ? BattleEndResult::Victory : BattleEndResult::Defeat);
}

// A lost connection stops the next turn, not the current one. `AppState` changes later than the connection itself,
// which accepts no results after the loss, so both are checked.
bool Battle::TrySwitchToDisconnectedState() {
    if (!outside.appState) return false;
    if (outside.IsConnected() && outside.appState->AppState() == ApplicationState::Game) return false;
    UpdateState(FightState::Disconnected);
    return true;
}
void Battle::OnAppStateChanged(ApplicationState state) {
    if (state == ApplicationState::Game && GetState() == FightState::Disconnected) UpdateState(FightState::CheckDefeat);
}

// Skills

Units Battle::GetVictimsAndCurrentRobot() const {
    Units robots = _victimUnits;
    if (currentRobot && !HasItem(robots, currentRobot)) robots.push_back(currentRobot);
    return robots;
}

Task<> Battle::ShowSkillAsync() {
    const UnitPtr robot = currentRobot;
    std::ranges::stable_sort(_victimUnits, std::less(), &Unit::positionIndex);
    _isEffectInAction = true;
    events.Raise(EventType::OnBattleEffectUpdate{.state = false});
    _skillUseToHit = ++_skillUse;
    const auto hit = [battle = weak_from_this(), use = _skillUse] {
        if (const auto alive = battle.lock()) alive->Hit(use);
    };
    co_await Show<&BattlePresentation::ShowSkillAsync>(
        SkillPresentation{robot, _victimUnits, _actingTeam->selectedUnit, _actingTeam->ability, hit});
    Hit(_skillUse); // in case the animation has no key for it
    robot->UpdateState(UnitState::Idle);
    for (const UnitPtr& victim : _victimUnits) victim->UpdateState(UnitState::Idle);
    _isEffectInAction = false;
    events.Raise(EventType::OnEndAttack{});
    events.Raise(EventType::OnBattleEffectUpdate{.state = true});

    isSkillUseInProgress = false;
    onEffectComplete.Raise(robot);
    if (outside.tutorial)
        outside.tutorial->TriggerEvent(robot->team == Team::Player ? TutorialEvent::PlayerBattleEffectCompleted
                                                                   : TutorialEvent::EnemyBattleEffectCompleted);
    TrackSkillUsed(*robot);
    UpdateState(FightState::EndTurn);
}

void Battle::Hit(int skillUse) {
    if (skillUse != _skillUseToHit) return; // already applied, or the fight has left this skill
    _skillUseToHit = 0;
    BattleTeam& team = *_actingTeam;
    const UnitPtr robot = currentRobot;
    const auto module = robot->container->GetModuleContainerWithCurrentAbility();
    // Before the hit: afterwards this state would replace `ReadyForDestroy`, and a destroyed robot would stand up
    // again.
    for (const UnitPtr& unit : GetVictimsAndCurrentRobot()) unit->UpdateState(UnitState::InBattleEffect);
    if (team.ability->Config().skillType == SkillType::Attack) events.Raise(EventType::OnStartAttack{});
    _usedAbility = AbilityUsedContext{team.ability, team.victimUnits, {}};
    ExecuteSkill({robot, team.selectedUnit, *_usedAbility, team, module ? module->GetRank() : 0});
    reporter.ReportAbilityUsed(team, team.ability->Config(), team.selectedUnit.get());
}

// Effects and passives

Task<> Battle::TickEffectsAsync(UnitPtr robot, EffectTickTrigger trigger) {
    for (const SkillEffectPtr& effect : robot->skills.GetTickingEffects(trigger)) {
        robot->skills.Tick(*effect);
        co_await Show<&BattlePresentation::ShowEffectAsync>(robot, effect, true);
        if (robot->hp.IsDeath()) break;
    }
    reporter.ReportEffects(*robot, robot->skills.TakeResult());
}

// Applies the first effect of every robot, then every second one, and so on. This order does not depend on the length
// of the animations.
Task<> Battle::ApplyEffectsAsync(Units robots) {
    std::vector<std::vector<SkillEffectPtr>> effects;
    for (const UnitPtr& robot : robots) effects.push_back(robot->skills.TakeEffectsToApply());
    for (std::size_t next = 0;; ++next) {
        std::vector<Task<>> shows;
        for (std::size_t i = 0; i < robots.size(); ++i) {
            if (next >= effects[i].size() || robots[i]->hp.IsDeath()) continue;
            robots[i]->skills.Apply(*effects[i][next]);
            shows.push_back(Show<&BattlePresentation::ShowEffectAsync>(robots[i], effects[i][next], false));
        }
        if (shows.empty()) break;
        co_await ShowAllAsync(std::move(shows));
    }
    for (const UnitPtr& robot : robots) reporter.ReportEffects(*robot, robot->skills.TakeResult());
}

// All random numbers are drawn before the first animation, so that its length can't change the course of the fight.
Task<> Battle::TryPreventAsync(Units robots) {
    std::vector<std::pair<UnitPtr, RobotPassiveAbilities::Rescue>> saved;
    std::vector<Task<>> falls;
    for (const UnitPtr& robot : robots) {
        if (robot->GetState() != UnitState::ReadyForDestroy) continue;
        if (const auto rescue = robot->passives.TryPreventDeath()) saved.emplace_back(robot, *rescue);
    }
    for (const auto& [robot, rescue] : saved) {
        robot->skills.RemoveAllEffects();
        falls.push_back(Show<&BattlePresentation::ShowFallAndRiseAsync>(PassivePresentation{
            .robot = robot, .ability = rescue.ability, .moment = PassiveMoment::Begins, .amount = rescue.hp}));
    }
    co_await ShowAllAsync(std::move(falls));
    for (const auto& [robot, rescue] : saved) robot->Revive(rescue.hp);
}

// Presentation

Task<> Battle::ShowPassiveAsync(std::optional<PassivePresentation> show) {
    return show ? Show<&BattlePresentation::ShowPassiveAsync>(*std::move(show)) : outside.presentation->Now();
}

Task<> Battle::CatchPresentationErrors(Task<> show) {
    return show.IsDone() && !show.outcome->error ? show : CatchPresentationErrorsAsync(std::move(show));
}
Task<> Battle::CatchPresentationErrorsAsync(Task<> show) {
    try {
        co_await std::move(show).Try(); // the view may be destroyed meanwhile
    } catch (const std::exception&) {
        LogPresentationError();
    }
}
void Battle::LogPresentationError() { LogException(std::current_exception(), "a battle could not show something"); }

Task<> Battle::ShowAllAsync(std::vector<Task<>> shows) {
    for (Task<>& show : shows) co_await std::move(show);
}

void Battle::ShowWave() { Show<&BattlePresentation::ShowWaveAsync>(enemy->units); }

} // namespace vettle
