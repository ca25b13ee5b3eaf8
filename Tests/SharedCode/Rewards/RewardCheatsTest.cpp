#include "SharedCode/Rewards/RewardCheats.h"

#include "SharedCode/Artifacts/ArtifactCheats.h"
#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RandomRewards.h"
#include "SharedCode/Rewards/RewardConversions.h"
#include "Tests/SharedCode/ArtifactRows.h"
#include "Tests/SharedCode/TestPlayer.h"

namespace vettle {
namespace {

struct RewardCheats : testing::Test {
    TestPlayer player{[](SharedGameConfig& config) {
        ModuleSharedData head;
        head.templateId = "head";
        head.type = ModuleType::Head;
        head.rarity = Rarity::Rare;
        head.chestsClassNumber = 1;
        config.modulesConfig.Add(std::move(head));
        AddArtifacts(config);
    }};
    const std::vector<CheatRewardsResolvedMessage>& reports = player.Listen<CheatRewardsResolvedMessage>();
};

TEST_F(RewardCheats, PublishTheGrantedRewards) {
    EXPECT_EQ(player.Do(CreateBlueprintCheatAction("head", 3)), ActionResult::Success);
    EXPECT_EQ(player.Do(GrantRandomBlueprintCheatAction({Rarity::Rare, ModuleType::None, ElementType::None, 1})),
              ActionResult::Success);
    EXPECT_EQ(player.Do(GrantPrintTokenCaseCheatAction(PrintTokenCaseReward(2))), ActionResult::Success);
    ASSERT_EQ(reports.size(), 3u);
    EXPECT_EQ(Show(reports[0].rewards), "ModuleReward head, BlueprintReward head 2");
    EXPECT_EQ(Show(reports[1].rewards), "BlueprintReward head 1");
    EXPECT_EQ(Show(reports[2].rewards), "CurrencyReward PrintKey 2");
}

TEST_F(RewardCheats, RefuseInvalidRewards) {
    struct Case {
        const char* name;
        Poly<PlayerActionRoot> cheat;
        ActionOutcome outcome;
    };
    const auto blueprint = [](Rarity rarity, int count) {
        return GrantRandomBlueprintCheatAction({rarity, ModuleType::None, ElementType::None, count});
    };
    for (const Case& c : {
             Case{"no blueprint", GrantRandomBlueprintCheatAction(), ActionResult::InvalidRandomBlueprint},
             Case{"none of it", blueprint(Rarity::Rare, 0), ActionResult::InvalidRandomBlueprint},
             Case{"a rarity without modules", blueprint(Rarity::Epic, 1), ActionResult::InvalidRandomBlueprint},
             Case{"no case", GrantPrintTokenCaseCheatAction(), ActionResult::InvalidPrintTokenCase},
             Case{"an empty case", GrantPrintTokenCaseCheatAction(PrintTokenCaseReward(0)),
                  ActionResult::InvalidPrintTokenCase},
             Case{"no artifact", GrantArtifactCheatAction(), ActionResult::InvalidArtifactConfig},
             Case{"no artifact box", GrantArtifactBoxCheatAction(), ActionResult::InvalidArtifactConfig},
             Case{"no spare parts", GrantSparePartBoxCheatAction(), ActionResult::InvalidArtifactConfig},
         }) {
        SCOPED_TRACE(c.name);
        EXPECT_EQ(c.cheat->Run(player, true), c.outcome);
    }
    EXPECT_TRUE(player.messages.empty());
}

TEST_F(RewardCheats, PurchasesDrawRandomRewardsAtOnce) {
    const RandomBlueprintReward random(Rarity::Rare, ModuleType::None, ElementType::None, 2);
    const List<Poly<PlayerRewardRoot>> rewards{CurrencyReward(CurrenciesType::Vuvo, 1), random,
                                               CurrencyReward(CurrenciesType::Vettle, 1)};
    EXPECT_EQ(Show(GetResolvedRewardsForPurchase(rewards, player)),
              "CurrencyReward Vuvo 1, BlueprintReward head 1, BlueprintReward head 1, CurrencyReward Vettle 1");
    try {
        (void)AsPlayerReward(nullptr);
        FAIL();
    } catch (const std::invalid_argument& error) {
        EXPECT_STREQ(error.what(), "null is not a PlayerReward");
    }
}

} // namespace
} // namespace vettle
