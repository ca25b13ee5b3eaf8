#include "Platform/Engine/UI/Image.h"
#include "Services/Robots/ModulesResourceProvider.h"
#include "Services/Texts/TextFiles.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RandomRewards.h"
#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"
#include "Tests/Support/Writable.h"
#include "Tests/UI/TestScreen.h"
#include "UI/Rewards/MilestonesTrack.h"
#include "UI/Rewards/RewardItemView.h"
#include "UI/Rewards/RewardTraits.h"
#include "UI/Rewards/RewardsProbabilityPopupView.h"
#include "UI/Rewards/TrophyRoadProgressBarController.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

struct RewardViewsTest : TestScreen {
    RewardViewsTest()
        : TestScreen([](SharedGameConfig& config) {
              for (const int experience : {0, 100, 250}) {
                  TrophyRoadLevelConfig row;
                  row.level = config.trophyRoadLevels.Count() + 1;
                  row.experience = experience;
                  row.rewards = {CurrencyReward(CurrenciesType::Vuvo, 5)};
                  config.trophyRoadLevels.Add(row);
              }
          }) {}
    static std::string TextOf(const Node& node, const char* part) { return node.FindNode(part)->Find<Label>()->text; }
};

TEST_F(RewardViewsTest, ExperienceBarFillsLevelByLevel) {
    struct Case {
        const char* name;
        int after, gained;
        const char* before;
        const char* end;
        float fill;
        const char* nextLevel;
    };
    for (const Case& c : {Case{"within a level", 90, 30, "60/100", "90/100", 0.9f, "2"},
                          Case{"into the next", 130, 40, "90/100", "30/150", 0.2f, "3"},
                          Case{"the last level", 260, 60, "100/150", "", 1, "3"},
                          Case{"from nothing to the last", 250, 250, "0/100", "", 1, "3"}})
        for (const bool isTapped : {false, true}) {
            SCOPED_TRACE(c.name);
            player.TrophyRoad().currentPlayerExperience = c.after;
            auto& bar = Build<TrophyRoadProgressBarController>(canvas, "bar");
            bar.Construct(c.gained);
            EXPECT_EQ(TextOf(bar, "experienceProgressText"), c.before);
            const Task<> climb = bar.StartAnimationAsync();
            Run(isTapped ? 700ms : 5s);
            if (isTapped) bar.CompleteAnimation();
            Frame();
            EXPECT_TRUE(climb.IsDone());
            EXPECT_EQ(TextOf(bar, "experienceProgressText"), c.end);
            EXPECT_EQ(TextOf(bar, "nextLevelText"), c.nextLevel);
            EXPECT_FLOAT_EQ(bar.FindNode("settledFill")->Find<Image>()->fillAmount, c.fill);
            EXPECT_FALSE(bar.FindNode("reachedLevelText")->IsActive());
            bar.DestroyAtOnce();
        }
}

TEST_F(RewardViewsTest, ExperienceBarShowsEachNewLevelOnce) {
    player.TrophyRoad().currentPlayerExperience = 300;
    auto& bar = Build<TrophyRoadProgressBarController>(canvas, "bar");
    bar.Construct(250); // from the first level to the last
    const Task<> climb = bar.StartAnimationAsync();
    std::vector<std::string> reached, next;
    const auto note = [](std::vector<std::string>& seen, std::string text) {
        if (seen.empty() || seen.back() != text) seen.push_back(std::move(text));
    };
    while (!climb.IsDone()) {
        Frame();
        const bool isReached = bar.FindNode("reachedLevelText")->IsActive();
        EXPECT_NE(bar.FindNode("nextLevelText")->IsActive(), isReached) << "two numbers in one place";
        note(next, TextOf(bar, "nextLevelText"));
        if (isReached) note(reached, TextOf(bar, "reachedLevelText"));
    }
    EXPECT_THAT(next, testing::ElementsAre("2", "3"));
    EXPECT_THAT(reached, testing::ElementsAre("2"));
}

TEST_F(RewardViewsTest, OnlyReachedMilestonesCanBeClaimed) {
    auto& track = Build<MilestonesTrack>(canvas, "track");
    const List<Poly<PlayerReward>> rewards{CurrencyReward(CurrenciesType::Vuvo, 5)};
    track.Construct({{100, rewards}, {250, rewards}, {400, rewards}}, "star brass");
    const auto items = track.FindAllBelow<MilestoneItemView>();
    const auto state = [&](int amount, const std::set<int>& claimed) {
        track.RefreshMilestones(amount, claimed, true);
        std::string shown; // for each milestone: its progress, "!" if it can be claimed, "<" for the player's position
        for (const MilestoneItemView* item : items)
            shown += Format("{0}{1}{2} ", item->FindNode("fill")->Find<Image>()->fillAmount.Get(),
                            item->FindNode("claimButton")->IsActive() ? "!" : "",
                            item->FindNode("pointer")->IsActive() ? "<" : "");
        return shown;
    };
    EXPECT_EQ(state(0, {}), "0< 0 0 ");
    EXPECT_EQ(state(175, {}), "1! 0.5< 0 ");
    EXPECT_EQ(state(250, {0}), "1 1! 0< ");
    EXPECT_EQ(state(900, {0, 1, 7}), "1 1 1!< ");
    std::vector<int> claims;
    track.onMilestoneClaimClick.Add([&](int index) { claims.push_back(index); });
    Tap(*items[2]->FindNode("claimButton"));
    EXPECT_THAT(claims, testing::ElementsAre(2));
    SavePicture("milestones");
}

TEST_F(RewardViewsTest, ChanceTableShowsPercentagesOfAllRewards) {
    const auto vuvo = [](int amount) { return CurrencyReward(CurrenciesType::Vuvo, amount); };
    ShowChanceTable(
        {.rewards = {{vuvo(1), 1}, {vuvo(9), 2}, {CurrencyReward(CurrenciesType::Vettle, 5), 1}, {vuvo(3), 2}}});
    Run(1s);
    std::vector<std::string> shown;
    for (const RewardChanceItem* item : services->uiCore.popupCanvas.FindAllBelow<RewardChanceItem>())
        shown.push_back(TextOf(*item, "amount") + " " + TextOf(*item, "percentageText"));
    EXPECT_THAT(shown, testing::ElementsAre("9 33.33%", "3 33.33%", "1 16.67%", "5 16.67%"));
    SavePicture("chances");
}

TEST_F(RewardViewsTest, BlueprintHasTheBackgroundOfItsRarity) {
    const RankStaticData& ranks = *resources.GetResourceProvider<ModulesResourceProvider>()->ranks;
    Writable(ranks).blueprintRarityBG = {"", "star brass"};
    auto& cell = Show<RewardItemView>({960, 540});
    for (const auto& [rarity, ground] :
         {std::pair(Rarity::Common, ""), {Rarity::Uncommon, "star brass"}, {Rarity::Epic, ""}}) { // Epic has no row
        cell.Show(Poly<PlayerReward>(RandomBlueprintReward(rarity, {}, {}, 1)));
        EXPECT_EQ(cell.FindNode("picture")->Find<ItemTile>()->ground.Get(), ground);
    }
}

TEST_F(RewardViewsTest, ShortensTheValueOfASparePartBox) {
    for (const auto& [value, english, german] :
         {std::tuple(9999, "9,999", "9.999"), std::tuple(10'000, "10K", "10Tsd."),
          std::tuple(999'999, "999K", "999Tsd."), std::tuple(1'000'000, "1M", "1Mio.")}) {
        backend.language = ReadLanguage("en");
        EXPECT_EQ(FormatSparePartsValue(value), english);
        backend.language = ReadLanguage("de");
        EXPECT_EQ(FormatSparePartsValue(value), german);
    }
}

} // namespace
} // namespace vettle
