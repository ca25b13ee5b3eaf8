#include "Tests/Platform/Backend/TinyGame.h"

namespace vettle {

using namespace std::chrono_literals;
using namespace testing;

// A season of ten seconds, in which the score rises every second.
struct TinyLeague : ServerFeature {
    std::string_view Name() const override { return "TinyLeague"; }
    void OnSessionStarted(ServerContext& context) override {
        if (context.Division()) return;
        TinyDivision division;
        division.startsAt = context.Now() + ModelDuration(1s);
        division.endsAt = context.Now() + ModelDuration(10s);
        context.EnterDivision(Poly<DivisionModelBase>(division));
    }
    void Update(ServerContext& context) override { context.Issue(Poly<BackendDivisionAction>(ScoreAction())); }
};

TEST_F(SessionTest, ClientReceivesChangesOfItsDivision) {
    game.makeFeatures = [](const LoadedConfig&) {
        std::vector<std::unique_ptr<ServerFeature>> features;
        features.push_back(std::make_unique<TinyLeague>());
        return features;
    };
    Open();
    LeagueClient& league = session->league;
    league.seasonPhaseChanged.Add([&] { events.push_back(ToName(league.SeasonPhase())); });
    int applied = 0;
    league.ApplyToDivisions([&](DivisionModelBase&) { ++applied; });
    Pass(12s);
    EXPECT_THAT(events, ElementsAre("started", "Ongoing", "Resolving"));
    EXPECT_EQ(applied, 1);
    const int score = dynamic_cast<TinyDivision&>(*league.Division()).score;
    EXPECT_GE(score, 10);

    Open();
    Pass(100ms);
    EXPECT_GE(dynamic_cast<TinyDivision&>(*session->league.Division()).score, score) << "it is kept with the player";
    EXPECT_EQ(session->league.Connection(), DivisionConnection::DivisionActive);
}

} // namespace vettle
