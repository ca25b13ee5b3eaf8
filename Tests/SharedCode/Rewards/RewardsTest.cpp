#include "SharedCode/Artifacts/ArtifactRewards.h"
#include "SharedCode/Artifacts/ArtifactsConstants.h"
#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/Artifacts/SparePartBoxesData.h"
#include "SharedCode/Chests/TLEChestEvent.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/DayByDay/DayByDayEventModel.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/LiveEventRewards.h"
#include "SharedCode/Rewards/RandomRewards.h"
#include "SharedCode/Rewards/RewardAggregator.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"
#include "Tests/SharedCode/ArtifactRows.h"
#include "Tests/SharedCode/League/LeaguePlayer.h"

#include <gmock/gmock.h>

namespace vettle {

using enum CurrenciesType;
using testing::ElementsAre;
using testing::StartsWith;

namespace {

const RewardSource kGift{.source = "gift", .location = "shop"};

std::string Granted(TestPlayer& player, const PlayerReward& reward) {
    GrantRecorder grants;
    reward.Consume(player, kGift, grants);
    return Show(grants.rewards);
}

void AddModule(SharedGameConfig& config, const char* id, ModuleType type, int chestsClass) {
    ModuleSharedData module;
    module.templateId = id;
    module.type = type;
    module.chestsClassNumber = chestsClass;
    config.modulesConfig.Add(std::move(module));
}
void AddModules(SharedGameConfig& config) {
    AddModule(config, "head", ModuleType::Head, 1);
    AddModule(config, "legs", ModuleType::Legs, 1);
    AddModule(config, "gift_only", ModuleType::Torso, 0);
}

TLEChestEventModel& AddChestEvent(TestPlayer& player, const char* keyId, EventToClientLifecycle lifecycle) {
    TLEChestEventContent content;
    content.keyId = keyId;
    const ModelGuid id{0, static_cast<std::uint64_t>(player.Events().Size()) + 1};
    player.AddEvent({id, {}, content}, TLEChestEventModel());
    player.FindEvent<TLEChestEventModel>(id)->eventLifecycle = lifecycle;
    return *player.FindEvent<TLEChestEventModel>(id);
}

TEST(Rewards, GrantTheirAmount) {
    TestPlayer player(AddArtifacts);
    DayByDayEventContent week;
    week.rewardId = "week";
    player.AddEvent({{1, 2}, {}, week}, DayByDayEventModel());
    EXPECT_EQ(Granted(player, CurrencyReward(Vuvo, 5)), "CurrencyReward Vuvo 5");
    EXPECT_EQ(player.Currencies().GetAmount(Vuvo), 5);
    EXPECT_EQ(Granted(player, PlayerExperienceReward(30)), "PlayerExperienceReward 30");
    EXPECT_EQ(player.TrophyRoad().currentPlayerExperience, 30);
    EXPECT_EQ(Granted(player, SparePartBoxReward("small", 3)), "SparePartBoxReward small 3");
    EXPECT_EQ(player.SparePartBoxes().GetSparePartBoxCount("small"), 3);
    EXPECT_EQ(Granted(player, ArtifactReward("guard", "chip", Rarity::Rare, ElementType::Fire, 2)),
              "ArtifactReward guard chip Rare Fire 2");
    EXPECT_EQ(player.Artifacts().CountAllUnequipped(), 2);
    EXPECT_EQ(Granted(player, TLEDayByDayXPReward(8, "week")), "TLEDayByDayXPReward 8 week");
    EXPECT_EQ(FindDayByDayEvent(player, "week")->dayByDayXPAmount, 8);
}

// Otherwise the trophy road would offer the same feature again, or never.
TEST(Rewards, UnlockTheirFeatureOnce) {
    const auto turnOn = [](auto reward, bool decltype(reward)::* flag) {
        reward.*flag = true;
        return Poly<PlayerReward>(reward);
    };
    TowerFeatureUnlockReward tower;
    tower.towerId = "Rock";
    ModuleClassUnlockReward moduleClass;
    moduleClass.classLevel = 2;
    LeaguePlayer player;
    player.League().tournamentFeatureUnlocked = false;
    for (const char* robot : {"a", "b", "c", "d"}) player.Robots().robots.Add(RobotSaveData(robot, robot));
    for (const Poly<PlayerReward>& reward :
         {turnOn(ArtifactsFeatureUnlockReward(), &ArtifactsFeatureUnlockReward::isUnlocked),
          turnOn(BossFightFeatureUnlockReward(), &BossFightFeatureUnlockReward::isBossFightUnlock),
          turnOn(IdleIncomeFeatureUnlockReward(), &IdleIncomeFeatureUnlockReward::isUnlocked),
          turnOn(ProcessingPlantFeatureUnlockReward(), &ProcessingPlantFeatureUnlockReward::isUnlock),
          turnOn(SeasonPassFeatureUnlockReward(), &SeasonPassFeatureUnlockReward::isSeasonPassUnlock),
          turnOn(TournamentFeatureUnlockReward(), &TournamentFeatureUnlockReward::isTournamentUnlock),
          Poly<PlayerReward>(tower), Poly<PlayerReward>(moduleClass)}) {
        SCOPED_TRACE(Show({reward}));
        const auto& unlock = *reward.As<IPermanentMetaReward>();
        EXPECT_FALSE(unlock.IsConsumed(player));
        EXPECT_EQ(Granted(player, *reward), Show({reward}));
        EXPECT_TRUE(unlock.IsConsumed(player));
    }
    EXPECT_EQ(player.League().defenceSquad->robots, (List<Text>{"a", "b", "c"})) << "the league needs defenders";
}

TEST(Rewards, TheFirstBlueprintBecomesTheModule) {
    TestPlayer player(AddModules);
    EXPECT_EQ(Granted(player, BlueprintReward("head", 5)), "ModuleReward head, BlueprintReward head 4");
    EXPECT_EQ(Granted(player, BlueprintReward("legs", 1)), "ModuleReward legs");
    EXPECT_EQ(Granted(player, BlueprintReward("legs", 1)), "BlueprintReward legs 1");
}

TEST(Rewards, OneTimeRewardIsGrantedOnceUntilItIsTakenBack) {
    TestPlayer player;
    const OneTimeReward gift("welcome", {Vuvo, 100}), refund("welcome", {Vuvo, -100});
    EXPECT_EQ(Granted(player, gift), "CurrencyReward Vuvo 100");
    EXPECT_EQ(Granted(player, gift), "");
    EXPECT_EQ(Show(gift.ResolveRewardsToView(player)), "");
    EXPECT_EQ(Granted(player, refund), "CurrencyReward Vuvo -100");
    EXPECT_EQ(Granted(player, gift), "CurrencyReward Vuvo 100");
}

TEST(Rewards, EventKeysAreReplacedWithoutTheirEvent) {
    const TLEChestKeyRewardContainer keys(TLEChestKeyReward(5, "spring"));
    const TLEChestKeyRewardContainer orDust(TLEChestKeyReward(5, "spring"), CurrencyReward(ScrapDust, 50));
    TestPlayer player;
    EXPECT_EQ(Granted(player, keys), "CurrencyReward PrintKey 5");
    EXPECT_EQ(Granted(player, orDust), "CurrencyReward ScrapDust 50");

    TLEChestEventModel& event = AddChestEvent(player, "spring", EventToClientLifecycle::NeverUsed);
    EXPECT_EQ(Granted(player, keys), "CurrencyReward PrintKey 5"); // the player does not know the event yet
    event.eventLifecycle = EventToClientLifecycle::Accepted;
    EXPECT_EQ(Granted(player, orDust), "TLEChestKeyReward 5 spring");
    event.phase = LiveOpsEventPhase::Review; // the event has ended, but its unused keys were not converted yet
    EXPECT_EQ(Granted(player, keys), "TLEChestKeyReward 5 spring");
    EXPECT_EQ(event.keysAmount, 10);
    event.isExpiredKeyConversionCompleted = true;
    EXPECT_EQ(Granted(player, keys), "CurrencyReward PrintKey 5");

    EXPECT_EQ(Granted(player, TLEChestKeyReward(1, "autumn")), "");
    EXPECT_THAT(player.log, ElementsAre("Failed to consume TLEChestKeyReward with amount 1. Cant find event with key "
                                        "autumn "));
}

TEST(Rewards, TokensCanBecomeKeysOfRunningEvents) {
    TestPlayer player;
    EXPECT_EQ(Granted(player, PrintTokenCaseReward(5)), "CurrencyReward PrintKey 5");
    for (const char* key : {"winter", "autumn", "winter"}) AddChestEvent(player, key, EventToClientLifecycle::Accepted);
    AddChestEvent(player, "summer", EventToClientLifecycle::Accepted).phase = LiveOpsEventPhase::Review;
    EXPECT_EQ(Show(PrintTokenCaseReward::GetPrintTokenPool(player)),
              "CurrencyReward PrintKey 1, TLEChestKeyReward 1 autumn, TLEChestKeyReward 1 winter");

    PlayerModel other = player; // an equal player draws equal rewards
    const std::string rolled = Show(PrintTokenCaseReward(20).ResolveRewardsForPurchase(other));
    EXPECT_EQ(Granted(player, PrintTokenCaseReward(20)), rolled);
    EXPECT_NE(Granted(player, PrintTokenCaseReward(20)), rolled);
}

TEST(Rewards, RandomBlueprintsBelongToModulesOfChests) {
    TestPlayer player(AddModules);
    const auto roll = [&](ModuleType type, Rarity rarity) {
        return Granted(player, RandomBlueprintReward(rarity, type, ElementType::None, 3));
    };
    EXPECT_EQ(roll(ModuleType::Head, Rarity::Common),
              "ModuleReward head, BlueprintReward head 1, BlueprintReward head 1");
    EXPECT_TRUE(player.log.empty());
    EXPECT_THAT(roll(ModuleType::Torso, Rarity::Common), testing::Not(testing::HasSubstr("gift_only")));
    EXPECT_EQ(roll(ModuleType::None, Rarity::Epic), "");
    EXPECT_THAT(player.log, ElementsAre(StartsWith("Random blueprint has no modules for rarity Common, type Torso"),
                                        StartsWith("Random blueprint has no modules for rarity Epic"),
                                        "Random blueprint pool is empty for rarity Epic, type None, element None"));
}

TEST(Rewards, UnlockingArtifactsGrantsTheInitialOnesOnce) {
    TestPlayer player([](SharedGameConfig& config) {
        config.artifactsConstants->initialArtifacts = {CurrencyReward(ScrapDust, 7)}; // any reward, not only artifacts
    });
    ArtifactsFeatureUnlockReward unlock;
    unlock.isUnlocked = true;
    EXPECT_FALSE(unlock.IsConsumed(player));
    for (int i = 0; i < 2; ++i) EXPECT_EQ(Granted(player, unlock), "ArtifactsFeatureUnlockReward True");
    EXPECT_TRUE(unlock.IsConsumed(player));
    EXPECT_EQ(player.Currencies().GetAmount(ScrapDust), 7);
}

TEST(Rewards, EqualKindsMergeInPlaceOfTheFirst) {
    const auto aggregated = [](std::initializer_list<Poly<PlayerReward>> rewards) {
        return Show(AggregateAll(rewards));
    };
    EXPECT_EQ(aggregated({CurrencyReward(Vuvo, 10), CurrencyReward(Vettle, 5), PlayerExperienceReward(3),
                          CurrencyReward(Vuvo, 7), PlayerExperienceReward(4)}),
              "CurrencyReward Vuvo 17, CurrencyReward Vettle 5, PlayerExperienceReward 7");

    const TLEChestKeyReward keys(1, "spring");
    const TLEChestKeyRewardContainer plain(keys), orDust(keys, CurrencyReward(ScrapDust, 5)),
        orKeys(keys, CurrencyReward(PrintKey, 5));
    EXPECT_TRUE(plain.MergedWith(plain));
    EXPECT_FALSE(plain.MergedWith(orDust));
    EXPECT_FALSE(orDust.MergedWith(plain));
    EXPECT_FALSE(orDust.MergedWith(orKeys));
    const Poly<PlayerReward> merged = orDust.MergedWith(orDust);
    EXPECT_EQ(merged.As<TLEChestKeyRewardContainer>()->chestKeyReward->amount, 2);
    EXPECT_EQ(Show({merged.As<TLEChestKeyRewardContainer>()->alternativeReward}), "CurrencyReward ScrapDust 10");
}

TEST(RewardSource, NamesTheOriginOfARandomReward) {
    const RewardSource fromCase = PrintTokenCaseRewardSource(kGift);
    EXPECT_EQ(fromCase.source, "key_box");
    EXPECT_EQ(fromCase.location, "shop");
    EXPECT_EQ(fromCase.extraInfo, "gift");
    EXPECT_EQ(RandomBlueprintRewardSource(kGift).source, "gift_randomBlueprint");
    EXPECT_EQ(RandomBlueprintRewardSource(EmptyRewardSource).source, "_randomBlueprint");
}

} // namespace
} // namespace vettle
