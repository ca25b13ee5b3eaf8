#include "Features/League/TournamentBattleResultWindow.h"

#include "Features/League/LeagueSquads.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Services/League/TournamentService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Robots/SquadService.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/League/Matchmaking.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/League/TournamentDivisionScore.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/ShowEither.h"
#include "UI/Rewards/RewardCells.h"

namespace vettle {

void TournamentBattleResultWindow::OnCreated() {
    _turnButton->OnClick([this] { Turn(); });
    ShowFighters();
}

void TournamentBattleResultWindow::ShowFighters() {
    const TournamentDivisionParticipantAvatar* const enemy = Services().tournament.FindCurrentOpponent();
    _playerName->text = Services().backend.Player().playerName.String();
    _enemyName->text = NameOf(enemy);
    _playerAvatar->ShowFirstOf(Services().robots.selectedRobots.empty() ? Services().squads.GetSquadRobotContainers()
                                                                        : Services().robots.selectedRobots);
    _enemyAvatar->ShowFirstOf(CreateSquad(enemy));
    AnimateFightersAsync();
}

void TournamentBattleResultWindow::HighlightWinner(bool isVictory) {
    constexpr Color kLoserTint{0.6f, 0.6f, 0.75f, 1};
    ShowEither(*_playerLight, *_enemyLight, isVictory);
    _confetti->SetActive(isVictory);
    (isVictory ? _enemyAvatar : _playerAvatar)->tint = kLoserTint;
}

void TournamentBattleResultWindow::ShowReason(const BattleResultParameters& result, bool isVictory) {
    _reasonText->SetActive(result.isOutOfMoves || result.isEndedByServer);
    _reasonText->text = Translate(result.isEndedByServer ? "league_away_defeat"
                                  : isVictory            ? "league_moves_out_victory"
                                                         : "league_moves_out_defeat");
    _hintText->SetActive(!_reasonText->IsActiveSelf()); // in the same place
}

// Waits for the next frame, because the window gets its `Id` only after `OnCreated`.
Task<> TournamentBattleResultWindow::AnimateFightersAsync() {
    co_await NextFrameStart();
    const bool isVictory = Id() == UIId::TournamentVictoryWindow;
    HighlightWinner(isVictory);
    const BattleResultParameters* const result = Parameter<BattleResultParameters>();
    if (result) ShowReason(*result, isVictory);
    co_await Delay(Seconds(0.3), Clock::Real);
    (isVictory ? _playerAvatar : _enemyAvatar)->SetIdleAnimation("Cheer");
    (isVictory ? _enemyAvatar : _playerAvatar)->SetPose(RobotPose::Slump, 0.5f);
}

// Returns the cups that the player wins or loses, or no value if the season was already over. The player never loses
// more cups than they have. If the server's result has already arrived, it is in the journal and counts.
static std::optional<int> CalculateCupChange(const TournamentDivisionClientState& league) {
    const TournamentDivisionClientActiveBattleState& battle = *league.activeBattle;
    const auto& journal = league.battleJournal->journal;
    const auto* const last = journal.IsEmpty() ? nullptr : &**std::prev(journal.end());
    if (last && last->isPlayerAttacker && last->scoreDiff->lastActionAt >= battle.changeStateTime)
        return last->scoreDiff->score;
    const TournamentDivisionModel* const division = Services().tournament.Division();
    if (!division || division->isConcluded || division->endsAt <= battle.changeStateTime) return std::nullopt;
    const TournamentDivisionParticipantState* const self = Services().tournament.FindParticipant();
    return std::max(battle.result->leagueScorePoints, self ? -CupsOf(*self) : 0);
}

// Streak points and cups come before the rewards. Lost cups are red.
std::vector<RewardItemViewBase*> TournamentBattleResultWindow::CreateCells(const List<Poly<PlayerReward>>& rewards,
                                                                           Node& parent) {
    std::vector<RewardItemViewBase*> cells;
    const TournamentDivisionClientState* const state = Services().tournament.State();
    if (const auto& battle = state ? state->activeBattle : Owned<TournamentDivisionClientActiveBattleState>();
        battle && battle->result) {
        const BattleResultParameters* const result = Parameter<BattleResultParameters>();
        const std::optional<int> counted = CalculateCupChange(*state);
        const int points = result ? result->streakPoints : 0, cups = counted.value_or(0);
        _noCupsText->SetActive(!counted);
        if (points > 0) cells.push_back(&CreateItemCell({.item = CountedItem{&LookOfStreakPoints(), points}}, parent));
        if (cups != 0) {
            cells.push_back(&CreateItemCell({.item = CountedItem{&LookOfCups(), cups}}, parent));
            for (Label* const amount : cells.back()->FindAllBelow<Label>())
                if (amount->name == "amount") amount->color = Stage::Current().look.GetColor(cups > 0 ? "good" : "bad");
        }
    }
    std::ranges::copy(CreateRewardCells(rewards, parent), std::back_inserter(cells));
    CreateItemInfoGroup(cells);
    return cells;
}

void TournamentBattleResultWindow::Turn() {
    GivePressFeedback(GameSound::Flip);
    _isTurned = !_isTurned;
    const auto turnTo = [this](float width) {
        return MoveAxis(*_panel, _panel->scale, &Vector3::x, width, Seconds(0.15));
    };
    Sequence turning;
    turning.Append(turnTo(0).With(Ease::InQuad)).Call([this] {
        _rewardsHolder->group.alpha = _experienceBar->group.alpha = _noCupsText->group.alpha = _hintText->group.alpha =
            _isTurned ? 0 : 1;
        _rewardsHolder->group.blocksTouches = !_isTurned; // no tooltips for hidden rewards
        // in the middle of the board, or at its upper edge
        _title->anchorMin = _title->anchorMax = _title->pivot = Vector2(0.5f, _isTurned ? 0.5f : 1);
    });
    turning.Append(turnTo(1).With(Ease::OutBack));
    _turning.Start(turning);
}

} // namespace vettle
