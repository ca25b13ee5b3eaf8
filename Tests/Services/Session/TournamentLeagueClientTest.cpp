#include "Services/Session/TournamentLeagueClient.h"

#include "Platform/Backend/Session.h"
#include "Platform/Engine/Core/Files.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/League/DivisionActions.h"
#include "SharedCode/League/LeagueMessages.h"
#include "SharedCode/League/TournamentDivisionModel.h"
#include "SharedCode/League/TournamentDivisionScore.h"
#include "SharedCode/Player/PlayerModel.h"

#include <gmock/gmock.h>

namespace vettle {

using namespace std::chrono_literals;
using testing::ElementsAre;

struct Requests : std::vector<std::string> {};

// Records the requests, refuses every player, and adds a bot with 70 cups to the division.
struct SmallLeague : ServerFeature {
    explicit SmallLeague(Requests& requests) : requests(requests) {}
    std::string_view Name() const override { return "League"; }
    void OnSessionStarted(ServerContext& context) override {
        TournamentDivisionModel division;
        division.startsAt = context.Now();
        division.endsAt = context.Now() + ModelDuration(1h);
        context.EnterDivision(Poly<DivisionModelBase>(division));
    }
    bool Receive(const BackendMessage& request, ServerContext& context) override {
        if (const auto* join = dynamic_cast<const PlayerJoinTournamentLeagueDebugRequest*>(&request))
            requests.push_back("join with " + std::to_string(join->power));
        else if (const auto* battle = dynamic_cast<const PlayerTournamentLeaguePrepareBattleRequest*>(&request))
            requests.push_back("fight " + std::to_string(battle->enemyParticipantId));
        else if (dynamic_cast<const PlayerRefreshTournamentLeagueEnemiesRequest*>(&request))
            requests.emplace_back("refresh");
        else if (dynamic_cast<const PlayerUpdateTournamentLeagueAvatarRequest*>(&request)) {
            TournamentDivisionAddPlaceholderParticipantAction bot;
            bot.playerAvatar = TournamentDivisionParticipantAvatar();
            bot.startingScore = 70;
            context.Issue(Poly<BackendDivisionAction>(bot));
        } else if (dynamic_cast<const PlayerJoinTournamentLeagueRequest*>(&request)) {
            PlayerJoinTournamentLeagueResponse refused;
            refused.refuseReason = LeagueJoinRefuseReason::AlreadyInLeague;
            context.Send(refused);
            context.Send(TournamentDivisionRewardReadyMessage());
        }
        return true;
    }

    Requests& requests;
};

TEST(TournamentLeagueClient, SendsRequestsAndReportsTheAnswers) {
    Requests requests;
    struct : WallClock {
        UtcTime now{std::chrono::sys_days(std::chrono::year(2024) / 3 / 1)};
        UtcTime UtcNow() const override { return now; }
        std::chrono::seconds OffsetAt(UtcTime) const override { return {}; }
    } clock;
    BackendGame game;
    game.makePlayer = [] { return Poly<PlayerModelBase>(PlayerModel()); };
    game.createPlayerName = [](std::uint64_t) { return std::string("Rusty"); };
    game.logicVersion = 16;
    game.loadConfig = [] { return LoadedConfig{std::make_shared<SharedGameConfig>(), {}, {}, {}, {}}; };
    game.makeFeatures = [&](const LoadedConfig&) {
        std::vector<std::unique_ptr<ServerFeature>> features;
        features.push_back(std::make_unique<SmallLeague>(requests));
        return features;
    };
    MemoryFiles files;
    Session session(game, files, clock, "device");
    TournamentLeagueClient client(session);
    std::vector<std::string> heard;
    client.onLeagueJoinResponse.Add([&](bool hasJoined) { heard.emplace_back(hasJoined ? "joined" : "refused"); });
    client.onDivisionRewardReady.Add([&] { heard.emplace_back("reward"); });
    session.failedToStart.Add([&](const ConnectionLost& why) { heard.push_back(why.text); });
    session.lost.Add([&](const ConnectionLost& why) { heard.push_back(why.text); });
    const auto pass = [&] {
        for (int i = 0; i < 20; ++i) {
            clock.now += 100ms;
            session.Update();
        }
    };
    EXPECT_EQ(client.Division(), nullptr);
    session.Connect();
    pass();

    client.TryJoinLeagueDebug(900);
    client.RequestRefreshTournamentLeagueEnemies();
    client.RequestPrepareBattle(4);
    client.TryJoinLeague();
    client.RequestUpdateTournamentLeagueAvatar();
    pass();
    EXPECT_THAT(requests, ElementsAre("join with 900", "refresh", "fight 4"));
    EXPECT_THAT(heard, ElementsAre("refused", "reward"));
    EXPECT_EQ(client.league.SeasonPhase(), DivisionSeasonPhase::Ongoing);
    ASSERT_NE(client.Division(), nullptr);
    EXPECT_EQ(client.Division()->TryGetParticipant(0)->playerContribution->score, 70);
}

} // namespace vettle
