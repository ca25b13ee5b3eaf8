#include "Platform/Model/ConfigValidationResult.h"
#include "Platform/Records/Bytes.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/GrowthFunds/GrowthFundActions.h"
#include "SharedCode/GrowthFunds/GrowthFundConfigs.h"
#include "SharedCode/GrowthFunds/GrowthFundExtensions.h"
#include "SharedCode/GrowthFunds/GrowthFundPurchase.h"
#include "SharedCode/GrowthFunds/GrowthFundsData.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Shop/ProductContents.h"
#include "SharedCode/Towers/TowerData.h"
#include "Tests/SharedCode/TestPlayer.h"

#include <gmock/gmock.h>

namespace vettle {

using namespace GrowthFundExtensions;
using enum CurrenciesType;
using testing::ElementsAre;

namespace {

void AddMilestones(SharedGameConfig& config, const char* id, std::vector<int> requirements) {
    GrowthFundMilestonesConfig milestones;
    milestones.growthFundMilestonesId = id;
    for (const int requirement : requirements)
        milestones.milestones.Add(GrowthFundMilestone{requirement, {CurrencyReward(Vettle, requirement)}});
    config.growthFundMilestones.Add(std::move(milestones));
}

void AddFund(SharedGameConfig& config, const char* id, const char* milestones, const char* precursor = nullptr) {
    GrowthFundConfig fund;
    fund.growthFundId = id;
    TowerGrowthFundModeLink tower;
    tower.towerId = "tower";
    fund.mode = tower;
    fund.milestonesConfig = ConfigRef<GrowthFundMilestonesConfig>(milestones);
    fund.productId = "growth";
    if (precursor) fund.precursor = ConfigRef<GrowthFundConfig>(precursor);
    config.growthFunds.Add(std::move(fund));
}

// The funds count the rooms of a tower. Each milestone grants as many Vettle as it requires rooms.
struct FundPlayer : TestPlayer {
    FundPlayer() : TestPlayer(Configure) {}
    static void Configure(SharedGameConfig& config) {
        AddMilestones(config, "steps", {10, 20, 30});
        AddMilestones(config, "mixed", {1, 30, 20});
        AddFund(config, "fund", "steps");
        AddFund(config, "next", "mixed", "fund");
    }
    void Complete(int rooms) { Towers().SetLastCompletedRoomIndex("tower", rooms - 1); }
    void Buy(const char* fund, const char* milestones) {
        GrowthFundPurchaseContent(fund, milestones).OnPurchased(*this);
    }
    ActionOutcome Claim(List<int> milestones) {
        return Do(ClaimGrowthFundMilestonesAction("fund", std::move(milestones), false));
    }
    const GrowthFundConfig& Fund(const char* id) const { return Config().growthFunds[id]; }
    int VettleAmount() { return Currencies().GetAmount(Vettle); }
};

} // namespace

TEST(GrowthFunds, CountMilestonesBeforeTheFirstUnreachedOne) {
    FundPlayer player;
    EXPECT_EQ(GetReachedCount(player.Fund("next"), player), 0) << "no room is completed";
    player.Complete(25);
    EXPECT_EQ(GetReachedCount(player.Fund("fund"), player), 2);
    EXPECT_EQ(GetReachedCount(player.Fund("next"), player), 1);
    using enum GrowthFundMilestoneState;
    EXPECT_THAT(GetMilestoneStates(player.Fund("fund"), player), ElementsAre(ReadyToClaim, ReadyToClaim, InProgress));
    EXPECT_TRUE(GetClaimableIndexes(player.Fund("fund"), player).IsEmpty()) << "it is not bought";
    player.Buy("fund", "steps");
    EXPECT_EQ(GetClaimableIndexes(player.Fund("fund"), player), (List<int>{0, 1}));
}

TEST(GrowthFunds, GrantEachMilestoneOnce) {
    FundPlayer player;
    player.Complete(25);
    EXPECT_EQ(player.Claim({0}), ActionResult::GrowthFundNotPurchased);
    player.Buy("fund", "steps");
    const auto& claimed = player.Listen<GrowthFundMilestonesClaimedMessage>();
    EXPECT_EQ(player.Claim({}), ActionResult::GrowthFundInvalidMilestones);
    EXPECT_EQ(player.Claim({0, 0}), ActionResult::GrowthFundMilestoneAlreadyClaimed);
    for (const int index : {-1, 2, 5}) EXPECT_EQ(player.Claim({index}), ActionResult::GrowthFundMilestoneNotReached);
    EXPECT_EQ(player.Do(ClaimGrowthFundMilestonesAction("none", {0}, false)), ActionResult::GrowthFundNotFound);
    EXPECT_EQ(player.Claim({1, 0}), ActionResult::Success);
    EXPECT_EQ(Show(claimed.at(0).grantedRewards), "CurrencyReward Vettle 20, CurrencyReward Vettle 10");
    EXPECT_EQ(player.Claim({1}), ActionResult::GrowthFundMilestoneAlreadyClaimed);

    EXPECT_FALSE(IsAvailable(player.Fund("next"), player));
    player.Complete(30);
    EXPECT_EQ(player.Claim({2}), ActionResult::Success);
    EXPECT_TRUE(claimed.at(1).isCompleted);
    EXPECT_EQ(claimed.at(1).previouslyClaimedCount, 2);
    EXPECT_EQ(player.VettleAmount(), 60);
    EXPECT_TRUE(IsAvailable(player.Fund("next"), player));
    EXPECT_FALSE(IsAvailable(player.Fund("fund"), player));
    EXPECT_EQ(player.Claim({0}), ActionResult::GrowthFundNotPurchased);
}

TEST(GrowthFunds, GrantThePurchasedMilestones) {
    FundPlayer player;
    player.Complete(25);
    player.Buy("fund", "mixed"); // the fund has other milestones now
    EXPECT_EQ(GetClaimableIndexes(player.Fund("fund"), player), (List<int>{0}));
    EXPECT_EQ(player.Claim({0}), ActionResult::Success);
    EXPECT_EQ(player.VettleAmount(), 1);
}

TEST(GrowthFunds, AreBoughtOnce) {
    FundPlayer player;
    const auto& bought = player.Listen<GrowthFundPurchasedMessage>();
    EXPECT_TRUE(IsRedLabelRequired(player.Fund("fund"), player));
    EXPECT_EQ(player.Do(SetGrowthFundTabVisitedAction("fund")), ActionResult::Success);
    EXPECT_FALSE(IsRedLabelRequired(player.Fund("fund"), player));
    EXPECT_EQ(player.Do(GrowthFundPurchaseCheatAction("fund", false)), ActionResult::Success);
    EXPECT_EQ(player.Do(GrowthFundPurchaseCheatAction("fund", false)), ActionResult::GrowthFundAlreadyPurchased);
    player.Buy("fund", "mixed");
    EXPECT_EQ(player.log.back(), "[GrowthFund] Fund fund was purchased again, the purchase is ignored");
    player.Buy("none", "steps");
    EXPECT_EQ(player.log.back(), "[GrowthFund] Fund none was purchased, but it is missing from config");
    EXPECT_EQ(bought.size(), 1u);
    EXPECT_EQ(player.GrowthFunds().funds.Size(), 1);
}

TEST(GrowthFunds, APaymentDeliversTheNextAvailableFund) {
    FundPlayer player;
    for (const char* fund : {"fund", "next"}) {
        const Poly<BackendPurchaseContent> content = FindDeliverableContent("growth", player);
        ASSERT_TRUE(content.As<GrowthFundPurchaseContent>());
        EXPECT_EQ(content.As<GrowthFundPurchaseContent>()->fundId, fund);
        content->OnPurchased(player);
    }
    EXPECT_FALSE(FindDeliverableContent("growth", player));
}

// The fund "next" and the purchased milestones of "fund" are deleted while the player is away.
TEST(GrowthFunds, DeletedFundsDoNotStopThePlayer) {
    FundPlayer player;
    player.Complete(25);
    player.Buy("fund", "steps");
    player.Buy("next", "mixed");
    EXPECT_EQ(player.Claim({0}), ActionResult::Success);

    const auto config = std::make_shared<SharedGameConfig>();
    AddMilestones(*config, "other", {1, 2});
    AddFund(*config, "fund", "other");
    ConfigValidationResult problems;
    config->Link(problems);
    const auto loaded = FromBytes<PlayerModel>(player.Bytes(Purpose::Persisted),
                                               {.purpose = Purpose::Persisted, .resolver = config.get()});
    static_cast<PlayerModel&>(player) = loaded;
    player.SetActiveConfig(config);
    player.StartClock(TestPlayer::Start);
    player.Reload(); // the replacement for a deleted row can be saved and loaded

    player.GameOnSessionStarted();
    EXPECT_THAT(player.log, ElementsAre("GrowthFund removed 1 states of deleted funds",
                                        "GrowthFund fund switched from deleted milestones to other, claims reset"));
    EXPECT_EQ(GetClaimableIndexes(player.Fund("fund"), player), (List<int>{0, 1}));
}

TEST(GrowthFunds, SumTheirFeaturedRewards) {
    const List<Poly<PlayerReward>> rewards{CurrencyReward(Vettle, 1), CurrencyReward(Vuvo, 2),
                                           CurrencyReward(Vettle, 3)};
    EXPECT_EQ(Show({GetFeaturedTotal(CurrencyReward(Vettle, 50), rewards)}), "CurrencyReward Vettle 4");
    EXPECT_TRUE(GetFeaturedTotal(CurrencyReward(Didivar, 1), rewards).IsNull());
}

} // namespace vettle
