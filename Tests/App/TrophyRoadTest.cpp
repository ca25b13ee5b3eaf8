// The trophy road in the running game: which rewards the player claims, and which features the road opens.
#include "App/GameHost.h"
#include "Features/TrophyRoad/TrophyRoadPremiumRewardWindow.h"
#include "Features/TrophyRoad/TrophyRoadWindow.h"
#include "Platform/Engine/Core/Files.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/GameServices.h"
#include "Services/Player/CurrencyService.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/IdleIncome/IdleIncomeConfigs.h"
#include "SharedCode/IdleIncome/IdleIncomeData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"
#include "SharedCode/TrophyRoad/TrophyRoadMessages.h"
#include "Tests/App/GrownPlayer.h"
#include "UI/Controls/Lists.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

constexpr UtcTime kNextDay = std::chrono::sys_days{2026y / 1 / 7} + 9h; // after the test players were created

// A player who has reached the level, but claimed nothing.
MemoryFiles PlayerWithUnclaimedLevels(int level) {
    GameHost game{{.files = GrownPlayer()}};
    game.Run(2s);
    const PlayerModel& player = game.backend.Player();
    const int aim = player.Config().trophyRoadLevels[level].experience + 10;
    Grant(game, {PlayerExperienceReward(aim - player.TrophyRoad().currentPlayerExperience)});
    return FilesOf(game);
}

// Presses the first button that exists, twice: a double tap must not claim anything twice. False: there is none.
bool PressTwice(GameHost& game, std::initializer_list<const char*> ways) {
    for (const char* const way : ways) {
        if (!game.engine.stage.FindActive(way)) continue;
        for (int times = 0; times < 2; ++times)
            if (Node* const node = game.engine.stage.FindActive(way)) node->Find<Button>()->Click();
        return true;
    }
    return false;
}

// Claims all levels as fast as the screens allow, and chooses "later" for each feature.
TEST(TrophyRoad, GivesEachOfManyLevelsOnce) {
    const MemoryFiles files = PlayerWithUnclaimedLevels(20);
    for (const auto& [file, bytes] : files.all) DiskFiles("build/Players/Travelled").Write(file, bytes);
    GameHost game{{.files = files}};
    game.Run(3s);
    std::vector<int> claimed;
    std::set<int> levelsWithFeature; // levels that offered to open their feature at once
    const Subscription consumed = Services().hub.Listen<TrophyRoadRewardConsumedMessage>(
        [&](const TrophyRoadRewardConsumedMessage& message) { claimed.push_back(message.level); });
    game.Tap("readyToClaimHolder/trophyRoadClaimRewardsButton");
    game.Run(1s);
    for (const TrophyRoadItem* const item : game.Find<TrophyRoadWindow>()->FindAllBelow<TrophyRoadItem>())
        for (const RewardItemViewBase* const cell : item->FindAllBelow<RewardItemViewBase>())
            if (item->Level() == 2) EXPECT_EQ(cell->tooltipDescriptionHighlightText, "Claim the earlier level first.");
    for (int look = 0; look < 600 && claimed.size() < 20; ++look) {
        game.Run(200ms);
        // the league and the boss fight take a moment to load
        if (game.Shows<TrophyRoadPremiumRewardWindow>()) game.Run(1500ms);
        if (game.engine.stage.FindActive("TrophyRoadPremiumRewardWindow/toFeatureButton"))
            levelsWithFeature.insert(claimed.back());
        PressTwice(game, {"TrophyRoadLevelUpPopup/goClaimButton", "ScrollRewardsTransparentWindow/closeButton",
                          "ScrollRewardsSolidWindow/closeButton", "NewModuleRewardWindow/nextButton",
                          "TrophyRoadPremiumRewardWindow/confirmButton", "TrophyRoadItem/claimButton"});
    }
    std::vector<int> all(20);
    std::iota(all.begin(), all.end(), 1);
    game.SavePicture("build/Pictures/road-claimed.png");
    EXPECT_EQ(claimed, all) << game.Tree();
    EXPECT_EQ(levelsWithFeature, (std::set<int>{3, 5, 7, 9, 11, 13, 15, 17, 19}));
}

// Saves a picture of each level in build/Pictures.
TEST(TrophyRoad, ShowsEachSpecialLevelOnTheRoadAndInItsWindow) {
    GameHost game{{.files = PlayerWithUnclaimedLevels(20)}};
    game.Run(3s);
    game.Tap("readyToClaimHolder/trophyRoadClaimRewardsButton");
    game.Run(1s);
    auto& list = *game.engine.stage.FindActive("TrophyRoadWindow/scrollRect")->Find<ScrollView>();
    for (const TrophyRoadLevelConfig& level : game.backend.Player().Config().trophyRoadLevels) {
        if (level.GetRewardType() == TrophyRoadRewardType::General) continue;
        CenterOnItemHorizontal(list, *list.Content().FindNode(std::to_string(level.level)));
        game.Run(50ms);
        const std::string name = Format("build/Pictures/road-{0}-{1}", level.level, level.GetRewardType());
        game.SavePicture(name + ".png");
        ShowPremiumRewardAsync(level.level);
        game.Run(2s);
        ASSERT_TRUE(game.Shows<TrophyRoadPremiumRewardWindow>()) << name;
        game.SavePicture(name + "-show.png");
        game.Tap("TrophyRoadPremiumRewardWindow/confirmButton");
        game.Run(1s);
        EXPECT_FALSE(game.Shows<TrophyRoadPremiumRewardWindow>()) << name;
    }
}

TEST(TrophyRoad, DoesNotSayThatThePlayerHasTheModulesOfAClaimedLevel) {
    GameHost game{{.files = UnlockedPlayer()}};
    EnterWorkshop(game);
    game.Tap("playerProgressionComponent/trophyRoadButton");
    game.Tap("17/moduleCards/0");
    game.Run(500ms);
    EXPECT_EQ(game.Text("UITooltipDescriptionHighlight/descriptionHighlight"), "Already unlocked.");
}

TEST(TrophyRoad, LandscapeReachesTheLastLevel) {
    GameHost game{{.files = UnlockedPlayer()}};
    EnterWorkshop(game);
    game.Tap("trophyRoadButton");
    game.Run(2s);
    auto& list = *game.engine.stage.FindActive("TrophyRoadWindow/scrollRect")->Find<ScrollView>();
    const auto groundAt = [&](float place) {
        list.SetNormalizedPosition({place, 0});
        game.Run(50ms);
        const Picture picture = game.engine.TakePicture();
        return picture.At(picture.Width() - 1, picture.Height() - 1);
    };
    EXPECT_EQ(groundAt(1), groundAt(0));
}

TEST(TrophyRoad, BackKeyPostponesAFeature) {
    GameHost game{{.files = PlayerWithUnclaimedLevels(20)}};
    game.Run(3s);
    const Task<bool> answer = ShowPremiumRewardAsync(5);
    game.Run(2s);
    ASSERT_TRUE(game.Shows<TrophyRoadPremiumRewardWindow>());
    game.engine.input.PressKey(Key::Back);
    game.Run(1s);
    EXPECT_FALSE(game.Shows<TrophyRoadPremiumRewardWindow>());
    ASSERT_TRUE(answer.IsDone());
    EXPECT_FALSE(answer.Result());
}

// After one night, the player gets exactly what the window shows, and only once.
TEST(IdleIncome, IsPaidOnceAndThenStartsAgain) {
    GameHost game{{.files = UnlockedPlayer(), .date = kNextDay}};
    EnterWorkshop(game);
    const PlayerModel& player = game.backend.Player();
    game.SavePicture("build/Pictures/idle-0-workshop.png");
    game.Tap("idleIncomeEntry/button");
    for (int look = 0; look < 20 && !game.engine.stage.FindActive("IdleIncomeWindow/panel"); ++look) {
        game.Run(500ms);
        game.SavePicture("build/Pictures/idle-1-levels.png");
        PressTwice(game, {"IdleIncomeLevelUpPopup/closeButton"});
    }
    game.Run(1s);
    game.SavePicture("build/Pictures/idle-2-full.png");
    const int before = Services().currencies.GetAmount(CurrenciesType::Vettle);
    int promised = 0;
    for (const auto& reward : player.IdleIncome().unclaimedRewards)
        if (const auto* const coins = reward.As<CurrencyReward>(); coins && coins->type == CurrenciesType::Vettle)
            promised += coins->amount;
    EXPECT_GT(promised, 0);
    PressTwice(game, {"IdleIncomeWindow/claimRewardButton"});
    for (int strip = 0; strip < 6; ++strip) {
        game.Run(130ms);
        game.SavePicture(Format("build/Pictures/idle-3-pours-{0}.png", strip));
    }
    game.Run(2s);
    EXPECT_EQ(Services().currencies.GetAmount(CurrenciesType::Vettle), before + promised);
    EXPECT_TRUE(player.IdleIncome().unclaimedRewards.IsEmpty());
    for (int look = 0; look < 20; ++look) {
        game.Run(250ms);
        PressTwice(game, {"NewModuleRewardWindow/nextButton", "ScrollRewardsSolidWindow/closeButton",
                          "ScrollRewardsTransparentWindow/closeButton"});
    }
    game.SavePicture("build/Pictures/idle-4-empty.png");

    game.Tap("IdleIncomeWindow/moreRewardsButton");
    game.Run(1s);
    game.SavePicture("build/Pictures/idle-5-more.png");
    std::string amount = game.Text("IdleIncomeMoreRewardsWindow/amounts/0");
    std::erase(amount, ',');
    const int whole = std::stoi(amount);
    const int balance = Services().currencies.GetAmount(CurrenciesType::Vettle);
    PressTwice(game, {"IdleIncomeMoreRewardsWindow/freeButton"});
    game.Run(1s);
    EXPECT_GE(Services().currencies.GetAmount(CurrenciesType::Vettle), balance + whole);
    EXPECT_LT(Services().currencies.GetAmount(CurrenciesType::Vettle), balance + 2 * whole);
}

TEST(IdleIncome, JarIsNotFullBeforeItsTime) {
    UtcTime full;
    {
        GameHost game{{.files = UnlockedPlayer()}};
        EnterWorkshop(game);
        const PlayerModel& player = game.backend.Player();
        full = player.IdleIncome().GetLimitEndTime(player.Config().idleIncomeConfig->limitDuration).ToChrono();
    }
    GameHost game{{.files = UnlockedPlayer(), .date = full - 3min}};
    EnterWorkshop(game);
    EXPECT_NE(game.Text("idleIncomeEntry/text"), "Full!");
    game.Run(3min);
    EXPECT_EQ(game.Text("idleIncomeEntry/text"), "Full!");
}

} // namespace
} // namespace vettle
