// Rewards with the real game tables. Pictures are in build/Pictures.
#include "UI/Rewards/RewardScreens.h"
#include "App/GameHost.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Player/CurrencyService.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Robots/SquadService.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactRewards.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionRewards.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RandomRewards.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/SeasonPass/SeasonPassRewards.h"
#include "SharedCode/TrophyRoad/TrophyRoadActions.h"
#include "SharedCode/TrophyRoad/TrophyRoadMessages.h"
#include "Tests/App/GetTestOption.h"
#include "Tests/App/GrownPlayer.h"
#include "Tests/Services/ExpectNoExceptions.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/UICurrencyComponent.h"
#include "UI/PopUps/ErrorPopUp.h"
#include "UI/Rewards/ItemInfoPopupView.h"
#include "UI/Rewards/ModuleCardItemView.h"
#include "UI/Rewards/ModuleSets.h"
#include "UI/Rewards/NewModuleRewardWindow.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/RewardLists.h"
#include "UI/Rewards/RewardTraits.h"
#include "UI/Rewards/RewardsProbabilityPopupView.h"
#include "UI/Rewards/ScrollRewardsWindow.h"
#include "UI/Rewards/TrophyRoadLevelUpPopup.h"
#include "UI/Robots/UIModuleCardItem.h"
#include "UI/Shortage/Shortage.h"
#include "UI/Tooltips/GameTooltips.h"
#include "UI/Windows/UIService.h"

#include <gmock/gmock.h>
#include <random>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct RewardScreensTest : testing::Test {
    RewardScreensTest() { game.Run(3s); }

    void SavePicture(const std::string& name) { game.SavePicture("build/Pictures/rewards-" + name + ".png"); }
    const PlayerModel& Player() { return game.backend.Player(); }
    // The rewards that the player has received; empty without a connection.
    List<Poly<PlayerReward>> Grant(const List<Poly<PlayerReward>>& rewards) {
        List<Poly<PlayerReward>> granted = Empty;
        const Subscription claimed = Services().hub.Listen<TrophyRoadRewardConsumedMessage>(
            [&](const TrophyRoadRewardConsumedMessage& message) { granted = message.rewards; });
        const ConsumeLevelRewardsCheatsAction grant(1, rewards);
        (void)game.backend.ExecuteAction(Poly<PlayerActionRoot>(grant));
        return granted;
    }
    Task<> Claim(const List<Poly<PlayerReward>>& rewards) { return ShowRewardScreensAsync(Grant(rewards)); }
    int ShownVettle() const {
        std::string text = game.Text("WorkshopHUD/currencyContaines/0/valueText");
        std::erase(text, ',');
        return std::stoi(text);
    }
    // A random press may start a lesson. The lesson would then keep the player on the screens that this test opens.
    static void EndLesson() {
        if (Services().tutorial.IsTutorialActive()) Services().tutorial.Abort();
    }
    void ReturnToWorkshop() {
        game.Run(1s);
        const auto isAway = [&] {
            return !game.Shows<WorkshopHUD>() || ShowsAnyScreen() || Services().popups.HasActivePopup() ||
                   Services().ui.GetTopOpenedWindow() != UIId::WorkshopHUD;
        };
        for (int press = 0; press < 300 && isAway(); ++press) {
            EndLesson();
            if (game.Shows<TrophyRoadLevelUpPopup>())
                game.Find<TrophyRoadLevelUpPopup>()->FindNode("goClaimButton")->Find<Button>()->Click();
            game.engine.input.PressKey(Key::Back);
            game.Run(500ms);
        }
        game.Run(2s); // the coins reach the currency bar
    }
    bool ShowsAnyScreen() const { return game.Shows<NewModuleRewardWindow>() || game.Shows<ScrollRewardsWindowBase>(); }

    const List<Poly<PlayerReward>> claim{BlueprintReward("torso_scrap", 1), BlueprintReward("torso_volcano", 1),
                                         CurrencyReward(CurrenciesType::Vettle, 2500),
                                         CurrencyReward(CurrenciesType::Vuvo, 40), PlayerExperienceReward(70)};
    GameHost game{{.files = GrownPlayer(), .acceptsCheats = true}};
};

TEST_F(RewardScreensTest, CoinsReachTheBarAfterTheLastScreen) {
    const int before = Player().Currencies().GetAmount(CurrenciesType::Vettle);
    const Task<> screens = Claim(claim);
    EXPECT_EQ(ShownVettle(), before);
    int shown = before;
    int picture = 100;
    const auto watch = [&](Duration span) {
        for (Duration passed; passed < span; passed = passed + 200ms) {
            SavePicture("film-" + std::to_string(picture++));
            for (int i = 0; i < 4; ++i) {
                game.Run(50ms);
                EXPECT_GE(ShownVettle(), shown);
                shown = ShownVettle();
            }
        }
    };
    watch(2800ms);
    EXPECT_EQ(game.Text("NewModuleRewardWindow/nameText"), "Volcano Torso"); // the rarer module comes first
    game.Tap("NewModuleRewardWindow/nextButton");
    watch(2800ms);
    EXPECT_EQ(game.Text("NewModuleRewardWindow/nameText"), "Scrap Torso");
    game.Tap("NewModuleRewardWindow/nextButton");
    watch(7s);
    EXPECT_EQ(shown, before);
    EXPECT_EQ(game.Text("TrophyRoadLevelUpPopup/levelToText"), "3");
    game.Tap("TrophyRoadLevelUpPopup/goClaimButton");
    game.Run(400ms);
    const Vector2 bar = game.MiddleOf(game.Get("TrophyRoadWindow/currencyContaines/1/image"));
    game.RunUntil([&] { return (game.MiddleOf(game.Get("CurrencyCollector/coin")) - bar).Length() < 40; }, 1s);
    watch(2s);
    EXPECT_EQ(shown, before + 2500);
    EXPECT_TRUE(screens.IsDone());
}

// The window of a purchase hides the bar until it closes.
TEST_F(RewardScreensTest, BoughtCoinsFlyToTheBar) {
    const int before = Player().Currencies().GetAmount(CurrenciesType::Vettle);
    ShowRewardScreensAsync(Grant({CurrencyReward(CurrenciesType::Vettle, 500)}), {.isPurchase = true});
    game.Run(3s);
    game.Tap("ScrollRewardsSolidWindow/closeButton");
    game.Run(200ms);
    EXPECT_EQ(ShownVettle(), before);
    game.Run(1s);
    EXPECT_EQ(ShownVettle(), before + 500);
}

// The window names the squad robot with the largest gain in power, even if the workshop shows another one.
struct NewPartTest : RewardScreensTest, testing::WithParamInterface<const char*> {};
INSTANTIATE_TEST_SUITE_P(Parts, NewPartTest, testing::Values("torso_volcano", "skeleton_tank_epic"));

TEST_P(NewPartTest, ShowsItsPowerForTheRobotThatGainsMost) {
    const auto module = Services().modules.MakeNewModule(GetParam());
    std::string name;
    int maxGain = 0;
    for (const auto& robot : Services().squads.GetSquadRobotContainers()) {
        const auto preview = PreviewWithModule(*robot, module);
        const int gain = preview->GetTotalPower() - robot->GetTotalPower();
        if (gain > maxGain && !preview->ExceedsEnergy()) maxGain = gain, name = robot->Data().name.String();
    }
    ASSERT_GT(maxGain, 0);
    for (const auto& robot : RobotContainers(Services().robots.GetRobotContainers()))
        if (robot->Data().name.String() != name) Services().robots.UpdateCurrentRobot(robot->Id());
    const Task<> screens = Claim({BlueprintReward(GetParam(), 1)});
    game.Run(4s);
    SavePicture(std::string("new-part-") + GetParam());
    EXPECT_EQ(game.Text("NewModuleRewardWindow/powerContext"),
              Translate("module_text_gain_for_robot", FormattedAmount(maxGain), name));
    const std::string power = game.Text("NewModuleRewardWindow/powerText");
    game.Tap("NewModuleRewardWindow/nextButton");
    game.Run(2s);
    EXPECT_EQ(game.Text("ScrollRewardsSolidWindow/module/power"), power);
    ReturnToWorkshop();
}

TEST_F(RewardScreensTest, ListsAreSortedByKindAndRarity) {
    const auto amounts = [](const List<Poly<PlayerReward>>& rewards) {
        std::vector<int> all;
        for (const Poly<PlayerReward>& reward : rewards) all.push_back(GetRewardAmount(*reward));
        return all;
    };
    const List<Poly<PlayerReward>> rewards{
        CurrencyReward(CurrenciesType::Vettle, 100), BlueprintReward("torso_scrap", 3),
        CurrencyReward(CurrenciesType::Vettle, 300), ModuleReward(ModuleTemplateId("torso_volcano")),
        CurrencyReward(CurrenciesType::Vuvo, 10),    BlueprintReward("head_scrap", 9),
        BlueprintReward("torso_volcano", 2)};
    EXPECT_THAT(amounts(GetSortedByRarity(rewards)),
                testing::ElementsAre(2, 9, 3, 10, 300, 100)); // new modules have their own windows
    EXPECT_THAT(amounts(GetRarestFirst(rewards)), testing::ElementsAre(1, 2, 9, 3, 10, 300, 100));
}

TEST_F(RewardScreensTest, RapidTapsSkipTheScreensInFourSeconds) {
    const int before = Player().Currencies().GetAmount(CurrenciesType::Vettle);
    const Task<> screens = Claim(claim);
    Duration passed;
    for (; passed < 10s && !screens.IsDone(); passed = passed + 100ms) {
        game.TapAt({1850, 500}); // outside all buttons
        if (game.Shows<TrophyRoadLevelUpPopup>()) game.Tap("TrophyRoadLevelUpPopup/goClaimButton");
        game.Run(100ms);
    }
    EXPECT_LT(passed, 4s);
    game.Run(2s);
    EXPECT_FALSE(ShowsAnyScreen());
    EXPECT_EQ(ShownVettle(), before + 2500);
}

TEST_F(RewardScreensTest, SecondTapDoesNotCloseUnseenRewards) {
    Claim({CurrencyReward(CurrenciesType::Vettle, 2500)});
    game.RunUntil([&] { return game.Shows<ScrollRewardsWindowBase>(); }, 5s);
    const auto isOpen = [] { return Services().ui.GetOpenedWindowsCount() > 0; };
    game.Run(280ms); // the window takes taps, and the reward is still appearing
    for (int tap = 0; tap < 2; ++tap) {
        game.TapAt({1850, 500});
        game.Run(150ms);
    }
    game.Run(500ms);
    EXPECT_TRUE(isOpen());
    game.TapAt({1850, 500});
    game.Run(1s);
    EXPECT_FALSE(isOpen());
}

// Every reward that the tables can contain, in each language: no two look the same, and none shows a translation key.
struct RewardLooksTest : RewardScreensTest, testing::WithParamInterface<const char*> {
    static bool IsDefault(const ModuleTemplateId& id) {
        const auto module = Services().modules.GetModuleContainerByTemplateId(id);
        return !module->staticData || module->IsDefault();
    }
};

TEST_P(RewardLooksTest, EachRewardHasItsOwnLookAndTexts) {
    const CapturedLog log;
    game.backend.SetCurrentLanguage(LanguageId(GetParam()));
    game.Run(200ms);
    List<Poly<PlayerReward>> rewards = Empty;
    const SharedGameConfig& config = Player().Config();
    for (const ModuleSharedData& module : config.modulesConfig)
        if (!IsDefault(module.templateId)) rewards.Add(BlueprintReward(module.templateId, 1));
    for (const SparePartBoxConfig& box : config.sparePartBoxesConfig) rewards.Add(SparePartBoxReward(box.boxId, 1));
    for (const ArtifactSetConfig& set : config.artifactSetsConfig) {
        rewards.Add(ArtifactBoxReward(set.setId, ArtifactSlotId(), Rarity::Rare, ElementType::Fire, 1));
        for (const ArtifactSlotConfig& slot : config.artifactSlotsConfig)
            rewards.Add(ArtifactReward(set.setId, slot.slotId, Rarity::Rare, ElementType::Fire, 1));
    }
    for (const EnumNames::Entry& currency : NamesOf(CurrenciesType()).entries)
        if (const auto type = static_cast<CurrenciesType>(currency.value);
            Services().currencies.GetCurrencyStaticData(type))
            rewards.Add(CurrencyReward(type, 1));
    for (const ModuleType type : {ModuleType::None, ModuleType::Skeleton, ModuleType::Head})
        for (const ElementType element : {ElementType::None, ElementType::Water})
            rewards.Add(RandomBlueprintReward(Rarity::Epic, type, element, 2));
    rewards.Add(PrintTokenCaseReward(4));
    const List<Poly<PlayerReward>> unlocks{TowerFeatureUnlockReward(),
                                           ModuleClassUnlockReward(),
                                           IdleIncomeFeatureUnlockReward(),
                                           SeasonPassFeatureUnlockReward(),
                                           TournamentFeatureUnlockReward(),
                                           BossFightFeatureUnlockReward(),
                                           ArtifactsFeatureUnlockReward(),
                                           SeasonPassPremiumReward(),
                                           ProfileFrameReward(),
                                           ProcessingPlantFeatureUnlockReward(),
                                           MonthlySubscriptionActivationReward()};
    rewards.AddRange(unlocks);

    std::map<std::string, std::string> names; // by their appearance
    for (const Poly<PlayerReward>& reward : rewards) {
        const RewardLook look = LookOf(*reward);
        const ItemViewModel item{reward};
        SCOPED_TRACE(GetName(look));
        EXPECT_FALSE(look.isMissing);
        EXPECT_FALSE(GetDescription(look).empty() && GroupOf(*reward) != RewardGroup::RandomBlueprint);
        if (HasItemInfo(item)) EXPECT_FALSE(DescribeItem(item).description.empty());
        const std::string seen = Format("{0} {1} {2} {3} {4}", look.module, look.module.IsEmpty() ? look.sprite : "",
                                        look.rarity, look.elementSprite, look.setSprite);
        const auto [like, isNew] = names.emplace(seen, GetName(look));
        EXPECT_TRUE(isNew) << "looks like " << like->second;
    }
    for (const LogEntry& entry : log.entries)
        if (entry.level >= LogLevel::Error) ADD_FAILURE() << entry.text;
}

// Saves pictures for a check by eye: each kind of reward with its explanation, and lists of 1, 5, 6 and 30 rewards.
TEST_P(RewardLooksTest, SavesPicturesOfAllKinds) {
    game.backend.SetCurrentLanguage(LanguageId(GetParam()));
    const List<Poly<PlayerReward>> rewards{
        CurrencyReward(CurrenciesType::Vettle, 1'250'000),
        BlueprintReward("torso_scrap", 12),
        BlueprintReward("skeleton_common", 1),
        RandomBlueprintReward(Rarity::Rare, ModuleType::Head, ElementType::Fire, 3),
        ArtifactReward("Sun", "Chip", Rarity::Legendary, ElementType::Fire, 1),
        ArtifactBoxReward("Sun", ArtifactSlotId(), Rarity::Rare, ElementType::Water, 1),
        SparePartBoxReward("small_box", 5),
        PrintTokenCaseReward(4),
    };
    const auto group = std::make_shared<ItemInfoGroup>();
    for (const Poly<PlayerReward>& reward : rewards)
        group->push_back(std::make_shared<ItemViewModel>(ItemViewModel{.item = reward, .isNew = group->size() == 2}));
    for (int i = 0; i < std::ssize(*group); ++i) {
        ShowItemInfo(group, i);
        game.Run(600ms);
        SavePicture(Format("info-{0}-{1}", GetParam(), i));
        const float above = game.MiddleOf(game.Get("ItemInfoPopupView/description")).y;
        const Node& rarity = game.Get("ItemInfoPopupView/rarity");
        EXPECT_LT(game.MiddleOf(rarity).y + rarity.Size().y, above)
            << i << ": the rarity must stay below the description";
        game.Tap("ItemInfoPopupView/closeButton");
        game.Run(600ms);
    }
    for (const int count : {1, 5, 6, 30}) {
        List<Poly<PlayerReward>> shown = Empty;
        for (int i = 0; i < count; ++i) shown.Add(rewards[i % rewards.Size()]);
        const Task<> screens = ShowRewardScreensAsync(shown, {.isGrouped = false});
        game.Run(1s);
        SavePicture(Format("list-{0}-{1}", GetParam(), count));
        game.TapAt({960, 40});
        game.Run(1s);
        EXPECT_TRUE(screens.IsDone());
    }
    ShowErrorPopup();
    game.Run(1s);
    SavePicture(Format("error-{0}", GetParam()));
}

TEST_F(RewardScreensTest, TapBesideANewItemClosesItsHintOrTheItem) {
    const Task<> screens = ShowRewardScreensAsync(
        {CurrencyReward(CurrenciesType::Vuvo, 1), SparePartBoxReward("large_box", 2)}, {.isOneByOne = true});
    game.Run(2500ms); // before, a tap anywhere closes the item
    game.Tap(game.Get("NewItemRewardWindow/card"));
    for (const char* const name : {"Large Parts Box", "Vuvo"}) {
        game.Run(500ms);
        game.TapAt({100, 540});
        game.Run(500ms);
        EXPECT_EQ(game.Text("NewItemRewardWindow/nameText"), name);
    }
}

TEST_F(RewardScreensTest, ChestShowsItsRewardsOneByOne) {
    const Task<> screens = ShowRewardScreensAsync(
        {CurrencyReward(CurrenciesType::Vuvo, 1), SparePartBoxReward("large_box", 2)}, {.isOneByOne = true});
    for (const char* name : {"Large Parts Box", "Vuvo"}) {
        game.Run(2500ms);
        EXPECT_EQ(game.Text("NewItemRewardWindow/nameText"), name);
        SavePicture("item");
        game.Tap("NewItemRewardWindow/nextButton");
    }
    game.Run(1s);
    EXPECT_TRUE(game.Shows<ScrollRewardsSolidWindow>());
    game.engine.input.PressKey(Key::Back);
    game.Run(1s);
    EXPECT_TRUE(screens.IsDone());
}

TEST_F(RewardScreensTest, TapOnANewItemSkipsItsWindow) {
    const Task<> screens = ShowRewardScreensAsync({CurrencyReward(CurrenciesType::Vuvo, 1)}, {.isOneByOne = true});
    game.Run(1200ms);
    game.Tap(game.Get("NewItemRewardWindow/card"));
    game.Run(500ms);
    EXPECT_TRUE(game.Shows<ScrollRewardsSolidWindow>());
}

TEST_F(RewardScreensTest, RobotBuildShowsItsModules) {
    const ModuleSetItem set =
        MakeModuleSet({"legs_volcano", "torso_volcano", "head_volcano", "skeleton_common"}, Rarity::Legendary, "Boost");
    EXPECT_EQ(set.modules,
              (std::vector<ModuleTemplateId>{"skeleton_common", "head_volcano", "torso_volcano", "legs_volcano"}));
    ShowItemInfo(std::make_shared<ItemInfoGroup>(1, std::make_shared<ItemViewModel>(ItemViewModel{set})), 0);
    game.Run(1s);
    SavePicture("set");
    EXPECT_EQ(game.Find<ItemInfoPopupView>()->FindAllBelow<ModuleCardItemView>().size(), 4u);
    game.Tap("ItemInfoPopupView/powerButton");
    game.Run(500ms);
    SavePicture("set-power");
    EXPECT_TRUE(game.Shows<UIPowerSynergyTooltip>());
}

TEST_F(RewardScreensTest, EachSealedItemShowsItsModulesFromTheTop) {
    const auto group = std::make_shared<ItemInfoGroup>();
    for (const Rarity rarity : {Rarity::Epic, Rarity::Rare})
        group->push_back(std::make_shared<ItemViewModel>(ItemViewModel{RandomBlueprintReward(rarity, {}, {}, 1)}));
    ShowItemInfo(group, 0);
    game.Run(1s);
    ScrollView& modules = *game.Find<ItemInfoPopupView>()->FindAllBelow<ScrollView>().front();
    modules.SetNormalizedPosition({0, 0});
    game.Tap("ItemInfoPopupView/nextButton");
    EXPECT_EQ(modules.NormalizedPosition().y, 1);
}

// Also if the player closes a reward before it has fully appeared.
TEST_F(RewardScreensTest, RewardsCoverTheWorkshopUntilTheLastOne) {
    ShowRewardScreensAsync(Grant(claim), {.isGrouped = false, .isOneByOne = true});
    game.Run(1s);
    for (int frame = 0; !game.Shows<ScrollRewardsSolidWindow>(); ++frame) {
        ASSERT_LT(frame, 1000) << game.Tree();
        if (frame % 6 == 0) game.engine.input.PressKey(Key::Back);
        game.Run(10ms);
        float uncovered = 1;
        for (const WindowBase* const window : game.engine.stage.Root().FindAllBelow<WindowBase>())
            if (window->Id() != UIId::WorkshopHUD) uncovered *= 1 - window->group.alpha;
        ASSERT_LT(uncovered, 0.02f) << "frame " << frame;
    }
}

// Rewards, questions and explanations open at random times, while the player taps anywhere and the connection is lost.
// In the end, the workshop must be open and show the right balance, and every question must have an answer.
TEST_F(RewardScreensTest, RandomTapsLeaveNoScreenOpen) {
    const int runs = GetTestOption("VETTLE_RUNS", 25); // 1000 runs find more
    CapturedLog log;
    const auto group = std::make_shared<ItemInfoGroup>();
    for (const Poly<PlayerReward>& reward : claim)
        group->push_back(std::make_shared<ItemViewModel>(ItemViewModel{.item = reward}));
    for (int run = 1; run <= runs && !HasFailure(); ++run) {
        SCOPED_TRACE(run);
        std::mt19937 random(static_cast<unsigned>(run));
        std::vector<Task<NotEnoughCurrencyFeedbackType>> answers;
        for (int step = 0; step < 20; ++step) {
            EndLesson();
            const bool hasPlayer = game.backend.PlayerUnchecked() && game.Shows<UICurrencyComponent>();
            switch (random() % 14) {
            case 0:
                if (const auto granted = hasPlayer ? Grant(claim) : List<Poly<PlayerReward>>(); !granted.IsEmpty())
                    ShowRewardScreensAsync(granted);
                break;
            case 1:
                if (hasPlayer) answers.push_back(AskForMissingAsync(CurrenciesType::PrintKey, 100, "Test"));
                break;
            case 2:
                if (hasPlayer) ShowItemInfo(group, static_cast<int>(random() % group->size()));
                break;
            case 3: game.engine.input.PressKey(Key::Back); break;
            case 4:
                if (random() % 8 == 0) game.SetFault("loss:ConnectionLost*1");
                break;
            default: game.TapAt({static_cast<float>(random() % 1920), static_cast<float>(random() % 1080)});
            }
            game.Run(static_cast<int>(1 + random() % 300) * 1ms);
        }
        ReturnToWorkshop();
        EXPECT_FALSE(ShowsAnyScreen());
        EXPECT_FALSE(Services().popups.HasActivePopup()) << game.Tree();
        EXPECT_TRUE(Services().input.GetInputState());
        EXPECT_EQ(game.Text("WorkshopHUD/currencyContaines/0/valueText"),
                  FormattedAmount(Player().Currencies().GetAmount(CurrenciesType::Vettle)));
        for (const auto& answer : answers) EXPECT_TRUE(answer.IsDone());
        ExpectNoExceptions(log);
    }
}

INSTANTIATE_TEST_SUITE_P(Languages, RewardLooksTest, testing::Values("en", "de"));

} // namespace
} // namespace vettle
