#include "Features/League/TournamentMatchmakingWindow.h"

#include "Features/League/LeagueSquads.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Services/League/TournamentService.h"
#include "Services/Map/MapService.h"
#include "Services/Player/CurrencyService.h"
#include "Services/Robots/SquadService.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/TournamentLeagueClient.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Currencies/CurrencyMessages.h"
#include "SharedCode/Currencies/SoftCurrencyPrice.h"
#include "SharedCode/League/LeagueBattleActions.h"
#include "SharedCode/League/LeagueConfigs.h"
#include "SharedCode/League/Matchmaking.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/League/TournamentDivisionScore.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/KeepUpToDate.h"
#include "UI/PopUps/ErrorPopUp.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Shortage/Shortage.h"

namespace vettle {
namespace {

// The question closes when free tries come back.
void OfferMissingCurrency(const FreeTries& tries) {
    const auto isNeeded = [next = tries.nextRecharge] { return !next || Services().backend.Player().Now() < *next; };
    AskForMissingAsync(tries.price->currencyType, tries.price->amount, "TournamentMatchmakingWindow",
                       {.subject = {isNeeded}});
}
bool CanPay(const SoftCurrencyPrice& price) { return Services().currencies.IsEnough(price.currencyType, price.amount); }

std::optional<EpochTime> InThisSeason(EpochTime time) {
    const TournamentDivisionModel* const division = Services().tournament.Division();
    return division && time >= division->endsAt ? std::nullopt : std::optional(time);
}

FreeTries BattlesOf(const TournamentDivisionClientBattleAccessInfo& access) {
    return {.left = access.currentFreeBattles,
            .of = access.initFreeBattles,
            .price = &*access.battlePrice,
            .nextRecharge = InThisSeason(access.CalculateNextFreeBattlesRechargeTime())};
}
FreeTries RefreshesOf(const TournamentDivisionClientMatchmakingRefreshes& refreshes) {
    return {.left = refreshes.currentFreeRefreshes,
            .of = refreshes.initFreeRefreshes,
            .price = &*refreshes.refreshPrice,
            .nextRecharge = InThisSeason(refreshes.CalculateNextFreeRefreshesRechargeTime())};
}

} // namespace

static void ShowSquad(PartList<TournamentRobotItem>& items, const RobotContainers& squad) {
    for (int i = 0; i < items.Count(); ++i)
        items[i].Show(i < std::ssize(squad) ? squad[static_cast<std::size_t>(i)].get() : nullptr);
}

void TournamentRobotItem::Show(const RobotContainer* robot) {
    SetActive(robot);
    if (!robot) return;
    _robot->UpdateSkins(*robot);
    if (_element) _element->UpdateElementSprite(robot->GetElementType());
}

void TournamentEnemyItem::Show(const TournamentDivisionParticipantState* participant, int playerPower) {
    _content->SetActive(participant);
    interactable = participant != nullptr;
    _enemyParticipantId = participant ? participant->participantIndex : -1;
    if (!participant) return;
    const TournamentDivisionParticipantAvatar* const avatar = AvatarOf(*participant);
    _nameText->text = NameOf(avatar);
    const RobotContainers squad = CreateSquad(avatar);
    ShowSquad(_robotItems, squad);
    const int power = GetSquadPower(squad);
    const std::string color(ColorOfPower(power, playerPower));
    _teamPowerText->text = FormattedAmount(power);
    _teamPowerText->color = Stage::Current().look.GetColor(color);
    _powerIcon->sprite = "lightning-bolt " + color;
}

// Draws the squad's first robot in front.
void TournamentEnemyItem::OnCreated() { _robotItems[0].SetSiblingIndex(_robotItems.Count() - 1); }

void TournamentEnemyItem::SetSelected(bool isSelected) {
    _selectedOutline->SetActive(isSelected);
    _selectedLight->SetActive(isSelected);
}

void TournamentEnemyItem::SetLoading(bool isLoading) {
    _loading->SetActive(isLoading);
    _content->group.alpha = isLoading ? 0.25f : 1;
}

void TournamentMatchmakingWindow::OnStateOpening() {
    using Self = TournamentMatchmakingWindow;
    ProgressionEventHub& hub = Services().hub;
    Listen<TournamentMatchmakingEnemiesRefreshedEventMessage, &Self::OnEnemiesRefreshed>(hub);
    Listen<TournamentMatchmakingFreeRefreshesRechargedEventMessage, &Self::ShowButtons>(hub);
    Listen<TournamentFreeBattlesRechargedEventMessage, &Self::ShowButtons>(hub);
    Listen<CurrencyUpdatedMessage, &Self::ShowButtons>(hub);
    _refreshButton->SetActiveLook(true);
    _refreshButton->OnClick([this] { OnRefreshClicked(); });
    _battleButton->OnClick([this] { OnBattleClicked(); });
    _selectEnemyHint->group.alpha = 0;
    CreateCards();
    KeepUpToDate<&Self::ShowAll>(*this);
    ShowAll();
}

// Requests of the last session get no answer in the new one.
void TournamentMatchmakingWindow::ShowAll() {
    _preparing.End();
    _isRefreshing = _isPreparing = false;
    ShowPlayer();
    ShowButtons();
    ShowCupStakes();
    const TournamentDivisionClientState* const state = Services().tournament.State();
    const bool isFirstVisit = state && state->matchmaking && state->matchmaking->enemies.IsNull();
    _loading.Start([&] { return isFirstVisit ? RefreshEnemiesAsync() : ShowEnemiesWithLoadingAsync(); });
}

void TournamentMatchmakingWindow::CreateCards() {
    const TournamentDivisionClientState* const state = Services().tournament.State();
    const int amount = state && state->matchmaking ? state->matchmaking->targetEnemiesAmount : 0;
    for (int i = 0; i < amount; ++i) {
        TournamentEnemyItem& card = _enemyItem.Instantiate(*_enemyItems);
        card.name = std::to_string(i);
        card.SetSelected(false);
        card.OnClick([this, &card] {
            if (_isRefreshing || _isPreparing)
                return; // the opponents are being replaced, or a battle is about to start
            GivePressFeedback(GameSound::Flip);
            Select(&card);
        });
        _cards.push_back(&card);
    }
    ShrinkToFit(*_enemyItems);
}

void TournamentMatchmakingWindow::ShowPlayer() {
    const RobotContainers squad = Services().squads.GetSquadRobotContainers();
    ShowSquad(_robotItems, squad);
    _power = GetSquadPower(squad);
    _nameText->text = Services().backend.Player().playerName.String();
    _teamPowerText->text = FormattedAmount(_power);
}

void TournamentMatchmakingWindow::ShowButtons() {
    const TournamentDivisionClientState* const state = Services().tournament.State();
    if (!state || !state->battleAccess || !state->matchmakingRefreshes) return;
    _battleButton->Show(BattlesOf(*state->battleAccess));
    _refreshButton->Show(RefreshesOf(*state->matchmakingRefreshes));
    _battleButton->SetActiveLook(_selected);
}

void TournamentMatchmakingWindow::ShowCupStakes() {
    const TournamentDivisionClientState* const state = Services().tournament.State();
    const TournamentLeagueConfig* const league =
        state ? state->FindLeague(Services().backend.Player().Config()) : nullptr;
    _worth->SetActive(league);
    if (!league) return;
    _winText->text = "+" + std::to_string(league->scoringInfo->scoreForWin);
    _loseText->text = std::to_string(league->scoringInfo->scoreForLose);
}

void TournamentMatchmakingWindow::Select(TournamentEnemyItem* enemy) {
    if (_selected) _selected->SetSelected(false);
    _selected = enemy;
    if (_selected) _selected->SetSelected(true);
    _battleButton->SetActiveLook(_selected);
}

// An opponent that can't be shown leaves an empty card.
void TournamentMatchmakingWindow::ShowEnemies() {
    const TournamentDivisionClientState* const state = Services().tournament.State();
    if (!state || !state->matchmaking)
        return LogError("Invalid tournament state in TournamentMatchmakingWindow during RefreshEnemiesData, something "
                        "goes wrong");
    const int chosen = _selected ? _selected->EnemyParticipantId() : -1;
    const auto& enemies = state->matchmaking->enemies;
    TournamentDivisionModel* const division = Services().tournament.Division();
    int place = 0;
    for (TournamentEnemyItem* const card : _cards) {
        const bool isOffered = division && place < enemies.Size();
        try {
            card->Show(isOffered ? division->TryGetParticipant(enemies[place].participantId) : nullptr, _power);
        } catch (const std::exception&) {
            LogException(std::current_exception(), "showing an opponent");
            card->Show(nullptr, _power);
        }
        ++place;
    }
    const bool isStillThere = chosen >= 0 && _selected->EnemyParticipantId() == chosen;
    if (!isStillThere) Select(nullptr);
}

Task<> TournamentMatchmakingWindow::ShowEnemiesWithLoadingAsync() {
    for (TournamentEnemyItem* const card : _cards) card->SetLoading(true);
    ShowEnemies();
    co_await Delay(Seconds(_minLoadingDuration));
    for (TournamentEnemyItem* const card : _cards) card->SetLoading(false);
}

template <class Answer> Task<bool> TournamentMatchmakingWindow::AskAsync(std::function<void()> send) {
    const auto answer = std::make_shared<Completion<bool>>();
    const Subscription answered =
        Services().hub.Listen<Answer>([answer](const Answer& message) { answer->Complete(message.isSuccess); });
    send();
    const bool isDone = co_await answer->Result();
    co_await NextFrame(); // the message arrives before the answer has changed the model
    co_return isDone;
}

Task<> TournamentMatchmakingWindow::RefreshEnemiesAsync() {
    _isRefreshing = true;
    Select(nullptr);
    for (TournamentEnemyItem* const card : _cards) card->SetLoading(true);
    const Task<> minLoading = Delay(Seconds(_minLoadingDuration));
    const bool isRefreshed = co_await AskAsync<TournamentMatchmakingEnemiesRefreshedEventMessage>(
        [] { Services().league.RequestRefreshTournamentLeagueEnemies(); });
    _isRefreshing = false;
    if (isRefreshed) ShowEnemies();
    ShowButtons();
    co_await minLoading;
    if (!isRefreshed)
        ShowErrorPopup(Translate("feature_error_popup_title"), Translate("feature_tournament_error_bad_refresh"));
    for (TournamentEnemyItem* const card : _cards) card->SetLoading(false);
}

// The server may also send new opponents without a request from this window.
void TournamentMatchmakingWindow::OnEnemiesRefreshed() {
    if (_isRefreshing) return;
    _loading.Start([this] { return ShowEnemiesWithLoadingAsync(); });
    ShowButtons();
}

// The server takes the price, or a free refresh, when it answers.
void TournamentMatchmakingWindow::OnRefreshClicked() {
    GivePressFeedback(GameSound::ClickDefault);
    if (_isRefreshing || _isPreparing) return;
    const TournamentDivisionClientState* const state = Services().tournament.State();
    if (!state || !state->matchmakingRefreshes)
        return LogError("Failed to refresh enemies list from TournamentMatchmakingWindow, PlayerModel state is not "
                        "valid");
    const TournamentDivisionClientMatchmakingRefreshes& refreshes = *state->matchmakingRefreshes;
    if (!refreshes.HasFreeRefreshes() && !CanPay(*refreshes.refreshPrice))
        return OfferMissingCurrency(RefreshesOf(refreshes));
    _loading.Start([this] { return RefreshEnemiesAsync(); });
}

// The player pays when the battle begins.
void TournamentMatchmakingWindow::OnBattleClicked() {
    if (!_selected) {
        GivePressFeedback(GameSound::ClickInactiveButton);
        _selectEnemyHint->group.alpha = 1;
        Sequence leaving;
        leaving.Pause(Seconds(2.5)).Append(FadeTo(*_selectEnemyHint, 0, Seconds(0.5)));
        return _hint.Start(leaving);
    }
    GivePressFeedback(GameSound::ClickPlayButton);
    const TournamentDivisionClientState* const state = Services().tournament.State();
    if (!state || !state->battleAccess)
        return LogError("Failed to start battle from TournamentMatchmakingWindow, PlayerModel state is not valid");
    const TournamentDivisionClientBattleAccessInfo& battles = *state->battleAccess;
    if (!battles.HasFreeBattles() && !CanPay(*battles.battlePrice)) return OfferMissingCurrency(BattlesOf(battles));
    if (std::exchange(_isPreparing, true)) return;
    _selected->SetLoading(true);
    _preparing.Start([this] { return StartBattleAsync(_selected->EnemyParticipantId()); });
}

Task<> TournamentMatchmakingWindow::StartBattleAsync(int enemy) {
    const bool isPrepared = co_await AskAsync<TournamentPrepareBattleDoneEventMessage>(
        [enemy] { Services().league.RequestPrepareBattle(enemy); });
    if (!isPrepared) {
        _isPreparing = false;
        if (_selected) _selected->SetLoading(false);
        ShowErrorPopup(Translate("feature_error_popup_title"), Translate("feature_tournament_error_bad_opponent"));
        co_return;
    }
    Services().map.SetLevelMode(LevelModes::Tournament);
    Services().tournament.battleSceneMode = TournamentBattleSceneMode::Battle;
    Services().states.Enter<LoadLevelState>(SceneName::Battle);
}

} // namespace vettle
