#include "Platform/Records/Bytes.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/League/DivisionActions.h"
#include "SharedCode/League/LeagueConfigs.h"
#include "SharedCode/League/TournamentDivisionModel.h"
#include "SharedCode/League/TournamentDivisionScore.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/Server/LeagueDivision.h"
#include "Tests/SharedCode/TestPlayer.h"

#include <gmock/gmock.h>

namespace vettle {

using namespace PlatformResult;
using testing::ElementsAre;

static TournamentDivisionScore Cups(int score, std::int64_t since = 0) {
    TournamentDivisionScore cups;
    cups.score = score;
    cups.lastActionAt = EpochTime(since);
    return cups;
}

struct DivisionTest : testing::Test, ITournamentDivisionModelClientListener {
    DivisionTest() {
        for (const int score : {100, 120, 110}) { // of the participants 0, 1 and 2
            TournamentDivisionAddPlaceholderParticipantAction add;
            add.playerAvatar = TournamentDivisionParticipantAvatar();
            add.startingScore = score;
            EXPECT_EQ(add.Execute(division, true), Success);
        }
        division.SetClientListener(this);
    }
    void OnBattleContribution() override { ++battles; }

    std::vector<int> Ranking(TournamentDivisionModel& model) {
        std::vector<int> ranking(model.AllParticipants().size());
        for (const auto* participant : model.AllParticipants())
            ranking.at(static_cast<std::size_t>(participant->sortOrderIndex)) = participant->participantIndex;
        return ranking;
    }
    ActionOutcome Fight(int attacker, TournamentDivisionScore cups, int defender,
                        Poly<BackendDivisionContribution> defendersCups) {
        TournamentDivisionUpdateBattlersContributionAction action;
        action.attackerParticipantIndex = attacker;
        action.attackerContribution = cups;
        action.defenderParticipantIndex = defender;
        action.defenderContribution = std::move(defendersCups);
        return action.Execute(division, true);
    }

    TournamentDivisionModel division;
    int battles = 0;
};

TEST_F(DivisionTest, RanksEqualCupsByTheTimeTheyWereReached) {
    EXPECT_THAT(Ranking(division), ElementsAre(1, 2, 0));
    ASSERT_EQ(Fight(0, Cups(120, 5), 1, Cups(110, 5)), Success);
    EXPECT_THAT(Ranking(division), ElementsAre(0, 2, 1)); // participant 2 had 110 cups first
    ASSERT_EQ(Fight(0, Cups(130), 99, Cups(1)), Success); // the defender has left the division
    EXPECT_EQ(Fight(99, Cups(500), 0, Cups(1)), NoSuchDivisionParticipant);
    EXPECT_THAT(Ranking(division), ElementsAre(0, 2, 1));
    EXPECT_EQ(battles, 2);
}

TEST_F(DivisionTest, KeepsTheIndexOfAParticipantWithoutData) {
    division.participants[1] = nullptr;
    auto copy = FromBytes<Poly<DivisionModelBase>>(ToBytes(Poly<DivisionModelBase>(division)));
    auto& arrived = *copy.As<TournamentDivisionModel>();
    EXPECT_EQ(arrived.participants.Size(), 3);
    EXPECT_EQ(arrived.TryGetParticipant(1), nullptr);
    EXPECT_THAT(Ranking(arrived), ElementsAre(2, 0));
}

TEST_F(DivisionTest, KeepsItsParticipantsWhenItIsSent) {
    auto copy = FromBytes<Poly<DivisionModelBase>>(ToBytes(Poly<DivisionModelBase>(division)));
    auto& arrived = *copy.As<TournamentDivisionModel>();
    EXPECT_EQ(arrived.nextParticipantIdx, 3);
    EXPECT_THAT(Ranking(arrived), ElementsAre(1, 2, 0));
}

TEST_F(DivisionTest, EndsWithTheRewardsOfThePlace) {
    TournamentLeagueRewardsInfo promised;
    for (const int place : {1, 2, 3})
        promised.placementRewards.Add(TournamentLeaguePlacementRewardsInfo{
            NumericRange(place, place), {CurrencyReward(CurrenciesType::Vuvo, place)}});
    const auto entry = MakeHistoryEntry(division, 2, &promised); // this participant has the second place
    EXPECT_EQ(Show(entry.TournamentRewards()->placementRewards), "CurrencyReward Vuvo 2");
}

TEST(DivisionRewards, ArePaidForTheSeasonAndForThePlace) {
    TestPlayer player;
    const auto& events = player.Listen<AnalyticsEventMessage>();
    TournamentDivisionPlayerRewards rewards;
    rewards.placementRewards = {CurrencyReward(CurrenciesType::Vettle, 7)};
    rewards.Apply(player);
    rewards.rewards = {CurrencyReward(CurrenciesType::Vuvo, 3)};
    rewards.Apply(player);
    EXPECT_EQ(player.Currencies().GetAmount(CurrenciesType::Vettle), 14);
    EXPECT_EQ(player.Currencies().GetAmount(CurrenciesType::Vuvo), 3);
    EXPECT_EQ(events.size(), 3u);
}

TEST(DivisionRewards, PublishTheGrantedRewards) {
    TestPlayer player([](SharedGameConfig& config) {
        ModuleSharedData head;
        head.templateId = "head";
        config.modulesConfig.Add(std::move(head));
    });
    const auto& claimed = player.Listen<TournamentRewardsClaimedMessage>();
    TournamentDivisionPlayerRewards rewards;
    rewards.rewards = {CurrencyReward(CurrenciesType::Vuvo, 3)};
    rewards.placementRewards = {BlueprintReward("head", 2)};
    rewards.Apply(player);
    ASSERT_EQ(claimed.size(), 1u);
    EXPECT_EQ(Show(claimed[0].granted), "CurrencyReward Vuvo 3, ModuleReward head, BlueprintReward head 1");
}

} // namespace vettle
