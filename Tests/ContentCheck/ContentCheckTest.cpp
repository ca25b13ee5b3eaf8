#include "ContentCheck/ContentCheck.h"

#include "App/GameConfiguration.h"
#include "App/GameHost.h"
#include "ContentCheck/ContentWords.h"
#include "ContentCheck/InGame/Owner.h"
#include "ContentCheck/Mistakes.h"
#include "ContentCheck/Outliers/EventDates.h"
#include "ContentCheck/Rules/ConfigMistakes.h"
#include "ContentCheck/Rules/MapMistakes.h"
#include "ContentCheck/Rules/OfferMistakes.h"
#include "ContentCheck/Rules/UnreadValues.h"
#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Render/Look.h"
#include "Platform/Engine/UI/LayoutCheck.h"
#include "Platform/Model/ConfigBuild/SourceFetcher.h"
#include "Platform/Model/ConfigValidationResult.h"
#include "Platform/Model/PlayerProperties.h"
#include "Platform/Records/JsonPlaces.h"
#include "Services/StaticData/BattleData.h"
#include "Services/StaticData/GameData.h"
#include "Services/StaticData/MapData.h"
#include "Services/StaticData/StaticDataFiles.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/BossFight/BossFightConfigs.h"
#include "SharedCode/BossFight/BossFightRewards.h"
#include "SharedCode/Chests/GachaChestsConfig.h"
#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/Config/BotSquadConfig.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/Parsing/GameConfigBuild.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/EconomyConfigs.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Currencies/SoftCurrencyPrice.h"
#include "SharedCode/GrowthFunds/GrowthFundConfigs.h"
#include "SharedCode/IdleIncome/IdleIncomeConfigs.h"
#include "SharedCode/League/LeagueConfigs.h"
#include "SharedCode/LiveOps/LiveOpsPrices.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Offers/ShopOffers.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/SeasonPass/SeasonPassRewards.h"
#include "SharedCode/Server/OperationsPlan.h"
#include "SharedCode/Tasks/TaskConfigBase.h"
#include "SharedCode/Towers/TowerConfigs.h"
#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"
#include "SharedCode/Tutorial/TutorialConfigs.h"
#include "Tests/Support/Writable.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using testing::HasSubstr;

// All tables with the data that they refer to. Tests put errors into them.
struct WholeContent {
    WholeContent() { AddGameData(catalogue, data); }

    ConfigValidationResult problems;
    GameConfigs configs = BuildGameConfigs(SourceFetcherProvider(ConfigTablesFolder()), problems);
    Catalogue catalogue;
    std::shared_ptr<StaticDataFiles> data = ReadGameData();
};

TEST(ContentCheck, AcceptsTheGamesContentAndReportsNewErrors) {
    ConfigValidationResult problems;
    const GameConfigs configs = BuildGameConfigs(SourceFetcherProvider(ConfigTablesFolder()), problems);
    for (const std::string& problem : CheckContent(configs, problems).problems) ADD_FAILURE() << problem;

    Writable(*configs.shared->offers.begin()).assetKey->value = "Shop/Offers/Curency";
    auto& season = Writable(*configs.server->seasonPassTemplates.begin()->content);
    for (const auto& pool : season.missionPools)
        for (const auto& mission : pool->tasks)
            EXPECT_THAT(mission->taskConfig->AnalyticsInfo(), testing::Not(HasSubstr("Tower")))
                << "players who have won a tower can't fight there";
    season.chapters[0]->stages[0]->pointsToComplete = 0;
    season.chapters[1]->stages[0]->pointsToComplete = 9000;
    *season.eventName.localizations.Find("en") = "1 <= 2 <- {0}";
    *season.eventName.localizations.Find("de") = "<b>Rost</b>";
    *season.chapters[0]->chapterName.localizations.Find("en") = "<#FFD54F>Rust";
    auto& boss = Writable(*configs.shared->bossFightRewardsConfigs.begin());
    for (int i = 0; i < 4; ++i) boss.milestones[0]->freeRewards.Add(PlayerExperienceReward(1));
    auto& newcomers = Writable(*configs.shared->playerSegments.Find("newcomers"));
    newcomers.conditions[0].As<PlayerPropertyRange>()->max = -1; // as for players who lack a module
    const auto [found, unused, notes] = CheckContent(configs, problems);
    EXPECT_THAT(notes, testing::Contains(HasSubstr("FreeRewards: 5 rewards stand side by side")));
    EXPECT_THAT(notes, testing::Contains(HasSubstr("but all missions together give 6210")));
    ASSERT_EQ(found.size(), 4u);
    EXPECT_THAT(found[0], HasSubstr("season_of_rust, en: players see a tag as text"));
    EXPECT_THAT(found[1], HasSubstr("season_of_rust, de: players see a tag as text"));
    EXPECT_THAT(found[3], HasSubstr("Chapters/0/Stages/0/PointsToComplete: 0 is less than 1"));
    EXPECT_THAT(found[2], HasSubstr("Content/Config/Offers.csv:2: vuvo_80, AssetKey/Value: there is no asset "
                                    "Shop/Offers/Curency; did you mean Shop/Offers/Currency"));
}

// The check once accepted each of these errors. A boss without a hall, for example, ended the session of players who
// went there.
TEST(ContentCheck, ReportsErrorsThatHarmPlayers) {
    struct Case {
        const char* problem;
        void (*addError)(SharedGameConfig& config, ServerGameConfig& events);
    };
    const Case cases[]{
        {"there is no hall nowhere",
         [](auto&, auto& events) { Writable(*events.bossFightTemplates.begin()->content).environmentId = "nowhere"; }},
        {"there is no group of offers at nowhere",
         [](auto&, auto& events) {
             auto& season = Writable(*events.seasonPassTemplates.begin()->content);
             season.chapters[0]->premiumOffersPlacement = "nowhere";
         }},
        {"no offer sells the tickets of this boss, BossFightTicket/nobody",
         [](auto&, auto& events) {
             Writable(*events.bossFightTemplates.begin()->content).eventMatchingKey = "nobody";
         }},
        {"there is no boss for the ticket nobody",
         [](auto& config, auto&) {
             ShopOfferInfo& offer = Writable(*config.offers.Find("giga_press_tickets_2"));
             Writable(*offer.rewards[0].As<BossFightTicketRewardContainer>()->ticketReward).eventMatchingKey = "nobody";
         }},
        {"giga_press_tickets_2, NotEnoughResource: the offer contains other tickets",
         [](auto& config, auto&) {
             Writable(*config.offers.Find("giga_press_tickets_2")).notEnoughResource =
                 BossFightTicketMetaResource("iron_mole");
         }},
        {"no offer sells the tickets of this boss, BossFightTicket/giga_press",
         [](auto& config, auto&) {
             for (const char* const offer : {"giga_press_tickets_2", "giga_press_tickets_6"})
                 Writable(*config.offers.Find(offer)).notEnoughResource = nullptr;
         }},
        {"conveyor: there is no boss for the ticket nobody",
         [](auto&, auto& events) {
             Writable(*events.rollingOffersTemplates.Find("conveyor")->content).offers[0]->rewards = {
                 BossFightTicketRewardContainer(BossFightTicketReward(1, "nobody"))};
         }},
        {"conveyor: GoldenKey needs a row with isShown",
         [](auto&, auto& events) {
             Writable(*events.rollingOffersTemplates.Find("conveyor")->content).offers[0]->rewards = {
                 CurrencyReward(CurrenciesType::GoldenKey, 1)};
         }},
        {"conveyor: players can't pay this price with money",
         [](auto&, auto& events) {
             Writable(*events.rollingOffersTemplates.Find("conveyor")->content).offers[0]->price =
                 LiveOpsIapPriceConfig();
         }},
        {"torso_volcano, Ranks: the value must be torso_volcano",
         [](auto& config, auto&) {
             Writable(*config.modulesConfig.Find("torso_volcano")).ranks =
                 config.modulesConfig.Find("torso_moss")->ranks;
         }},
        {"the enemy has no level 150",
         [](auto&, auto& events) { Writable(*events.bossFightTemplates.begin()->content).baseBossLevel = 150; }},
        {"shows the offers at nowhere",
         [](auto& config, auto&) { Writable(*config.offerGroups.Find("daily_gift")).placement = "nowhere"; }},
        {"an enemy has no level",
         [](auto& config, auto&) { Writable(*config.rockTowerRooms.begin()).waves[0]->enemies[0]->level = 0; }},
        {"1 prices for", [](auto& config, auto&) { Writable(*config.modulePrices.Find("torso_scrap")).price = {60}; }},
        {"the next place must be 2, not 5",
         [](auto& config, auto&) {
             Writable(*config.tournamentLeagueRewards.begin()).placementRewards[1]->range->min = 5;
         }},
        {"the robots of this squad have the power",
         [](auto& config, auto&) { Writable(*config.botSquadConfigs.begin()).squadPower *= 2; }},
        {"the offer is free without a limit",
         [](auto& config, auto&) { Writable(*config.offers.Find("week_gift_3")).maxPurchasesPerPlayer.reset(); }},
        {"weekly, ActivableParams.Cooldown: without a Lifetime the group never ends",
         [](auto& config, auto&) { Writable(*config.offerGroups.Find("weekly")).activableParams->lifetime.reset(); }},
        {"no rewards, so players don't see the offer",
         [](auto& config, auto&) { Writable(*config.offers.begin()).rewards = Empty; }},
        {"vuvo_80: all rewards come only once",
         [](auto& config, auto&) {
             Writable(*config.offers.Find("vuvo_80")).rewards = {
                 OneTimeReward("first", CurrencyReward(CurrenciesType::Vuvo, 80))};
         }},
        {"Uncommon has more characteristics",
         [](auto& config, auto&) {
             Writable(*config.artifactRaritiesConfig.Find(Rarity::Rare)).maxSecondaryCharacteristicsCount = 0;
         }},
        {"MaxPassivePurchasePrice: the price must be in Vuvo",
         [](auto& config, auto&) {
             config.idleIncomeConfig->maxPassivePurchasePrice->resource = CurrencyMetaResource(CurrenciesType::Vettle);
         }},
        {"another language has the same name",
         [](auto& config, auto&) { Writable(*config.languages.Find("de")).displayName = "English"; }},
        {"modules of this rank end at level 2, but those of the rank below at 19",
         [](auto& config, auto&) { Writable(*config.ranksRarity.Find({Rarity::Uncommon, 3})).levelLimit = 2; }},
        {"Paper comes first, but Paper needs this tower",
         [](auto& config, auto&) {
             Writable(*config.towerConfig.Find("Rock")).unlockByTower->towerId = "Paper";
             Writable(*config.towerConfig.Find("Paper")).unlockByTower->towerId = "Rock";
         }},
        {"no season has a chapter 99",
         [](auto& config, auto&) {
             Writable(*config.offers.Find("season_premium_1")).rewards = {SeasonPassPremiumReward(99, 0)};
         }},
        {"sells this offer, but the reward is the premium of",
         [](auto& config, auto&) {
             Writable(*config.offers.Find("season_premium_1")).rewards = {SeasonPassPremiumReward(1, 0)};
         }},
        {"each turn takes 3 times a robot's health",
         [](auto& config, auto&) { Writable(*config.effects.Find("burning")).levelValue = {Fix32::FromInt(3)}; }},
        {"no row in Data/SkillEffectStaticData.json for the effect frost",
         [](auto& config, auto&) {
             EffectConfig frost = *config.effects.Find("burning");
             frost.effectId = "frost";
             config.effects.Add(frost);
         }},
        {"players without any wait 10 days",
         [](auto& config, auto&) {
             Writable(*config.rechargeableConfigs.begin()).duration = ModelDuration(std::chrono::days(10));
         }},
        {"a fight costs 1000 tickets",
         [](auto&, auto& events) { Writable(*events.bossFightTemplates.begin()->content).entryTicketCost = 1000; }},
        {"the slot needs 9 modules, but a robot has 6",
         [](auto& config, auto&) {
             Writable(*config.artifactSlotsConfig.begin()).unlockRequirement->requiredModulesCount = 9;
         }},
        {"the lesson needs a print",
         [](auto& config, auto&) {
             Writable(*config.tutorialStepRewards.Find(MainTutorialPhase::Tutorial_Phase_5)).currencies = Empty;
         }},
        {"TrophyRoadScrollItemData/Tower shows the unlock of level",
         [](auto& config, auto&) {
             for (const TrophyRoadLevelConfig& level : config.trophyRoadLevels)
                 if (level.rewards.First().As<TournamentFeatureUnlockReward>())
                     Writable(level).assetKey->value = "TrophyRoadScrollItemData/Tower";
         }},
        {"8, Rewards: an unlock must be the only reward",
         [](auto& config, auto&) {
             Writable(*config.trophyRoadLevels.Find(8)).rewards.Add(TournamentFeatureUnlockReward());
         }},
        {"torso_volcano has",
         [](auto& config, auto&) {
             Writable(*config.modulesConfig.Find("torso_volcano")->initialAbility->abilityLevels).abilityLevelData =
                 Empty;
         }},
        {"the line Uncommon, 8 is missing",
         [](auto& config, auto&) { Writable(*config.ranksRarity.Find({Rarity::Uncommon, 2})).rankRarityId.rank = 9; }},
        {"Vettle and gives",
         [](auto& config, auto&) {
             ShopOfferInfo& offer = Writable(*config.offers.Find("vettle_1000"));
             offer.metaResourcePrice->resource = CurrencyMetaResource(CurrenciesType::Vettle);
         }},
        {"GachaChestX1Price: the price is missing",
         [](auto& config, auto&) { config.gachaChestsConfig->gachaChestX1Price->amount = 0; }},
        {"tower_1, Milestones[].Requirement: the milestone needs 999 of",
         [](auto& config, auto&) {
             Writable(*config.growthFundMilestones.Find("tower_1")).milestones.Last()->requirement = 999;
         }},
        {"saga_2, Milestones[].Requirement: the milestone needs 999 of",
         [](auto& config, auto&) {
             Writable(*config.growthFundMilestones.Find("saga_2")).milestones.Last()->requirement = 999;
         }},
        {"first_week, BundleAssetKey: players don't see an event without a look",
         [](auto&, auto& events) {
             Writable(*events.dayByDayTemplates.Find("first_week")->content).bundleAssetKey = {};
         }},
        {"StaticDataAssetKey: players don't see an event without a look",
         [](auto&, auto& events) {
             Writable(*events.rollingOffersTemplates.begin()->content).staticDataAssetKey = {};
         }},
        {"so new players can't print",
         [](auto& config, auto&) {
             for (const ModuleSharedData& module : config.modulesConfig) Writable(module).chestsWeight = 0;
         }},
        {"no enemies, so players can't complete the room",
         [](auto& config, auto&) { Writable(*config.rockTowerRooms.begin()).waves = Empty; }},
    };
    for (const Case& c : cases) {
        WholeContent content;
        auto& [problems, configs, catalogue, data] = content;
        c.addError(Writable(*configs.shared), Writable(*configs.server));
        EXPECT_THAT(FindConfigMistakes(*configs.shared, *configs.server, *data, problems).all,
                    testing::Contains(HasSubstr(c.problem)));
    }
}

TEST(ContentCheck, RequiresTheMovedFacesOfLessons) {
    WholeContent content;
    auto& [problems, configs, catalogue, data] = content;
    Writable(*data->Find<CharacterStaticData>("Bernard")).character = "Gardener";
    EXPECT_THAT(FindConfigMistakes(*configs.shared, *configs.server, *data, problems).all,
                testing::Contains(testing::AllOf(HasSubstr("Content/Tutorials/Tutorial_Phase_7.json:"),
                                                 HasSubstr("Content/Sceneries/Faces/GardenerMoved.json"))));
}

// Copies the tables and renames or removes a row.
struct TablesWithoutRow {
    enum Change { Renamed, Removed };
    TablesWithoutRow(const std::string& table, const std::string& row, Change change) {
        std::filesystem::copy(ConfigTablesFolder(), folder);
        std::string text = ReadGameFile("Content/Config/" + table + ".csv");
        const std::size_t line = text.find("\n" + row + ",") + 1;
        if (change == Renamed)
            text.insert(line, "new_");
        else
            text.erase(line, text.find('\n', line) + 1 - line);
        DiskFiles(folder).Write(table + ".csv", text);
    }
    ~TablesWithoutRow() { std::filesystem::remove_all(folder); }

    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / Format("vettle-tables-{0}", ::getpid());
};

TEST(ContentCheck, ReportsLossesOfPlayers) {
    const auto findLosses = [](const GameConfigs& configs, ConfigValidationResult& problems) {
        Mistakes mistakes(problems);
        FindLosses({configs.shared, configs.server, {}, {}, {}}, mistakes);
        return mistakes;
    };
    {
        const TablesWithoutRow tables("SparePartBoxesConfig", "large_box", TablesWithoutRow::Renamed);
        ConfigValidationResult problems;
        EXPECT_THAT(findLosses(BuildGameConfigs(SourceFetcherProvider(tables.folder), problems), problems).all,
                    testing::UnorderedElementsAre(HasSubstr("large_box is missing, but players have this row"),
                                                  HasSubstr("a player who has everything can't start")));
    }
    for (const auto& [change, newNames] : {std::pair(TablesWithoutRow::Renamed, "; did you mean new_saga_2?"),
                                           std::pair(TablesWithoutRow::Removed, "")}) {
        const TablesWithoutRow tables("GrowthFunds", "saga_2", change);
        ConfigValidationResult problems;
        EXPECT_THAT(findLosses(BuildGameConfigs(SourceFetcherProvider(tables.folder), problems), problems).all,
                    testing::ElementsAre(
                        testing::AllOf(HasSubstr("saga_2 is missing, but players have this row"),
                                       testing::EndsWith(std::string("that was never released)") + newNames))));
    }
    ConfigValidationResult problems;
    const GameConfigs configs = BuildGameConfigs(SourceFetcherProvider(ConfigTablesFolder()), problems);
    const std::vector<std::string> before = findLosses(configs, problems).notes; // before the test changes the tables
    auto& tables = Writable(*configs.shared);
    --Writable(*tables.moduleCharacteristics.Find("torso_scrap")).levelCharacteristics.Last()->level;
    Writable(*tables.artifactSlotsConfig.Find("Chip")).unlockRequirement->requiredModulesCount = 9;
    Writable(*configs.server->dayByDayTemplates.Find("first_week")->content).userRelativeEventDuration =
        ModelDuration(std::chrono::days(5));
    Writable(*tables.trophyRoadLevels.Find(30)).rewards[0] = CurrencyReward(CurrenciesType::Vettle, 20);
    // in a file that does not exist
    Writable(*configs.server->rollingOffersTemplates.Find("conveyor")->content).staticDataAssetKey = "Looks/conveyor";
    Mistakes mistakes = findLosses(configs, problems);
    std::erase_if(mistakes.notes, [&](const std::string& note) { return HasItem(before, note); });
    EXPECT_THAT(mistakes.all, testing::ElementsAre(HasSubstr("torso_scrap: players have reached level")));
    EXPECT_THAT(mistakes.notes,
                testing::UnorderedElementsAre(HasSubstr("Chip: of "), HasSubstr("hours to its end players keep"),
                                              HasSubstr("30: of 2000 earned Vettle players keep 20"),
                                              HasSubstr("conveyor: players lose the look")));
}

static std::shared_ptr<OperationsPlan> ReadPlan(const LoadedConfig& config) {
    return std::const_pointer_cast<OperationsPlan>(PlanOf(config));
}

// Also notes an event that would end before the owner's last kept moment, so that the owner loses nothing.
TEST(ContentCheck, NotesShortenedEvents) {
    LoadedConfig config = LoadGameConfig();
    const auto plan = ReadPlan(config);
    Writable(*plan->events.Find("conveyor")).schedule->duration = {.days = 3};
    Writable(*plan->events.Find("season_of_rust")).schedule->duration = {.days = 13};
    // players have nothing of a boss that is only announced
    Writable(*plan->events.Find("giga_press")).schedule->start = {2024, 1, 7};
    config.plan = plan;
    ConfigValidationResult problems;
    Mistakes mistakes(problems);
    FindLosses(config, mistakes);
    EXPECT_THAT(mistakes.notes,
                testing::UnorderedElementsAre(HasSubstr("conveyor: of 168 hours to its end players keep 72"),
                                              HasSubstr("season_of_rust: of 648 hours to its end players keep 312")));
    EXPECT_THAT(mistakes.notes, testing::Each(HasSubstr("Content/Operations/Events.csv:")));
}

TEST(ContentCheck, WarnsThatARenamedEventIsANewEvent) {
    const LoadedConfig today = LoadGameConfig();
    const auto plan = ReadPlan(today);
    Writable(*plan->events.Find("conveyor")).templateId = "new_conveyor";
    const TablesWithoutRow tables("RollingOffersTemplates", "conveyor", TablesWithoutRow::Renamed);
    ConfigValidationResult problems;
    const GameConfigs configs = BuildGameConfigs(SourceFetcherProvider(tables.folder), problems);
    Mistakes mistakes(problems);
    FindLosses({configs.shared, configs.server, {}, {}, {}, plan}, mistakes);
    EXPECT_THAT(mistakes.notes,
                testing::Contains(HasSubstr("a new event for all players; did you mean new_conveyor?")));
}

TEST(ContentCheck, NotesMonthsWithoutAnEventOfAKind) {
    const LoadedConfig config = LoadGameConfig();
    const auto plan = ReadPlan(config);
    const auto& server = dynamic_cast<const ServerGameConfig&>(*config.server);
    const EpochTime now = ToTime({2026, 10, 5});
    const auto beginOn = [&](const char* event, CalendarDateTime start) {
        Writable(*plan->events.Find(event)).schedule->start = start;
    };
    beginOn("giga_press", {2027, 1, 5}); // the other boss comes earlier
    EXPECT_THAT(FindOddDates(*plan, server, now), testing::IsEmpty());
    beginOn("iron_mole", {2027, 1, 12});
    beginOn("season_of_rust", {2027, 1, 1});
    EXPECT_THAT(FindOddDates(*plan, server, now),
                testing::ElementsAre(HasSubstr("season_of_rust: the next start is only in 2027-01, and until then"),
                                     HasSubstr("giga_press: the next start is only in 2027-01, and until then")));
}

TEST(ContentCheck, ReportsEnemiesThatDoNotFitIntoAFight) {
    WholeContent content;
    auto& [problems, configs, catalogue, data] = content;
    auto& fight = Writable(*data->Find<LevelStaticData>("Junkyard_1")).easyLevelData;
    const auto findFor = [&](std::initializer_list<const char*> enemies) {
        fight.waves[0].entities = Empty;
        for (const char* const enemy : enemies)
            fight.waves[0].entities.Add(
                {DataRef<EnemyStaticData>(Text(enemy), data->Find<EnemyStaticData>(enemy)), 1, {}});
        Mistakes mistakes(problems);
        FindMapMistakes(*configs.shared, *data, mistakes);
        return mistakes.all;
    };
    const auto staysAway = [](const std::string& enemy) { return HasSubstr(": " + enemy + " can't appear"); };
    EXPECT_THAT(findFor({"scrap_rat", "scrap_rat", "scrap_rat"}), testing::IsEmpty());
    EXPECT_THAT(findFor({"scrap_rat", "crane_arm"}), testing::IsEmpty());
    EXPECT_THAT(findFor({"crane_arm", "scrap_rat", "tin_soldier"}), testing::ElementsAre(staysAway("tin_soldier")));
    EXPECT_THAT(findFor({"steam_king", "scrap_rat"}), testing::ElementsAre(staysAway("scrap_rat")));
    Writable(*data->Find<EnemyStaticData>("steam_king")).id = "new_king";
    EXPECT_THAT(findFor({"steam_king"}), testing::Contains(staysAway("new_king")));
}

TEST(ContentCheck, ReportsStoriesThatAreNeverTold) {
    WholeContent content;
    const auto* const junkyard = content.data->Find<MapSectorNarrativesStaticData>("Junkyard");
    auto& levels = Writable(*junkyard).allDifficultiesNarratives[0].levelsNarratives;
    levels[1].levelIndex = levels[0].levelIndex;
    Mistakes mistakes(content.problems);
    FindMapMistakes(*content.configs.shared, *content.data, mistakes);
    EXPECT_THAT(mistakes.all, testing::ElementsAre(HasSubstr("level 1 never tells junkyard_3_before"),
                                                   HasSubstr("level 1 never tells junkyard_3_win")));
}

static RecurringCalendarSchedule& CalendarOf(const Poly<ScheduleBase>& schedule) {
    return Writable(*schedule.As<RecurringCalendarSchedule>());
}

// Puts a sale at the placement of the daily gifts, in front of them or behind.
TEST(ContentCheck, NotesOffersHiddenByAnotherGroup) {
    struct Case {
        const char* name;
        void (*change)(ActivableParams& gifts);
        bool isHiddenBehind, isHiddenInFront;
    };
    for (const Case& c :
         {Case{"anew each day", [](ActivableParams&) {}, true, false},
          Case{"at any time", [](ActivableParams& gifts) { gifts = {}; }, true, true},
          Case{"with a pause", [](ActivableParams& gifts) { gifts.cooldown = ModelDuration(std::chrono::days(2)); },
               false, false},
          Case{"later", [](ActivableParams& gifts) { CalendarOf(gifts.schedule).start.year = 2034; }, false, false},
          Case{"once", [](ActivableParams& gifts) { gifts.maxActivations = 1; }, false, false}})
        for (const bool isInFront : {false, true}) {
            SCOPED_TRACE(Format("{0}, {1}", c.name, isInFront ? "in front" : "behind"));
            ConfigValidationResult problems;
            const GameConfigs configs = BuildGameConfigs(SourceFetcherProvider(ConfigTablesFolder()), problems);
            OfferGroupList& groups = Writable(*configs.shared->OfferGroupsByPlacement().Find("shop_daily"));
            c.change(*Writable(*groups.First()).activableParams);
            const auto sale = configs.shared->FindOfferGroup("vettle");
            ActivableParams once;
            once.maxActivations = 1;
            Writable(*sale).activableParams = once;
            groups.Insert(isInFront ? 0 : groups.Size(), sale);
            Mistakes mistakes(problems);
            FindOddDates(*configs.shared, ToTime({2026, 12, 25}), mistakes);
            const auto hidden = testing::Contains(HasSubstr("vettle, Placement: players don't see this group"));
            if (isInFront ? c.isHiddenInFront : c.isHiddenBehind)
                EXPECT_THAT(mistakes.notes, hidden);
            else
                EXPECT_THAT(mistakes.notes, testing::Not(hidden));
        }
}

// Notes must not keep a change from being accepted.
TEST(ContentCheck, NotesValuesThatMayBeIntended) {
    WholeContent content;
    auto& [problems, configs, catalogue, data] = content;
    auto& fight = Writable(*data->Find<LevelStaticData>("Junkyard_1")).easyLevelData;
    fight.waves[0].entities[0].level = 80;
    for (const TrophyRoadLevelConfig& level : configs.shared->trophyRoadLevels)
        if (level.rewards.First().As<TournamentFeatureUnlockReward>())
            Writable(level).rewards = {PlayerExperienceReward(1)};
    Writable(*configs.server->tleChestsTemplates.begin()->content).keyId = "no_such_key";
    Writable(*configs.shared).globalOptions->tournamentPlayerHistoryLifetime = ModelDuration(std::chrono::days(30));
    const TournamentLeagueConfig& league = *configs.shared->tournamentLeagueConfigs.begin();
    Writable(*league.dailyStreakInfo).pointsToReward = 1000;
    Writable(*league.battleInfo).battlePrice->amount = 0;
    auto& places = Writable(*league.rewardsInfo).placementRewards;
    places.Last()->range->max = 19;
    places[0]->rewards = {CurrencyReward(CurrenciesType::Vuvo, 20)};
    const auto offer = [&](const char* id) -> ShopOfferInfo& { return Writable(*configs.shared->offers.Find(id)); };
    offer("daily_gift").maxPurchasesPerActivation = 10;
    offer("week_gift_3").maxPurchasesPerPlayer = 7;
    ShopOfferInfo& dailyOffer = offer("vettle_print_key");
    dailyOffer.metaResourcePrice->amount = 0;
    dailyOffer.maxPurchasesPerPlayer = std::exchange(dailyOffer.maxPurchasesPerActivation, std::nullopt);
    ShopOfferInfo& tickets = offer("giga_press_tickets_6");
    tickets.rewards.Add(BossFightTicketRewardContainer(BossFightTicketReward(2, "iron_mole")));
    tickets.assetKey->value = "Shop/Offers/Bundle";
    const DayByDayEventContent& week = *configs.server->dayByDayTemplates.begin()->content;
    Writable(*week.milestones.Last()).rewardAmountRequiredForClaim = 100'000;
    const Mistakes mistakes = FindConfigMistakes(*configs.shared, *configs.server, *data, problems);
    EXPECT_THAT(
        mistakes.notes,
        testing::IsSupersetOf(
            {HasSubstr("no free offer contains a no_such_key"),
             HasSubstr("players lose unclaimed rewards 30 days after"), HasSubstr("the daily reward needs 1000 points"),
             HasSubstr("players below place 19 get nothing"), HasSubstr("place 1 brings 20 Vuvo, but place 2 brings"),
             HasSubstr("each fight is free"), HasSubstr("players can take this gift 10 times at once"),
             HasSubstr("players can take this gift 7 times at once"),
             HasSubstr("vettle_print_key, MaxPurchasesPerPlayer: this limit holds for ever"),
             HasSubstr("the card doesn't fit into the pop-up"), HasSubstr("but all tasks together give"),
             HasSubstr("has the reward 1 Feature/Tournament"),
             HasSubstr("Junkyard_1/easyLevelData/power: players read")}));
    EXPECT_THAT(mistakes.all, testing::IsEmpty());
}

TEST(ContentCheck, NotesOffersAndLeaguesThatNeverStart) {
    ConfigValidationResult problems;
    const GameConfigs configs = BuildGameConfigs(SourceFetcherProvider(ConfigTablesFolder()), problems);
    const EpochTime now = ToTime({2026, 12, 25});
    Mistakes mistakes(problems);
    FindOddDates(*configs.shared, now, mistakes);
    EXPECT_THAT(mistakes.notes, testing::IsEmpty());
    CalendarOf(configs.shared->offerGroups.Find("daily_gift")->activableParams->schedule).recurrence.reset();
    CalendarOf(configs.shared->tournamentLeagueConfigs.begin()->schedule).start.year = 2034;
    FindOddDates(*configs.shared, now, mistakes);
    EXPECT_THAT(mistakes.notes,
                testing::ElementsAre(HasSubstr("daily_gift, ActivableParams.Schedule: the schedule has ended"),
                                     HasSubstr("the next start is only in 2034")));
}

TEST(ContentCheck, FindsValuesWithoutEffect) {
    struct Case {
        const char* file;
        const char* before;
        const char* after;
        const char* found; // null if the game reads the value
    };
    for (const Case& c : {
             Case{"Content/Data/MaterialsStaticData.json", "{", "{\n\"robotGlow\": { \"color\": \"bad\" },",
                  "Content/Data/MaterialsStaticData.json:2, robotGlow: "},
             Case{"Content/Data/RaritiesStaticData.json", "\"rarity\":", "\"titleSprite\": \"vuvo\", \"rarity\":",
                  "Content/Data/RaritiesStaticData.json:4, titleSprite: "},
             Case{"Content/Config/Abilities.csv", "SkillType", "DamageType",
                  "Content/Config/Abilities.csv:2, DamageType: "},
             Case{"Content/Config/PlayerExperiments.csv", "\n", "\nnew_shop",
                  "Content/Config/PlayerExperiments.csv:2, ExperimentId: "},
             Case{"Content/Config/RollingOffersTemplates.csv", "Offers[].OfferType", "Offers[].NotEnoughResource",
                  "Content/Config/RollingOffersTemplates.csv:2, Offers[].NotEnoughResource: "},
             Case{"Content/Data/ColorStaticData.json", "\"highlightColor\": \"brass\"", "\"highlightColor\": \"bad\"",
                  nullptr},
         }) {
        SCOPED_TRACE(c.after);
        const auto found = FindUnreadValues([&](const std::string& file) {
            std::string text = ReadGameFile(file);
            if (file == c.file) text.replace(text.find(c.before), std::string_view(c.before).size(), c.after);
            return text;
        });
        ASSERT_EQ(found.empty(), !c.found);
        if (c.found) EXPECT_THAT(found[0], testing::StartsWith(c.found));
    }
}

TEST(ContentCheck, RefusesWordsThatTheGameWouldIgnore) {
    Look look;
    const ContentWords words(look);
    EXPECT_THROW(words.CheckPicture("vettle good"), std::invalid_argument) << "a picture has its own color";
    EXPECT_THROW(words.Check("Pictures", {"new", "new", "vettle"}), std::invalid_argument) << "this is no icon";
    EXPECT_THROW(words.CheckMove("alpha", "1"), std::invalid_argument);
}

TEST(ContentCheck, NamesTheLineAndASimilarWord) {
    struct Case {
        const char* entry;
        const char* problem;
    };
    GameHost host;
    host.Run(std::chrono::seconds(1));
    const auto& kinds = NodeKind::All();
    const auto view = std::ranges::find(kinds, "WorkshopHUD", &NodeKind::name);
    ASSERT_NE(view, kinds.end());
    for (const Case& c : {
             Case{R"("setingsButton": {})", "WorkshopHUD has no setingsButton; did you mean settingsButton"},
             Case{R"("settingsButton": {"ankor": "top"})", "there is no property ankor; did you mean anchor"},
             Case{R"("menu": {"textSize": 30})", "this kind of part has no property textSize"},
             Case{R"("settingsButton": {"box": "quite"})", "the look has no quite; did you mean quiet"},
             Case{R"("settingsButton": {"active": "false"})", "expected a value without quotes, not 'false'"},
             Case{R"("glow": {"add": "Imago"})", "a layout cannot add Imago; did you mean Image"},
             Case{R"("currencyComponent/currencyContaines/1/type": {"size": [1, 1]})",
                  "UICurrencyContainer has no type"},
             Case{R"("currencyComponent/currencyContaines/1/buyButton": {"size": [1, 1]})", nullptr},
         }) {
        SCOPED_TRACE(c.entry);
        host.engine.stage.layouts.Set("WorkshopHUD", std::string("{\n\n") + c.entry + "}");
        const CapturedLog log;
        LayoutCheck::Check("WorkshopHUD", *view);
        EXPECT_EQ(log.entries.size(), c.problem ? 1 : 0);
        if (!c.problem || log.entries.empty()) continue;
        EXPECT_TRUE(log.entries[0].text.starts_with("Content/Layouts/WorkshopHUD.json:3, ")) << log.entries[0].text;
        EXPECT_TRUE(log.Has(c.problem)) << log.entries[0].text;
    }
}

// A layout can be valid and still hide a button.
TEST(ContentCheck, ReportsInvisibleButtons) {
    GameHost host;
    host.Run(std::chrono::seconds(1));
    const auto& kinds = NodeKind::All();
    const auto view = std::ranges::find(kinds, "WorkshopHUD", &NodeKind::name);
    ASSERT_NE(view, kinds.end());
    for (const auto& [entry, problem] :
         {std::pair(R"({"anchor": "top right", "at": [20, 20], "size": [90, 90]})", ""),
          std::pair(R"({"anchor": "top right", "at": [20, 20], "size": [90, -90]})", "the size is less than 0"),
          std::pair(R"({"anchor": "top right", "at": [20, 20], "size": [90, 0]})", "a side is 0"),
          std::pair(R"({"anchor": "top right", "at": [20, 20], "size": [90, 9]})", "too small for a finger"),
          std::pair(R"({"there": false})", "the view needs this part"),
          std::pair(R"({"anchor": "top right", "at": [-900, 20], "size": [90, 90]})", "outside the view")}) {
        SCOPED_TRACE(entry);
        host.engine.stage.layouts.Set("WorkshopHUD",
                                      std::string(R"({"": {"anchor": "fill"}, "settingsButton": )") + entry + "}");
        const CapturedLog log;
        LayoutCheck::CheckOnScreen("WorkshopHUD", *view);
        EXPECT_EQ(log.Has("settingsButton: "), *problem != 0);
        EXPECT_TRUE(!*problem || log.Has(problem));
    }
}

} // namespace
} // namespace vettle
