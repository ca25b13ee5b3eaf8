#include "Services/League/TournamentService.h"

#include "Platform/Backend/Session.h"
#include "Platform/Model/PlatformActions.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Scene/UpdateService.h"
#include "Services/Session/TournamentLeagueClient.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/League/TournamentDivisionScore.h"
#include "Tests/App/StarterSession.h"
#include "Tests/Services/TestServices.h"

namespace vettle {
namespace {

using namespace std::chrono_literals;
using namespace testing;
using enum TournamentEventState;

struct TournamentServiceTest : StarterSession {
    TournamentServiceTest() {
        Open();
        service.emplace(*league, appState, update, hub, *backend);
        service->onEventStateChanged.Add([this](TournamentEventState state) { states.push_back(state); });
        appState.onSessionStarted.Raise();
    }
    void Open() {
        service.reset();
        StarterSession::Open();
        league.emplace(backend->Connection());
    }

    QuietAppState appState;
    UpdateService update;
    ProgressionEventHub hub;
    std::optional<TournamentLeagueClient> league;
    std::optional<TournamentService> service;
    std::vector<TournamentEventState> states;
};

TEST_F(TournamentServiceTest, OpensWithTheFeatureAndReportsEachChangeOnce) {
    EXPECT_EQ(service->EventState(), Locked);
    service->RequestHudOpen();
    EXPECT_FALSE(service->IsHudOpenPending()) << "the league is still locked";
    UnlockLeague();
    EXPECT_EQ(service->EventState(), Active);
    EXPECT_EQ(states.back(), Active) << "the initial state is not reported as a change";
    EXPECT_EQ(std::ranges::count(states, Active), 1);

    EXPECT_TRUE(service->IsHudOpenPending());
    EXPECT_TRUE(service->TryConsumeHudOpen());
    EXPECT_FALSE(service->TryConsumeHudOpen());
    EXPECT_TRUE(service->TryConsumeFirstTimeSeasonOpen());
    EXPECT_FALSE(service->TryConsumeFirstTimeSeasonOpen());
    EXPECT_TRUE(service->TryConsumeFirstInfoPopupOpen());
    EXPECT_FALSE(service->TryConsumeFirstInfoPopupOpen());
}

TEST_F(TournamentServiceTest, SeasonRewardExpires) {
    UnlockLeague();
    EXPECT_EQ(service->FindUnclaimedReward(), nullptr);
    TournamentPlayerDivisionHistoryEntry season;
    TournamentDivisionPlayerRewards rewards;
    const ModelDuration limit = Player().Config().globalOptions->tournamentClaimOldRewardsTimeLimit;
    season.rewards = rewards;
    season.divisionEndTime = Player().Now() - limit;
    auto& seasons = Player().TournamentState()->historicalDivisions;
    seasons.Add(season);
    EXPECT_EQ(service->FindUnclaimedReward(), nullptr);
    seasons[0]->divisionEndTime = seasons[0]->divisionEndTime + ModelDuration(1);
    EXPECT_EQ(service->FindUnclaimedReward(), &*seasons[0]);
    rewards.isClaimed = true;
    seasons[0]->rewards = rewards;
    EXPECT_EQ(service->FindUnclaimedReward(), nullptr);
}

} // namespace
} // namespace vettle
