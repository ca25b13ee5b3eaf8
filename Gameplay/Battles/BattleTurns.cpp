// The order of turns, and the control of robots by the player or the AI.
#include "Gameplay/Battles/Battle.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/Events/EventService.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/Robots/AbilityService.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Battles/BattleModeConfig.h"

namespace vettle {

// Also called for each new wave, which restarts the count of rounds.
void Battle::OnStartTurn() {
    PrepareBattleTurn();
    UpdateTurnSequence();
    _roundIndex = 0;
    UpdateState(FightState::Start);
    onBattleBegun.Raise();
}

void Battle::UpdateTurnSequence() {
    _turnIndex = 0;
    roundSequence.clear();
    for (const Team side : {Team::Player, Team::Enemy})
        for (const UnitPtr& unit : TeamOf(side).units)
            if (unit->GetState() != UnitState::Destroyed) roundSequence.push_back(unit);
    std::map<const Unit*, int> initiative;
    for (const UnitPtr& unit : roundSequence) initiative[unit.get()] = unit->container->GetCharacteristics().initiative;
    if (_params.isPlayerFirstMoveForced && !roundSequence.empty() && roundSequence.front()->team == Team::Player)
        initiative[roundSequence.front().get()] = std::numeric_limits<int>::max();
    // With equal initiative, the player's robots come first.
    std::ranges::stable_sort(roundSequence, std::greater(),
                             [&](const UnitPtr& unit) { return initiative[unit.get()]; });
}

void Battle::UpdateTurn() {
    _victimUnits.clear();
    _usedAbility.reset();
    if (_turnIndex >= std::ssize(roundSequence)) {
        ++_roundIndex;
        events.Raise(EventType::OnNextRound{_roundIndex + 1});
        UpdateTurnSequence();
    }
    // If the next robot can't act, the turn stays with the previous one.
    if (roundSequence.empty()) return;
    const UnitPtr next = roundSequence[static_cast<std::size_t>(_turnIndex)];
    if (next->IsUnavailableForAttack()) return;
    currentRobot = next;
    for (const Team side : {Team::Player, Team::Enemy})
        for (const UnitPtr& unit : TeamOf(side).units) {
            unit->UpdateAvailableMarker(MarkerType::None);
            unit->UpdateMarker(unit == next);
        }
    events.Raise(EventType::OnChangeTurn{next});
    UpdateNeighbors();
    ++_turnIndex;
}

void Battle::UpdateNeighbors() {
    for (const Team side : {Team::Player, Team::Enemy}) {
        const Units& units = TeamOf(side).units;
        const Units& opponents = TeamOf(side).Opponent().units;
        if (opponents.empty()) continue;
        for (const UnitPtr& unit : units)
            unit->neighbors.UpdateEnemyNeighbor(unit == units.front() ? opponents.front() : nullptr);
    }
}

void Battle::RefreshSequences() {
    std::erase_if(roundSequence, [](const UnitPtr& unit) { return unit->GetState() == UnitState::Destroy; });
}

void Battle::OnUpdateList(const UnitPtr& unit) {
    const auto position = std::ranges::find(roundSequence, unit) - roundSequence.begin();
    const bool isThere = position < std::ssize(roundSequence);
    if (!isThere || position < _turnIndex) _turnIndex = std::max(_turnIndex - 1, 0);
    std::erase(roundSequence, unit);
}

void Battle::DisableRobotsMarkers() {
    for (const Team side : {Team::Player, Team::Enemy})
        for (const UnitPtr& unit : TeamOf(side).units) {
            unit->UpdateMarker(false);
            unit->UpdateAvailableMarker(MarkerType::None);
        }
}

// Control

void Battle::MakeTurn() {
    BattleTeam& team = TeamOf(currentRobot->team);
    if (&team == &player) {
        player.Turn(currentRobot, autoplay.IsEnabled());
        if (std::ranges::all_of(currentRobot->container->GetSkills(), &AbilityContainer::IsCooldown))
            return player.SkipTurn(); // the player has no ability to choose
        return TryMakePlayerAutoTurn();
    }
    team.Turn(currentRobot, true);
    MakeAiTurn(team);
}

void Battle::TryMakePlayerAutoTurn() {
    if (!IsPlayersTurn() || isSkillUseInProgress || !autoplay.IsEnabled()) return;
    events.Raise(EventType::OnSkillUpdate{.state = false});
    MakeAiTurn(player);
}

void Battle::MakeAiTurn(BattleTeam& team) {
    const BattleModeConfig& mode = _params.modeConfig;
    const BattleSteps::Deferral deferral(_steps);
    try {
        _ai.MakeTurn(currentRobot, team, &team == &player ? *mode.playerAiConfig : *mode.enemyAiConfig);
    } catch (const std::exception&) {
        LogException(std::current_exception(), "a robot could not decide and skips its turn");
        team.SkipTurn();
    }
}

// Use of an ability

void Battle::UseAbility(BattleTeam& team, bool isAnnounced) {
    Running use(UseAbilityAsync(&team, isAnnounced));
    if (use.IsRunning()) _abilityUse = std::move(use);
}

Task<> Battle::UseAbilityAsync(BattleTeam* team, bool isAnnounced) {
    if (team == &player) isSkillUseInProgress = true;
    const UnitPtr robot = team->currentRobot;
    const AbilityPtr ability = team->ability;
    robot->container->currentAbilityContainer = ability;
    for (const UnitPtr& victim : team->victimUnits)
        victim->UpdateAvailableMarker(ToTargetUnitMarkerType(ability->Config().skillType));
    if (isAnnounced) co_await Show<&BattlePresentation::AnnounceSkillAsync>(robot, ability);
    const BattleSteps::Deferral deferral(_steps);
    OnSkillUsed(*team);
    if (outside.abilities)
        outside.abilities->UseSkill(ability);
    else
        ability->UseSkill();
}

void Battle::OnSkillUsed(BattleTeam& team) {
    events.Raise(EventType::OnSkillUsed{team.ability->staticData});
    _actingTeam = &team;
    _victimUnits = team.victimUnits;
    switch (team.ability->Config().skillType) {
    case SkillType::Attack: UpdateState(FightState::BattleAttackEffect); break;
    case SkillType::Heal:
    case SkillType::Buff: UpdateState(FightState::BattleBuffEffect); break;
    default: UpdateState(FightState::EndTurn); break;
    }
    ++_movesMade;
    RaiseMovesUpdated();
}

} // namespace vettle
