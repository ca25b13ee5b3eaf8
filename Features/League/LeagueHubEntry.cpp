#include "Features/League/LeagueHubEntry.h"

#include "Features/Hub/HubComposition.h"
#include "Features/League/LeagueMode.h"
#include "Features/League/LeagueSeasonPopups.h"
#include "Features/League/TournamentHUD.h"
#include "Services/GameServices.h"
#include "Services/League/TournamentService.h"
#include "Services/Player/TrophyRoadLevels.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/TournamentLeagueClient.h"
#include "SharedCode/Config/SharedGameConfig.h"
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
    const GlobalOptions& options = config.globalOptions;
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

void RegisterLeague(GameServices& game) {
    game.battleModes.Register<LeagueMode>(LevelModes::Tournament);
    RegisterLeagueSteps(game.workshopSteps);
    for (const auto place : {HubPresentableType::GameHubWindow, HubPresentableType::MainMenuRightSidePanel})
        game.hubs.kinds[place].push_back({.list = ListLeague, .listen = ListenToLeague});
}

} // namespace vettle
