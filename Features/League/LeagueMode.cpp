#include "Features/League/LeagueMode.h"

#include "Features/League/LeagueSquads.h"
#include "Features/League/TournamentBattleResultWindow.h"
#include "Gameplay/BattleViews/BattleSounds.h"
#include "Gameplay/Battles/TournamentBattle.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/GameServices.h"
#include "Services/League/TournamentService.h"
#include "Services/Map/MapService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Scene/GameStateMachine.h"
#include "SharedCode/League/FullSquadData.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/League/TournamentDivisionScore.h"

namespace vettle {

static bool IsAttack() { return Services().tournament.battleSceneMode == TournamentBattleSceneMode::Battle; }

WindowPayload LeagueMode::Screen() {
    return {.uiId = IsAttack() ? UIId::TournamentSelectionRobotWindow : UIId::TournamentDefenceSelectionRobotWindow};
}

Task<std::optional<LevelContainer>> LeagueMode::LoadBattleLevelAsync() {
    co_return co_await Services().map.levels.GetTournamentLevelContainerAsync();
}

// The robots that the player attacks, with their abilities. Empty if no attack is prepared.
static RobotContainers CreateOpponents() {
    const TournamentDivisionClientState* const league = Services().tournament.State();
    if (!league || !league->activeBattle || !league->activeBattle->enemyFullSquadData) return {};
    RobotContainers robots = CreateSquad(&*league->activeBattle->enemyFullSquadData);
    for (const auto& robot : robots) robot->UpdateSkills(Services().robots.GetRobotContainerAbilities(*robot));
    return robots;
}

std::set<Text> LeagueMode::GetEnemySounds(const LevelContainer& level) {
    std::set<Text> sounds = BattleMode::GetEnemySounds(level);
    if (IsAttack()) sounds.merge(GetSoundsOf(CreateSquad(Services().tournament.FindCurrentOpponent())));
    return sounds;
}

std::shared_ptr<Battle> LeagueMode::Create(BattleSurroundings surroundings, LevelContainer level,
                                           const BattleStartParams& params) {
    BattleStartParams fight = params;
    fight.opponents = CreateOpponents();
    if (fight.opponents->empty() && IsAttack()) LogError("EnemyFullSquadData is not valid for tournament battle start");
    return std::make_shared<TournamentBattle>(std::move(surroundings), std::move(level), fight);
}

bool LeagueMode::SetUp(Battle& battle) { return !IsAttack() || BattleMode::SetUp(battle); }

Task<> LeagueMode::ShowResultAsync(BattleEnd end) {
    const Owned<TournamentBattleResult>& battle = end.rewards.tournament;
    WindowPayload payload{.parameter = BattleResultParameters{.rewards = std::move(end.rewards.rewards),
                                                              .isOutOfMoves = end.isOutOfMoves,
                                                              .isEndedByServer = end.rewards.isEndedByServer,
                                                              .streakPoints = battle ? battle->dailyStreakPoints : 0}};
    payload.uiId = end.isVictory ? UIId::TournamentVictoryWindow : UIId::TournamentDefeatWindow;
    co_await Services().ui.OpenWindowWithLoadingScreenAsync<TournamentBattleResultWindow>(std::move(payload));
}

bool LeagueMode::IsAttackInCurrentSeason() {
    const TournamentService& league = Services().tournament;
    const TournamentDivisionClientState* const state = league.State();
    const TournamentDivisionModel* const division = league.Division();
    return league.EventState() == TournamentEventState::Active && state && state->activeBattle && division &&
           state->activeBattle->changeStateTime >= division->startsAt;
}

void LeagueMode::ReturnToLeague() {
    Services().tournament.RequestHudOpen();
    Services().states.Enter<LoadLevelState>(SceneName::Workshop);
}

} // namespace vettle
