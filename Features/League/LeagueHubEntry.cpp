#include "Features/League/LeagueHubEntry.h"

#include "Features/Hub/HubComposition.h"
#include "Features/League/LeagueMode.h"
#include "Features/League/LeagueSeasonPopups.h"
#include "Features/League/TournamentHUD.h"
#include "Services/GameServices.h"
#include "Services/League/TournamentService.h"
#include "Services/Player/TrophyRoadLevels.h"
#include "Services/Robots/RobotService.h"
#include "Services/Robots/SquadService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/TournamentLeagueClient.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/League/DefenceSquad.h"
#include "SharedCode/League/LeagueStateActions.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/UnlockLevelText.h"
#include "UI/Windows/UIService.h"

namespace vettle {
namespace {

using enum TournamentEventState;

HubNotificationType ReadNotification() {
    const TournamentService& league = Services().tournament;
    if (league.FindUnclaimedReward() || league.IsDailyRewardAvailable()) return HubNotificationType::Reward;
    return league.IsNewSeasonNotificationNeeded() ? HubNotificationType::New : HubNotificationType::None;
}

HubEntryState ReadLeague(HubPresentableType place) {
    const TournamentService& league = Services().tournament;
    const SharedGameConfig& config = Services().backend.Player().Config();
    const GlobalOptions& options = *config.globalOptions;
    const bool isBeside = place == HubPresentableType::MainMenuRightSidePanel;
    HubEntryState state{.phase = HubPhaseType::Locked,
                        .priority = isBeside ? options.tournamentMainMenuRightSidePanelPriority
                                             : options.tournamentHubCardSortPriority,
                        .title = Translate("common_text_new_game_mode"),
                        .place = isBeside ? "" : "HubLeague",
                        .sprite = isBeside ? "trophy-variant brass" : ""};
    if (league.EventState() != Active) {
        state.unlockLevel = FindUnlockLevel<TournamentFeatureUnlockReward>(config).value_or(0);
        state.text = GetUnlockText<TournamentFeatureUnlockReward>("common_txt_reach_profile_lvl");
        return state;
    }
    state.phase = HubPhaseType::Available;
    state.notification = ReadNotification();
    if (const auto* const self = league.FindParticipant())
        state.text = Translate("feature_tournament_position_n_text", self->sortOrderIndex + 1);
    if (const TournamentDivisionModel* const division = league.Division())
        state.timer = {.inTime = division->endsAt, .criticalTime = division->endingSoonStartsAt};
    return state;
}

} // namespace

const HubEntryDescriptor kLeagueEntry("League");

// While the league is locked, only the hub shows its card.
static std::vector<HubEntry> ListLeague(HubPresentableType place) {
    const TournamentEventState state = Services().tournament.EventState();
    const bool isShown = state == Active || (state == Locked && place == HubPresentableType::GameHubWindow);
    if (!isShown) return {};
    return {{kLeagueEntry, [place] { return ReadLeague(place); }, [] { OpenLeagueAsync(); }}};
}

static void ListenToLeague(Behaviour& listener, std::function<void()> refresh) {
    listener.Listen(Services().tournament.onEventStateChanged, [refresh](TournamentEventState) { refresh(); });
    listener.Listen(Services().tournament.onDivisionModified, refresh);
    listener.Listen(Services().league.onDivisionRewardReady, refresh);
    listener.Listen(Services().ui.onWindowClosed, [refresh](UIId window) {
        if (window == UIId::TournamentHUD) refresh();
    });
}

// Robots of the squad take free places among the defenders. Taking a defender apart leaves one. Until the player has
// visited the league, the whole squad defends: the league's reward chooses the player's oldest robots, which may have
// lost their modules.
static void FillDefenceSquad() {
    const TournamentDivisionClientState* const league = Services().tournament.State();
    if (!league || !league->tournamentFeatureUnlocked) return;
    const List<Text> before = GetDefenceSquadRobots(Services().backend.Player());
    const bool isVisited = !league->notificationsState || league->notificationsState->isInfoPopupShown;
    List<Text> defenders = isVisited ? before : List<Text>(Empty);
    const auto add = [&](const Text& robot) {
        if (defenders.Size() < GameConfig::MaxUnitsInTeam && !defenders.Contains(robot)) defenders.Add(robot);
    };
    for (const auto& robot : Services().squads.GetSquadRobotContainers()) add(robot->Id());
    for (const Text& robot : before) add(robot);
    if (defenders != before) (void)Services().backend.ExecuteAction(SetTournamentDefenceSquadAction(defenders));
}

void RegisterLeague(GameServices& game) {
    game.robots.onRobotRemoved.Add([](const auto&) { FillDefenceSquad(); });
    game.squads.onSquadUpdated.Add([](int) { FillDefenceSquad(); });
    game.tournament.onEventStateChanged.Add([](TournamentEventState) { FillDefenceSquad(); }); // also when it opens
    // Players of earlier versions may still have a free place when the game starts.
    game.robots.onRobotsInitialized.Add([isFirstScene = true]() mutable {
        if (std::exchange(isFirstScene, false)) FillDefenceSquad();
    });
    game.battleModes.Register<LeagueMode>(LevelModes::Tournament);
    RegisterLeagueSteps(game.workshopSteps);
    for (const auto place : {HubPresentableType::GameHubWindow, HubPresentableType::MainMenuRightSidePanel})
        game.hubs.kinds[place].push_back({.list = ListLeague, .listen = ListenToLeague});
}

} // namespace vettle
