#include "Platform/Model/ConfigValidationResult.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Battles/BattleModeConfig.h"
#include "SharedCode/BossFight/BossFightActions.h"
#include "SharedCode/BossFight/BossFightBattleActions.h"
#include "SharedCode/BossFight/BossFightConfigs.h"
#include "SharedCode/BossFight/BossFightMessages.h"
#include "SharedCode/BossFight/BossFightRewards.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/LiveOps/LiveOpsPrices.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Robots/CharacteristicsData.h"
#include "SharedCode/Robots/NPCCharacteristics.h"
#include "SharedCode/Robots/RobotActions.h"
#include "Tests/SharedCode/ModuleRows.h"
#include "Tests/SharedCode/TestPlayer.h"
#include "Tests/Support/Writable.h"

namespace vettle {

using namespace std::chrono_literals;

static const ModelGuid kEvent{5, 6};
constexpr std::int64_t kMaxDamage = std::numeric_limits<std::int64_t>::max();

static BossFightEventContent Content() {
    BossFightEventContent content;
    content.bundleAssetKey = content.rewardAssetKey = "Boss";
    content.bossNpcTemplateId = "scrap_king";
    content.rewardsConfig = "milestones";
    content.environmentId = "arena";
    content.baseBossLevel = 1;
    BossFightWaveScalingPercents growth;
    growth.waveHealthScalingPercent = 10;
    content.waveScalingPercents = growth;
    content.entryTicketCost = 2;
    content.eventMatchingKey = "king";
    BossTicketFreeTicketRules rules;
    rules.initialTicketAmount = 5;
    rules.regenedFreeTicketAmount = 3;
    rules.regenInterval = ModelDuration(1h);
    content.freeTicketRules = rules;
    content.premiumPassBonusTicketAmount = 2;
    content.completedBattlesToEnableSkip = 1;
    content.skipBonusDamageMaxPercent = 20;
    content.endlessChestId = "chest";
    LiveOpsResourcePriceConfig price;
    MetaResourcePrice vuvo;
    vuvo.resource = CurrencyMetaResource(CurrenciesType::Vuvo);
    vuvo.amount = 50;
    price.price = vuvo;
    content.premiumPrice = price;
    return content;
}

// Milestones grant as many Vuvo as Vettle, but only with premium.
static BossFightRewardsConfig Milestones(const char* id, const std::vector<std::pair<int, int>>& damageAndVettle) {
    BossFightRewardsConfig rewards;
    rewards.configId = id;
    for (const auto& [damage, amount] : damageAndVettle) {
        BossFightMilestoneData milestone;
        milestone.damageThreshold = damage;
        milestone.freeRewards = {CurrencyReward(CurrenciesType::Vettle, amount)};
        milestone.premiumRewards = {CurrencyReward(CurrenciesType::Vuvo, amount)};
        rewards.milestones.Add(milestone);
    }
    return rewards;
}

// The boss has 100 health, then 110, 121 …. Milestones at 100, 300 and 600 damage grant 1, 10 and 100 Vettle. After
// them, each 50 damage fill a chest.
struct BossPlayer : TestPlayer {
    BossPlayer()
        : TestPlayer([](SharedGameConfig& config) {
              NPCCharacteristics boss;
              boss.templateId = "scrap_king";
              for (int level = 0; level < 2; ++level) {
                  LevelCharacteristicsData row;
                  row.level = level;
                  row.characteristics.health = 100;
                  row.characteristics.attack = -5;
                  row.characteristics.armorRegenPerWave = 7;
                  boss.levelCharacteristics.Add(row);
              }
              config.npcs.Add(boss);
              BossFightRewardsConfig rewards = Milestones("milestones", {{100, 1}, {300, 10}, {600, 100}});
              config.bossFightRewardsConfigs.Add(rewards);
              rewards.configId = "only the last";
              rewards.milestones = {rewards.milestones[2]};
              config.bossFightRewardsConfigs.Add(rewards);
              EndlessChestConfig chest;
              chest.configId = "chest";
              chest.progressPerChest = 50;
              EndlessChestRewardItem item;
              item.reward = CurrencyReward(CurrenciesType::PrintKey, 1);
              item.weight = 1;
              chest.items.Add(item);
              config.endlessChestConfigs.Add(chest);
              BattleModeConfig mode;
              mode.configId = LevelModes::BossFight;
              mode.isSkipEnabled = true;
              config.battleModesConfig.Add(mode);
              AddModules(config, {{.id = "scrapjaw", .type = ModuleType::Skeleton}});
          }) {
        BossFightEventModel event;
        event.id = kEvent;
        event.content = Content();
        event.phase = LiveOpsEventPhase::NormalActive;
        Events().Add(kEvent, event);
        EXPECT_EQ(Do(BossFightSetEventVisitedAction(kEvent)), ActionResult::Success);
    }
    BossFightEventModel& Event() { return *FindEvent<BossFightEventModel>(kEvent); }
    void Hit(std::int64_t damage) { Event().RegisterCompletedBattle(*this, damage, *Event().FindRewardsConfig(*this)); }
    int AmountOf(CurrenciesType type) { return Currencies().GetAmount(type); }
    int Tickets() { return Event().ticketState->currentAmount; }
};

TEST(BossFight, BossGrowsFromTheRoundedValueOfThePreviousWave) {
    BossPlayer player;
    BossFightEventContent content = Content();
    const auto healthAt = [&](int wave) { return content.GetBossCharacteristics(player.Config(), wave).health; };
    const std::vector<int> health{healthAt(0), healthAt(1), healthAt(2), healthAt(3), healthAt(4), healthAt(5)};
    EXPECT_EQ(health, (std::vector{100, 100, 110, 121, 133, 146}));
    EXPECT_EQ(healthAt(500), std::numeric_limits<int>::max());
    EXPECT_EQ(content.GetBossCharacteristics(player.Config(), 3).attack, 0);
    EXPECT_EQ(content.GetBossCharacteristics(player.Config(), 3).armorRegenPerWave, 0);
    content.waveScalingPercents->waveHealthScalingPercent = 5;
    EXPECT_EQ(healthAt(4), 116); // 110 + 5.5
}

TEST(BossFight, SplitsTheTotalDamageIntoWaves) {
    BossPlayer player;
    const SharedGameConfig& config = player.Config();
    BossFightEventContent content = Content();
    struct Case {
        std::int64_t total;
        int wave;
        std::int64_t rest;
    };
    for (const auto& [total, wave, rest] :
         {Case{-1, 1, 100}, {0, 1, 100}, {99, 1, 1}, {100, 2, 110}, {150, 2, 60}, {210, 3, 121}}) {
        SCOPED_TRACE(total);
        EXPECT_EQ(content.GetCurrentWave(config, total), wave);
        EXPECT_EQ(content.GetCurrentWaveRemainingHealth(config, total), rest);
    }
    EXPECT_EQ(content.GetBattleDamage(config, 2, 30, false), 130);
    EXPECT_EQ(content.GetBattleDamage(config, 2, 30, true), 210);
    EXPECT_TRUE(content.IsValidWaveDamage(config, 2, 110, true));
    EXPECT_FALSE(content.IsValidWaveDamage(config, 2, 109, true));
    EXPECT_FALSE(content.IsValidWaveDamage(config, 2, 111, false));

    content.waveScalingPercents = nullptr; // the calculation ends at once, although all waves are equal
    EXPECT_EQ(content.GetCurrentWave(config, 1000), 11);
    EXPECT_EQ(content.GetCurrentWave(config, kMaxDamage), std::numeric_limits<int>::max());
}

TEST(BossFight, ArenaEffectGrowsUpToALimit) {
    EffectConfig effect;
    effect.levelValue = {Fix32{10 * 65536}, Fix32{20 * 65536}};
    BossFightEventContent content;
    struct Case {
        int level, percent, wave;
        Fix64 power;
    };
    for (const auto& [level, percent, wave, power] : {Case{1, 50, 1, 10},
                                                      {1, 50, 2, 15},
                                                      {1, 50, 3, Fix64::Ratio(45, 2)},
                                                      {3, 0, 9, 20},
                                                      {0, 50, 2, 0},
                                                      {1, 100, 500, 1'000'000},
                                                      {1, std::numeric_limits<int>::max(), 2, 1'000'000}}) {
        content.arenaPassiveEffectBaseLevel = level;
        content.arenaPassiveEffectScalingPercent = percent;
        EXPECT_EQ(content.GetArenaPassiveEffectPower(&effect, wave), power) << level << " " << percent << " " << wave;
    }
    EXPECT_EQ(content.GetArenaPassiveEffectPower(nullptr, 2), Fix64(0));
}

TEST(BossFight, GrantsEachMilestoneOnceAndFillsChestsAfterTheLast) {
    BossPlayer player;
    const auto& claimed = player.Listen<BossFightRewardsClaimedMessage>();
    const auto claim = [&] { return player.Do(ClaimBossFightCompletedRewardsAction(kEvent)); };
    player.Hit(350);
    EXPECT_EQ(player.Event().currentMilestoneIndex, 2);
    ASSERT_EQ(claim(), ActionResult::Success);
    ASSERT_EQ(claim(), ActionResult::Success); // nothing is left
    EXPECT_EQ(player.AmountOf(CurrenciesType::Vettle), 11);
    ASSERT_EQ(claimed.size(), 1u);

    player.Hit(350); // 100 beyond the last milestone
    EXPECT_EQ(player.Event().endlessChestEarnedCount, 2);
    player.Hit(70);
    EXPECT_EQ(player.Event().endlessChestProgress, 20);
    ASSERT_EQ(claim(), ActionResult::Success);
    EXPECT_EQ(player.AmountOf(CurrenciesType::Vettle), 111);
    EXPECT_EQ(player.AmountOf(CurrenciesType::PrintKey), 3);
    EXPECT_EQ(player.AmountOf(CurrenciesType::Vuvo), 0);

    player.Hit(kMaxDamage); // the total stays at the maximum
    EXPECT_EQ(player.Event().totalDealtDamage, kMaxDamage);
}

TEST(BossFight, KeepsTheMilestonesUntilAllReachedOnesAreClaimed) {
    BossPlayer player;
    player.Hit(350);
    for (const char* const expected : {"milestones", "others"}) {
        BossFightEventContent planned = Content();
        planned.rewardsConfig = "others";
        player.Event().PreserveProgress(planned, player);
        EXPECT_EQ(planned.rewardsConfig, expected);
        ASSERT_EQ(player.Do(ClaimBossFightCompletedRewardsAction(kEvent)), ActionResult::Success);
    }
}

TEST(BossFight, ChangedMilestonesStillPayEachRewardOnce) {
    BossPlayer player;
    player.Hit(350);
    ASSERT_EQ(player.Do(ClaimBossFightCompletedRewardsAction(kEvent)), ActionResult::Success);
    for (const char* const rewards : {"only the last", "milestones", "only the last"}) {
        BossFightEventContent planned = Content();
        planned.rewardsConfig = rewards;
        player.Event().PreserveProgress(planned, player);
        player.UpdateEvent({kEvent, {}, planned, {}});
    }
    EXPECT_EQ(player.AmountOf(CurrenciesType::Vettle), 11);
    player.Hit(350);
    ASSERT_EQ(player.Do(ClaimBossFightCompletedRewardsAction(kEvent)), ActionResult::Success);
    EXPECT_EQ(player.AmountOf(CurrenciesType::Vettle), 11 + 100);
}

// The milestones at 100 and 300 damage are claimed, and the one at 600 damage is still to come.
TEST(BossFight, NewMilestonesPayNeitherTwiceNorNever) {
    struct Case {
        const char* change;
        std::vector<std::pair<int, int>> milestones; // damage and Vettle
        int atOnce, inTheEnd;                        // Vettle of the player
    };
    for (const Case& c : {
             Case{"halves", {{50, 1}, {100, 1}, {200, 5}, {300, 5}, {450, 50}, {600, 50}}, 11, 111},
             Case{"an additional first one", {{10, 2}, {100, 1}, {300, 10}, {600, 100}}, 11, 111},
             Case{"rewards in another order", {{100, 100}, {300, 1}, {600, 10}}, 11, 111},
             Case{"the first two as one, the last one as two", {{300, 11}, {320, 50}, {600, 50}}, 11, 111},
             Case{"an additional last one", {{100, 1}, {300, 10}, {600, 100}, {600, 5}}, 11, 116},
             Case{"lower thresholds", {{50, 1}, {150, 10}, {300, 100}}, 111, 111},
             Case{"less for a claimed one", {{50, 1}, {150, 5}, {300, 100}}, 111, 111},
         }) {
        SCOPED_TRACE(c.change);
        BossPlayer player;
        const auto claim = [&] {
            EXPECT_EQ(player.Do(ClaimBossFightCompletedRewardsAction(kEvent)), ActionResult::Success);
            return player.AmountOf(CurrenciesType::Vettle);
        };
        player.Hit(350);
        claim();
        Writable(player.Config()).bossFightRewardsConfigs.Add(Milestones("new", c.milestones));
        BossFightEventContent planned = Content();
        planned.rewardsConfig = "new";
        player.Event().PreserveProgress(planned, player);
        player.UpdateEvent({kEvent, {}, planned, {}});
        EXPECT_EQ(claim(), c.atOnce);
        player.Hit(250);
        EXPECT_EQ(claim(), c.inTheEnd);
    }
}

TEST(BossFight, RaisedThresholdsPayNoRewardTwice) {
    BossPlayer player;
    player.Hit(350);
    ASSERT_EQ(player.Do(ClaimBossFightCompletedRewardsAction(kEvent)), ActionResult::Success);
    for (const auto& milestone : player.Event().FindRewardsConfig(player)->milestones)
        Writable(*milestone).damageThreshold *= 2;
    player.UpdateEvent({kEvent, {}, Content(), {}}); // like each change of the event or its phase
    player.Hit(350);
    ASSERT_EQ(player.Do(ClaimBossFightCompletedRewardsAction(kEvent)), ActionResult::Success);
    EXPECT_EQ(player.AmountOf(CurrenciesType::Vettle), 11);
}

TEST(BossFight, KeepsMilestonesAndTicketCostForPayingPlayers) {
    BossPlayer player;
    player.Event().isPremiumUnlocked = true;
    BossFightEventContent planned = Content();
    planned.rewardsConfig = "others";
    planned.entryTicketCost = 3;
    player.Event().PreserveProgress(planned, player);
    EXPECT_EQ(planned.rewardsConfig, "milestones");
    EXPECT_EQ(planned.entryTicketCost, 2);
}

TEST(BossFight, KeepsTheChestThatThePlayerHasFilled) {
    for (const bool hasEarned : {false, true}) {
        BossPlayer player;
        player.Hit(hasEarned ? 650 : 600);
        BossFightEventContent planned = Content();
        planned.endlessChestId = "other";
        player.Event().PreserveProgress(planned, player);
        EXPECT_EQ(planned.endlessChestId, hasEarned ? "chest" : "other");
    }
}

TEST(BossFight, PremiumGrantsReachedRewardsAndMoreFreeTickets) {
    BossPlayer player;
    player.Hit(350);
    const PlayerBuyBossFightPremiumForResourceAction buy(kEvent);
    EXPECT_EQ(player.Do(buy), ActionResult::NotEnoughResources);
    player.Currencies().AddCurrency(CurrenciesType::Vuvo, 50, player, {.source = "test"});
    EXPECT_EQ(player.Event().ticketState->freeTicketAmountAvailable, 3);
    ASSERT_EQ(player.Do(buy), ActionResult::Success);
    EXPECT_EQ(player.Event().ticketState->freeTicketAmountAvailable, 5);
    EXPECT_EQ(player.AmountOf(CurrenciesType::Vuvo), 11);
    EXPECT_EQ(player.Do(buy), ActionResult::InvalidEventState);

    BossFightPremiumReward(kEvent).Consume(player, {.source = "test"}); // already unlocked
    EXPECT_EQ(player.AmountOf(CurrenciesType::Vuvo), 11);
    EXPECT_EQ(player.log.size(), 2u);

    player.Hit(250);
    ASSERT_EQ(player.Do(ClaimBossFightCompletedRewardsAction(kEvent)), ActionResult::Success);
    EXPECT_EQ(player.AmountOf(CurrenciesType::Vuvo), 111);
}

TEST(BossFight, PremiumIsOfferedOnlyOnceAndDuringTheEvent) {
    BossPlayer player;
    const BossFightPremiumReward byEvent(kEvent);
    BossFightPremiumRewardByKey byKey;
    byKey.eventMatchingKey = "king";
    const auto isUseful = [&] {
        EXPECT_EQ(byEvent.IsUseful(player), byKey.IsUseful(player));
        return byEvent.IsUseful(player);
    };
    EXPECT_TRUE(isUseful());
    player.Event().phase = LiveOpsEventPhase::Review;
    EXPECT_FALSE(isUseful());
    player.Event().phase = LiveOpsEventPhase::NormalActive;
    byKey.Consume(player, {.source = "test"});
    EXPECT_TRUE(player.Event().isPremiumUnlocked);
    EXPECT_FALSE(isUseful());
}

TEST(BossFight, PremiumCannotBeUnlockedAfterTheEvent) {
    BossPlayer player;
    player.Event().phase = LiveOpsEventPhase::Review;
    EXPECT_EQ(player.Do(PlayerBuyBossFightPremiumForResourceAction(kEvent)), PlatformResult::NoSuchEvent);
    BossFightPremiumReward(kEvent).Consume(player, {.source = "test"});
    EXPECT_FALSE(player.Event().isPremiumUnlocked);
}

TEST(BossFight, FreeTicketsCanBeClaimedAfterTheirTimer) {
    BossPlayer player;
    const ClaimFreeBossTicketAction claim(kEvent);
    EXPECT_EQ(player.Tickets(), 5);
    for (const int tickets : {8, 11}) {
        player.StartClock(player.Now() + ModelDuration(1h - 1ms));
        EXPECT_EQ(player.Do(claim), ActionResult::FreeTicketClaimUnavailable);
        EXPECT_EQ(player.Do(BossFightSetEventVisitedAction(kEvent)), ActionResult::Success); // changes nothing
        player.StartClock(player.Now() + ModelDuration(1ms));
        EXPECT_EQ(player.Do(claim), ActionResult::Success);
        EXPECT_EQ(player.Tickets(), tickets);
    }
    EXPECT_EQ(player.Do(claim), ActionResult::FreeTicketClaimUnavailable);
    player.Event().phase = LiveOpsEventPhase::Review;
    EXPECT_EQ(player.Do(claim), ActionResult::InvalidEventState);
}

TEST(BossFight, GrantsOpenRewardsAtItsEnd) {
    BossPlayer player;
    player.Hit(100);
    player.Event().OnPhaseChanged(player, LiveOpsEventPhase::EndingSoon, {}, LiveOpsEventPhase::Review);
    EXPECT_EQ(player.AmountOf(CurrenciesType::Vettle), 1);
}

TEST(BossBattle, CountsTheDamageOfAStartedBattleOnce) {
    BossPlayer player;
    const StartBossFightBattleAction start(kEvent, {"scrapjaw"});
    EXPECT_EQ(player.Do(StartBossFightBattleAction({}, {"scrapjaw"})), ActionResult::InvalidRobotsProvided);
    ASSERT_EQ(player.Do(start), ActionResult::Success);
    EXPECT_EQ(player.Tickets(), 3);
    EXPECT_FALSE(BossFightActiveBattle::IsSkipPossible(player, kEvent));
    struct Case {
        int wave;
        std::int64_t damage;
        bool isDefeat;
    };
    for (const auto& [wave, damage, isDefeat] :
         {Case{0, 0, true}, {501, 0, true}, {2, -1, true}, {2, 111, true}, {2, 5, false}})
        EXPECT_EQ(player.Do(FinishBossFightBattleAction(wave, damage, isDefeat)), ActionResult::InvalidEventState);
    ASSERT_EQ(player.Do(FinishBossFightBattleAction(2, 30, true)), ActionResult::Success);
    EXPECT_EQ(player.Event().totalDealtDamage, 130);
    EXPECT_TRUE(BossFightActiveBattle::IsSkipPossible(player, kEvent));
    EXPECT_EQ(player.Do(FinishBossFightBattleAction(2, 30, true)), ActionResult::ActiveBattleTypesMismatch);

    ASSERT_EQ(player.Do(start), ActionResult::Success);
    EXPECT_EQ(player.Do(start), ActionResult::StartConditionsValidationFailed); // only one ticket is left
    player.Events().Remove(kEvent);
    EXPECT_EQ(player.Do(FinishBossFightBattleAction(1, 0, true)), PlatformResult::NoSuchEvent);
}

TEST(BossBattle, CanBeSkippedAfterACompletedBattle) {
    BossPlayer player;
    const auto skip = [&](List<ModuleTemplateId> robots, int wave = 1) {
        return player.Do(SkipBossFightBattleAction(kEvent, std::move(robots), wave, 50));
    };
    EXPECT_EQ(skip({"scrapjaw"}), ActionResult::RobotDoesntExist);
    Own(player, {"scrapjaw"});
    ASSERT_EQ(player.Do(CreateRobotAction("robot", "Scrapjaw", "scrapjaw")), ActionResult::Success);
    EXPECT_EQ(skip({"scrapjaw", "scrapjaw"}), ActionResult::RobotDoesntExist);
    EXPECT_EQ(skip({"scrapjaw"}), ActionResult::SkipConditionsValidationFailed);
    player.Event().completedBattlesCount = 1;
    EXPECT_EQ(skip({"scrapjaw"}, 501), ActionResult::InvalidEventState);
    ASSERT_EQ(skip({"scrapjaw"}), ActionResult::Success);
    EXPECT_EQ(player.Tickets(), 3);
    EXPECT_GE(player.Event().totalDealtDamage, 50);
    EXPECT_LE(player.Event().totalDealtDamage, 60);
    EXPECT_EQ(skip({"scrapjaw"}), ActionResult::Success);
    EXPECT_EQ(player.Tickets(), 1);
    EXPECT_EQ(skip({"scrapjaw"}), ActionResult::StartConditionsValidationFailed) << "a battle costs two tickets";
}

TEST(BossBattle, LimitsTheBonusToTheLargestNumber) {
    struct Case {
        Fix64 roll;
        std::int64_t damage;
        int percent;
        std::int64_t total;
    };
    for (const auto& [roll, damage, percent, total] :
         {Case{Fix64::Ratio(1, 2), 1000, 20, 1100},
          {0, 1000, 20, 1000},
          {1, 1000, 0, 1000},
          {1, 0, 20, 0},
          {2, 1000, 20, 1200},
          {1, kMaxDamage - 1, 20, kMaxDamage},
          {1, kMaxDamage / 2, std::numeric_limits<int>::max(), kMaxDamage}})
        EXPECT_EQ(BossFightActiveBattle::CalculateFinalBattleDamage(roll, damage, percent), total);
}

TEST(BossFight, ReportsErrorsOfItsContent) {
    BossPlayer player;
    const auto problemsOf = [&](const auto& change) {
        BossFightEventContent content = Content();
        content.arenaPassiveEffectId = "missing";
        change(content);
        ConfigValidationResult problems;
        content.Validate(problems, player.Config());
        std::vector<std::string> texts;
        for (const ValidationMessage& problem : problems.messages) texts.push_back(problem.message);
        return texts;
    };
    using Texts = std::vector<std::string>;
    EXPECT_EQ(problemsOf([](auto& content) { content.bundleAssetKey = nullptr; }), Texts{"BundleAssetKey is required"});
    EXPECT_EQ(problemsOf([](auto& content) {
                  content.rewardAssetKey = " key ";
                  content.entryTicketCost = 0;
                  content.premiumPrice = nullptr;
              }),
              (Texts{"RewardAssetKey contains invalid whitespace: ' key '", "EntryTicketCost must be greater than 0.",
                     "PremiumPrice is required", "ArenaPassiveEffectId references missing effect missing."}));
    EXPECT_EQ(problemsOf([](auto& content) {
                  LiveOpsIapPriceConfig price;
                  price.productId = "boss_pass";
                  content.premiumPrice = price;
              }),
              (Texts{"PremiumPrice references unknown in-app product boss_pass",
                     "ArenaPassiveEffectId references missing effect missing."}));
}

} // namespace vettle
