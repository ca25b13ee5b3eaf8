// Runs random actions of all kinds on one player with running events, battles and funds. Each action starts from the
// state that the previous ones have left.
#include "Platform/Records/Json.h"
#include "SharedCode/Battles/BattleModeConfig.h"
#include "SharedCode/BossFight/BossFightConfigs.h"
#include "SharedCode/BossFight/BossFightEventModel.h"
#include "SharedCode/BossFight/BossFightRewards.h"
#include "SharedCode/Chests/TLEChestEvent.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/DayByDay/DayByDayEventModel.h"
#include "SharedCode/GrowthFunds/GrowthFundConfigs.h"
#include "SharedCode/GrowthFunds/GrowthFundPurchase.h"
#include "SharedCode/League/FullSquadData.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/LiveOps/LiveOpsPrices.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/LiveEventRewards.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/Robots/CharacteristicsData.h"
#include "SharedCode/Robots/NPCCharacteristics.h"
#include "SharedCode/Robots/RobotActions.h"
#include "SharedCode/RollingOffers/RollingOffersEventModel.h"
#include "SharedCode/SeasonPass/SeasonPassEventModel.h"
#include "SharedCode/SeasonPass/SeasonPassRewards.h"
#include "SharedCode/Tasks/TaskRules.h"
#include "SharedCode/Towers/TowerConfigs.h"
#include "Tests/SharedCode/ArtifactRows.h"
#include "Tests/SharedCode/League/LeaguePlayer.h"
#include "Tests/SharedCode/ModuleRows.h"
#include "Tests/SharedCode/SenselessValues.h"
#include "Tests/SharedCode/TestPlayer.h"

namespace vettle {

namespace {

using namespace std::chrono_literals;

// Some of these rewards change the events themselves.
List<Poly<PlayerReward>> Rewards() {
    return {CurrencyReward(CurrenciesType::Vettle, 5),
            SeasonPassPremiumReward(0, 7),
            BossFightPremiumRewardByKey("key"),
            BossFightTicketRewardContainer(BossFightTicketReward(1, "key")),
            TLEChestKeyRewardContainer(TLEChestKeyReward(2, "key")),
            TLEDayByDayXPRewardContainer(TLEDayByDayXPReward(30, "key"))};
}

MetaResourcePrice Price(CurrenciesType currency, int amount) {
    MetaResourcePrice price;
    price.resource = CurrencyMetaResource(currency);
    price.amount = amount;
    return price;
}

LiveOpsResourcePriceConfig EventPrice(CurrenciesType currency, int amount) {
    LiveOpsResourcePriceConfig price;
    price.price = Price(currency, amount);
    return price;
}

template <class Settings> Settings Task(TaskType type, int target) {
    Settings settings;
    settings.rewardPointsAmount = 10;
    settings.taskTarget = target;
    settings.taskConfig = RuleOf(type).make();
    return settings;
}

// The functions below take a size, because operators may shorten an event while it runs.
SeasonPassEventContent Season(int chapters = 2) {
    SeasonPassEventContent season;
    season.hardCurrencyCostForPoint = Fix32{32768};
    season.endlessChestId = "a";
    for (int i = 0; i < chapters; ++i) {
        Chapter chapter;
        for (int points = 0; points < 15 * chapters; points += 10) {
            SeasonPassStage stage;
            stage.pointsToComplete = points;
            stage.freeRewards = stage.premiumRewards = Rewards();
            chapter.stages.Add(stage);
        }
        season.chapters.Add(chapter);
        MissionPool pool;
        for (const TaskRule& rule : TaskRules()) pool.tasks.Add(Task<SeasonPassTaskSettings>(rule.type, 1 + i));
        season.missionPools.Add(pool);
    }
    return season;
}

DayByDayEventContent DayByDay(int chapters = 5) {
    DayByDayEventContent event;
    event.rewardId = "key";
    event.userRelativeEventDuration = ModelDuration(72h);
    event.chapterUnlockInterval = ModelDuration(1h);
    for (int i = 0; i < chapters; ++i) {
        DayByDayChapter chapter;
        for (const TaskRule& rule : TaskRules()) chapter.tasks.Add(Task<DayByDayTaskSettings>(rule.type, 1 + i));
        event.chapters.Add(chapter);
        DayByDayMilestoneConfig milestone;
        milestone.rewardAmountRequiredForClaim = 50 * (i + 1);
        milestone.rewards = Rewards();
        event.milestones.Add(milestone);
    }
    return event;
}

BossFightEventContent BossFight() {
    BossFightEventContent event;
    event.bossNpcTemplateId = "a";
    event.rewardsConfig = "a";
    event.eventMatchingKey = "key";
    event.endlessChestId = "a";
    event.entryTicketCost = 1;
    event.skipBonusDamageMaxPercent = 50;
    event.premiumPrice = EventPrice(CurrenciesType::Vuvo, 5);
    BossTicketFreeTicketRules rules;
    rules.initialTicketAmount = rules.regenedFreeTicketAmount = 20;
    rules.regenInterval = ModelDuration(1h);
    event.freeTicketRules = rules;
    return event;
}

TLEChestEventContent Chest() {
    TLEChestEventContent event;
    event.keyId = "key";
    event.buyX1Price = 1;
    event.guaranteeDropType = GuaranteeDropType::NewModuleAndRarity;
    event.dropsForGuaranteedRewardCount = 3;
    event.rewardsToDrop = {TLEChestRewardItem{CurrencyReward(CurrenciesType::Vettle, 1), 10},
                           TLEChestRewardItem{BlueprintReward("head", 1), 10}};
    return event;
}

RollingOffersEventContent Rolling(int offers = 5) {
    RollingOffersEventContent event;
    for (int price = 0; price < offers; ++price) {
        RollingOfferConfig offer;
        offer.price = EventPrice(price == 0 ? CurrenciesType::Free : CurrenciesType::Vuvo, price);
        offer.rewards = Rewards();
        event.offers.Add(offer);
    }
    return event;
}

void Configure(SharedGameConfig& config) {
    AddModules(config, {{.id = "bones", .type = ModuleType::Skeleton},
                        {.id = "torso", .type = ModuleType::Torso},
                        {.id = "head", .type = ModuleType::Head},
                        {.id = "legs", .type = ModuleType::Legs}});
    config.globalOptions->sagaChallengePrice = Price(CurrenciesType::Battergy, 1);
    for (const LevelModes mode : {LevelModes::PVE, LevelModes::Tower, LevelModes::BossFight}) {
        BattleModeConfig row;
        row.configId = mode;
        row.isSkipEnabled = true;
        config.battleModesConfig.Add(row);
    }
    for (int id = 1; id <= 20; ++id) {
        GeneralTowerRoomConfig room;
        room.roomId = {id};
        room.victoryRewards = room.defeatRewards = Rewards();
        config.generalTowerRooms.Add(room);
    }
    TowerConfig tower;
    tower.towerId = "General";
    config.towerConfig.Add(tower);

    NPCCharacteristics boss;
    boss.templateId = "a";
    LevelCharacteristicsData row;
    row.characteristics.health = 100;
    boss.levelCharacteristics.Add(row);
    config.npcs.Add(boss);
    BossFightRewardsConfig rewards;
    rewards.configId = "a";
    for (int threshold = 100; threshold < 1000; threshold *= 2) {
        BossFightMilestoneData milestone;
        milestone.damageThreshold = threshold;
        milestone.freeRewards = milestone.premiumRewards = Rewards();
        rewards.milestones.Add(milestone);
    }
    config.bossFightRewardsConfigs.Add(rewards);
    GrowthFundMilestonesConfig milestones;
    milestones.growthFundMilestonesId = "a";
    for (const int stars : {0, 1, 3}) milestones.milestones.Add(GrowthFundMilestone{stars, Rewards()});
    config.growthFundMilestones.Add(milestones);
    GrowthFundConfig fund;
    fund.growthFundId = "a";
    fund.mode = SagaGrowthFundModeLink();
    fund.milestonesConfig = ConfigRef<GrowthFundMilestonesConfig>("a");
    config.growthFunds.Add(fund);
    AddArtifacts(config);
    EndlessChestConfig chest;
    chest.configId = "a";
    chest.progressPerChest = 50;
    for (const Poly<PlayerReward>& reward : Rewards()) chest.items.Add(EndlessChestRewardItem{reward, 1});
    config.endlessChestConfigs.Add(chest);
}

struct BusyPlayer : TestPlayer {
    BusyPlayer() : TestPlayer(Configure) {
        Own(*this, {"bones", "torso"});
        EXPECT_EQ(Do(CreateRobotAction("a", "Ann", "bones")), ActionResult::Success);
        for (const CurrenciesType type : ValuesOf<CurrenciesType>())
            if (type != CurrenciesType::None) Currencies().AddCurrency(type, 100'000, *this, CheatRewardSource);
        Add<SeasonPassEventModel>(1, Season());
        Add<DayByDayEventModel>(2, DayByDay());
        Add<TLEChestEventModel>(3, Chest());
        Add<BossFightEventModel>(4, BossFight());
        Add<RollingOffersEventModel>(5, Rolling());
        GrowthFundPurchaseContent("a", "a").OnPurchased(*this);
        TournamentDivisionClientState league;
        league.Initialize(SmallSeason());
        league.activeBattle->SetPreBattle(0, PlayerFullSquadData(), Now(), New);
        playerSubClientStates.Add(ClientSlot::TournamentLeague, league);
    }
    template <class Model, class Content> void Add(std::uint64_t number, Content content) {
        Model event;
        event.id = {1, number};
        event.phase = LiveOpsEventPhase::NormalActive;
        event.content = std::move(content);
        if (number != 2) { // event 2 has no schedule: it starts when the player joins it
            LiveOpsEventScheduleInfo schedule;
            schedule.phaseStartTimes.Add(LiveOpsEventPhase::NormalActive, Now());
            schedule.phaseStartTimes.Add(LiveOpsEventPhase::Review, Now() + ModelDuration(6h));
            schedule.phaseStartTimes.Add(LiveOpsEventPhase::Concluded, Now() + ModelDuration(9h));
            event.schedule = schedule;
        }
        Events().Add(event.id, event);
    }
    void EditRandomEvent(PcgRandom& random) {
        const int number = 1 + random.NextInt(5), size = random.NextInt(7);
        LiveOpsEventInfo info = FindEvent<PlayerLiveOpsEventModel>({1, static_cast<std::uint64_t>(number)})->Info();
        switch (number) {
        case 1: info.content = Season(size); break;
        case 2: info.content = DayByDay(size); break;
        case 3: info.content = Chest(); break;
        case 4: info.content = BossFight(); break;
        case 5: info.content = Rolling(size); break;
        }
        if (size == 6) info.content = nullptr; // content of a newer version, which this build can't read
        UpdateEvent(info);
    }
};

} // namespace

// Runs the same actions on two players. One of them is saved and loaded repeatedly. Both must stay equal.
TEST(EveryAction, LeavesThePlayerValidInAnyOrder) {
    std::vector<const CodedClass*> kinds;
    for (const auto& [code, kind] : FamilyOf<ClientActionRoot>().byCode) kinds.push_back(kind);
    std::set<std::string_view> done;
    for (std::uint64_t seed = 1; seed <= 2; ++seed) {
        SenselessValues values(seed, {"bones", "torso", "head", "a", "General", "key"});
        PcgRandom random(seed);
        BusyPlayer player, reloaded;
        for (int i = 0; i < 1000; ++i) {
            if (i % 50 == 0) {
                PcgRandom sameEdit = random;
                player.EditRandomEvent(random);
                reloaded.EditRandomEvent(sameEdit);
                for (BusyPlayer* each : {&player, &reloaded}) {
                    each->Pass(20min);
                    // An earlier action may have removed the robot.
                    (void)each->Do(CreateRobotAction("a", "Ann", "bones"));
                }
                reloaded.Reload();
                player.GameOnRestoredFromPersistedState({}); // runs the repairs that loading runs
                ASSERT_TRUE(player.Bytes(Purpose::Checksum) == reloaded.Bytes(Purpose::Checksum)) << seed << " " << i;
            }
            const RecordTable& table =
                kinds[static_cast<std::size_t>(random.NextInt(static_cast<int>(kinds.size())))]->table();
            nlohmann::json json = values.MakeRecord(table);
            json["$type"] = table.name;
            SCOPED_TRACE(json.dump().substr(0, 2000));
            Poly<PlayerActionRoot> action;
            try {
                action = FromJson<Poly<PlayerActionRoot>>(json.dump(), &player.Config());
            } catch (const std::exception&) {
                continue; // the random values make no valid action
            }
            if (action.As<CheatAction>()) continue;
            const std::clock_t start = std::clock();
            for (BusyPlayer* each : {&player, &reloaded})
                EXPECT_NO_THROW(if (each->Do(action) == ActionResult::Success) done.insert(table.name));
            EXPECT_LT(std::clock() - start, 5 * CLOCKS_PER_SEC); // no action runs endlessly
        }
    }
    EXPECT_GT(done.size(), 50u); // kinds of actions that succeeded at least once
}

} // namespace vettle
