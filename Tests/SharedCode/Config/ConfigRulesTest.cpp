// Tests the rules that the game's logic relies on. The first broken rule ends the check.
#include "Platform/Model/ConfigValidationResult.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Battles/AiConfig.h"
#include "SharedCode/Battles/BattleModeConfig.h"
#include "SharedCode/BossFight/BossFightConfigs.h"
#include "SharedCode/BossFight/BossFightRewards.h"
#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/Config/BotSquadConfig.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/NumericRange.h"
#include "SharedCode/Currencies/EconomyConfigs.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Currencies/SoftCurrencyPrice.h"
#include "SharedCode/IdleIncome/IdleIncomeConfigs.h"
#include "SharedCode/IdleIncome/IdleIncomeLevelsConfig.h"
#include "SharedCode/League/FullSquadData.h"
#include "SharedCode/League/LeagueConfigs.h"
#include "SharedCode/LiveOps/EndlessChestConfig.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Offers/ShopOffers.h"
#include "SharedCode/PaidFeatures/FirstIAPBonusConfig.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionConfig.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RandomRewards.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/Shop/ShopSections.h"
#include "SharedCode/Towers/TowerConfigs.h"
#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"
#include "SharedCode/Tutorial/TutorialConfigs.h"
#include "Tests/SharedCode/Config/ValidConfig.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;
using Config = SharedGameConfig;

struct Change {
    void (*change)(Config& config);
    const char* problem; // "" if the configuration stays valid
};

void ExpectProblems(std::initializer_list<Change> changes) {
    for (const Change& c : changes) {
        SCOPED_TRACE(c.problem);
        Config config;
        FillValidConfig(config);
        c.change(config);
        ConfigValidationResult links, problems;
        config.Link(links);
        config.BuildTimeValidate(problems);
        std::string found;
        for (const ValidationMessage& m : problems.messages)
            found += m.sheetName + " " + m.configKey + ": " + m.message;
        EXPECT_EQ(found, c.problem);
    }
}

TournamentLeagueConfig& League(Config& c) { return Edit(c.tournamentLeagueConfigs); }
void SetSecondPowerRange(Config& c, int min, int max) { League(c).ranksInfo[1]->powerRange = NumericRange(min, max); }
void SetDivision(Config& c, int size, int enemies, int excluded) {
    for (auto& rank : League(c).ranksInfo) rank->divisionSize = size;
    League(c).matchmakingInfo->enemiesAmount = enemies;
    League(c).matchmakingInfo->excludeHistoryAmount = excluded;
}
PlayerFullSquadModuleData& BotModule(Config& c) { return *Edit(c.botSquadConfigs).robots[0]->modules[2]; }

TEST(ConfigRules, CheckLeagues) {
    ExpectProblems({
        {[](Config&) {}, ""},
        {[](Config& c) { League(c).ranksInfo.Clear(); },
         "TournamentLeagueConfigs 7: TournamentLeague config: 7 must have at least 1 rank setup"},
        {[](Config& c) { SetSecondPowerRange(c, 101, 199); },
         "TournamentLeagueConfigs 7: TournamentLeague config: 7 has gap between power range: 0..99 at index: 0 and "
         "power range: 101..199 at index: 1, there shouldn't be gaps between ranges"},
        {[](Config& c) { SetSecondPowerRange(c, 99, 199); },
         "TournamentLeagueConfigs 7: TournamentLeague config: 7 has intersects between power range: 0..99 at index: 0 "
         "and power range: 99..199 at index: 1; power ranges shouldn't intersect"},
        {[](Config& c) { League(c).battleJournalInfo->journalLimits = 201; },
         "TournamentLeagueConfigs 7: TournamentLeague config: 7 JournalLimits should be maximum: 200, if you need more "
         "- "
         "contact DEVS; value is: 201"},
        // There is room for ten participants; the enemies are checked later.
        {[](Config& c) { SetDivision(c, 12, 0, 10); },
         "TournamentLeagueConfigs 7: TournamentLeague config: 7 EnemiesAmount: 0 is invalid, expected value more then "
         "0"},
        {[](Config& c) { SetDivision(c, 13, 1, 9); }, ""},
        {[](Config& c) { SetDivision(c, 10, 3, 6); },
         "TournamentLeagueConfigs 7: TournamentLeague config: 7 ExcludeHistoryAmount(6) must be less or equal to "
         "Maximum suggested value(5) for correct matchmaking workflow; suggested value calculate required space: 5 as "
         "EnemiesAmount + 20% from division size"},
        {[](Config& c) { League(c).ranksInfo[0]->placeholderParticipants = 2; },
         "TournamentLeagueConfigs 7: TournamentLeague config: 7, power range: 0..99 have not enough bot squads to "
         "valid "
         "workflow, required placeholder participants: 2, while there are only: 1 bot squads for given power range, "
         "add "
         "more bot squads or reduce placeholder participants"},
        {[](Config& c) { League(c).scoringInfo->botsStartingScore = nullptr; },
         "TournamentLeagueConfigs 7: TournamentLeague config: 7 BotsStartingScore has invalid range or Min value less "
         "then 0"},
        {[](Config& c) { League(c).battleInfo->battlePrice = nullptr; },
         "TournamentLeagueConfigs 7: TournamentLeague config: 7 battle price is not set, but expected"},
        {[](Config& c) { Edit(c.tournamentLeagueRewards).placementRewards[0]->rewards.Add(nullptr); },
         "TournamentLeagueRewards season: TournamentLeagueRewards set season placement 1..3 rewards not valid"},
        {[](Config& c) { Edit(c.botSquadConfigs).robots[0]->modules.RemoveAt(5); },
         "BotRobotSquads bots: Bot config setup: bots has invalid modules amount: 5 while expected: 6"},
        {[](Config& c) { BotModule(c).rank = -1; },
         "BotRobotSquads bots: Bot config setup: bots has invalid level: 0 or rank: -1 for module: head while expected "
         "values more or equal 0"},
        {[](Config& c) { BotModule(c).templateId = "wing"; },
         "BotRobotSquads bots: Bot config setup: bots has invalid module id: wing, it not found in ModulesConfig"},
    });
}

void Unlock(TrophyRoadLevelConfig& level, const char* tower) {
    TowerFeatureUnlockReward unlock;
    unlock.towerId = tower;
    level.rewards = {unlock};
    level.assetKey = AssetKeyId{"look"};
}

TEST(ConfigRules, CheckTheTrophyRoadAndTheTutorial) {
    ExpectProblems({
        {[](Config& c) { c.trophyRoadLevels = {}; }, "TrophyRoadLevels : TrophyRoadLevelConfig: no levels defined"},
        {[](Config& c) { Edit(c.trophyRoadLevels).level = 0; },
         "TrophyRoadLevels 0: TrophyRoadLevelConfig: level 0 should start from 1"},
        {[](Config& c) { Edit(c.trophyRoadLevels, 2).experience = 10; },
         "TrophyRoadLevels 3: TrophyRoadLevelConfig: level 3 experience (10) must be greater than level 2 experience "
         "(10)"},
        {[](Config& c) { Edit(c.trophyRoadLevels).experience = 1; },
         "TrophyRoadLevels 1: TrophyRoadLevelConfig: first level experience must be 0"},
        {[](Config& c) { Edit(c.trophyRoadLevels, 1).rewards.Add(CurrencyReward(CurrenciesType::Vuvo, 1)); },
         "TrophyRoadLevels 2: TrophyRoadLevelConfig: level 2 with Premium reward type should have ONLY 1 reward setup "
         "(currently has 2)"},
        {[](Config& c) { Edit(c.trophyRoadLevels, 1).assetKey = nullptr; },
         "TrophyRoadLevels 2: TrophyRoadLevelConfig: all the Premium rewards must have AssetKey defined"},
        {[](Config& c) { Edit(c.trophyRoadLevels).rewards.Add(BlueprintReward("head", 0)); },
         "TrophyRoadLevels 1: TrophyRoadLevelConfig: level 1 BlueprintReward amount (0) must be > 0"},
        {[](Config& c) { Unlock(Edit(c.trophyRoadLevels, 2), "General"); },
         "TrophyRoadLevels 3: TrophyRoadLevelConfig: tower 'General' has duplicate TowerFeatureUnlockReward on levels "
         "2 "
         "and 3"},
        {[](Config& c) { Edit(c.tutorialStepRewards).currencies[0]->currency = CurrenciesType::XP; },
         "TutorialStepRewards Tutorial_Phase_1: TutorialStepRewards Tutorial_Phase_1: XP must be set in "
         "PlayerExperience, not in Currencies"},
        {[](Config& c) {
             Edit(c.tutorialStepRewards).modules.Add(TutorialStepModule{ConfigRef<ModuleSharedData>("head")});
         },
         "TutorialStepRewards Tutorial_Phase_1: TutorialStepRewards Tutorial_Phase_1: module head is listed twice"},
        {[](Config& c) { Edit(c.tutorialStepRewards).robotSkeleton = ConfigRef<ModuleSharedData>("head"); },
         "TutorialStepRewards Tutorial_Phase_1: TutorialStepRewards Tutorial_Phase_1: RobotSkeleton head must be a "
         "skeleton listed in Modules"},
        {[](Config& c) { Edit(c.tutorialStepRewards).robotModules.Add(ConfigRef<ModuleSharedData>("legs")); },
         "TutorialStepRewards Tutorial_Phase_1: TutorialStepRewards Tutorial_Phase_1: robot module legs must be a "
         "non-skeleton module listed in Modules"},
    });
}

void SellForMoney(ShopOfferInfo& offer) { offer.storeProduct = ConfigRef<InAppProductInfo>("fund"); }

TEST(ConfigRules, CheckTheShop) {
    ExpectProblems({
        {[](Config& c) { Edit(c.offers).assetKey = nullptr; },
         "Offers pack: Offers config: pack has null value for AssetKey"},
        {[](Config& c) { Edit(c.offers).metaResourcePrice = nullptr; },
         "Offers pack: Offers config: pack has not been configured with a price value"},
        {[](Config& c) {
             Edit(c.offers).metaResourcePrice = nullptr;
             SellForMoney(Edit(c.offers));
         },
         ""},
        {[](Config& c) { SellForMoney(Edit(c.offers)); },
         "Offers pack: Offers config: pack has two prices - for InAppProduct and for Price. Please, specify only one "
         "price per offer"},
        {[](Config& c) { Edit(c.offers).metaResourcePrice = Price(CurrenciesType::Vuvo, 0); },
         "Offers pack: The price amount for offer pack is set to 0, if it suppose to be a free offer, please set the "
         "resource to Currency/Free"},
        {[](Config& c) { Edit(c.offers).metaResourcePrice = Price(CurrenciesType::Free, 0); }, ""},
        {[](Config& c) { Edit(c.offers).metaResourcePrice = Price(CurrenciesType::Free, 5); },
         "Offers pack: The amount of price for Free Offer pack should be 0"},
        {[](Config& c) { Edit(c.offers).rewards.Add(OneTimeReward("once", CurrencyReward(CurrenciesType::Vuvo, 1))); },
         "Offers pack: One time reward has different type of currency Vettle vs Vuvo for offer pack"},
        {[](Config& c) { Edit(c.offers).promoInfo = nullptr; },
         "OfferPlacement Workshop: Offer: pack must have Promo priority, because it used in placement: hub, which part "
         "of OfferPlacement and used for Promo"},
        {[](Config& c) { Edit(c.offerPlacement).placementIds.Add("tower"); },
         "OfferPlacement Workshop: There is no offer group for the placement tower"},
        {[](Config& c) { Edit(c.shopSections).tabs = nullptr; },
         "ShopSections Offers: Tabs is null for section Offers"},
        {[](Config& c) { Edit(c.shopSections).tabs[0]->tabAssetKey = nullptr; },
         "ShopSections Offers: TabAssetKey is null for tab daily"},
    });
}

TEST(ConfigRules, CheckGlobalOptions) {
    ExpectProblems({
        {[](Config& c) { c.globalOptions->abstractPowerSkeleton = nullptr; },
         "GlobalOptions : GlobalOptions AbstractPowerSkeleton must have valid value"},
        {[](Config& c) { c.globalOptions->abstractPowerSkeleton = ConfigRef<ModuleSharedData>("head"); },
         "GlobalOptions : GlobalOptions AbstractPowerSkeleton must be set to module with Skeleton type"},
        {[](Config& c) { c.globalOptions->initialCurrencies.Add(InitialCurrency{CurrenciesType::Vettle, 1}); },
         "GlobalOptions : InitialCurrencies have several currencies: Vettle, merge to 1 setup or remove it"},
        {[](Config& c) { c.globalOptions->skipBattlePlayerPowerFactor = 0; },
         "GlobalOptions : GlobalOptions.SkipBattlePlayerPowerFactor value less or equal 0, change to positive"},
        {[](Config& c) { c.globalOptions->sagaChallengePrice = Price(CurrenciesType::Vuvo, 1); },
         "GlobalOptions : GlobalOptions.SagaChallengePrice must be priced in Battergy, for example '10 "
         "Currency/Battergy'"},
    });
}

void Preview(Config& c, std::initializer_list<int> indexes) { // in class 2
    int row = 0;
    for (const int index : indexes) {
        ModuleSharedData& module = Edit(c.modulesConfig, row++);
        module.chestsClassNumber = 2;
        module.classPreviewItemIndex = index;
    }
}
AbilityLevelData& HitLevel(Config& c) { return *Edit(c.abilityLevels).abilityLevelData[0]; }

TEST(ConfigRules, CheckModulesAndAbilities) {
    ExpectProblems({
        {[](Config& c) { Preview(c, {1, 2, 3, 4, 5, 0}); }, ""},
        {[](Config& c) { Preview(c, {1, 2, 3, 4}); },
         "ModulesConfig : Class 2 must have exactly 5 ClassPreviewItemIndex values set, but has 4"},
        {[](Config& c) { Preview(c, {1, 3, 3, 1, 5}); },
         "ModulesConfig : Class 2 has duplicate ClassPreviewItemIndex values: 1, 3"},
        {[](Config& c) { Edit(c.modulesConfig).defaultModules->head = ConfigRef<ModuleSharedData>("legs"); },
         "ModulesConfig frame: ModuleConfig: frame has invalid DefaultModules setup for ModuleType: Head, there is "
         "different type of module: Legs, fix setup"},
        {[](Config& c) { Edit(c.modulesConfig, 1).defaultModules = New; },
         "ModulesConfig torso: ModuleConfig: torso has DefaultModules but it's not skeleton, only skeletons must have "
         "default modules, remove default modules setup"},
        {[](Config& c) { Edit(c.abilitiesConfig).cooldown = 2; },
         "ModulesConfig frame: ModuleConfig: frame has Ability setup: hit, with cooldown more than 1, skeletons must "
         "have ability with cooldown 1"},
        {[](Config& c) { c.abilityLevels = {}; }, "Abilities hit: Ability hit has no abilityLevels defined"},
        {[](Config& c) { HitLevel(c).effectLevel = {2}; },
         "Abilities hit: AbilityLevel: hit has invalid effect level index: 2, maximum available index for effect: burn "
         "is: 1"},
        {[](Config& c) { // the check ignores its effects
             HitLevel(c).effectLevel = {2};
             HitLevel(c).effectRelativeValue = {Fix32(), Fix32()};
             HitLevel(c).typeValueMax = Fix32::FromInt(1);
         },
         ""},
        {[](Config& c) {
             HitLevel(c).effectRelativeValue = {Fix32(), Fix32()};
             Edit(c.abilitiesConfig).target = TargetType::AOE;
         },
         "Abilities hit: Ability hit level 0 has SplashValueMax <= 0"},
        {[](Config& c) { Edit(c.effects).type = "BUFF"; },
         "Abilities hit: Ability hit has SkillType == Attack but includes effect burn with invalid Type = BUFF"},
        {[](Config& c) { Edit(c.effects).levelValue = {Fix32(), Fix32(), Fix32(), Fix32()}; },
         "Effects burn: Effect burn has level amount: 4, while limit is: 3, client has specific visual per level"},
        {[](Config& c) { Edit(c.moduleRanks).rankData.Add(RankData()); },
         "ModuleRanks frame: Module frame has more ranks in ModuleRanks table than maximum for Common rarity"},
        {[](Config& c) { Edit(c.moduleRanks).rankData.RemoveAt(0); },
         "ModuleRanks frame: Module frame has not enough ranks for Common rarity in ModuleRanks table"},
        {[](Config& c) { Edit(c.moduleRanks).rankData[0] = nullptr; },
         "ModuleRanks frame: Module frame has no energy at rank 0, write 0 if it needs none"},
    });
}

TEST(ConfigRules, CheckTheBattleAi) {
    ExpectProblems({
        {[](Config& c) { Edit(c.aiConfigs).initialWeights.Add(AiInitialWeightsList()); },
         "AiConfig ai: Not enough weights defined in InitialWeights. Defined 3, Required 2"},
        {[](Config& c) { Edit(c.aiConfigs).initialWeights[1]->weights[17] = Fix32::FromRaw(-32768); },
         "AiConfig ai: Ai weight Heal value -0.5 is not valid. Must be greater than zero"},
        {[](Config& c) { Edit(c.aiConfigs).elementComparisonWeights[1]->multiplier = {}; },
         "AiConfig ai: Ai weight Comparison result TargetIsWeaker value 0 is not valid. Must be greater than zero"},
        {[](Config& c) { Edit(c.battleModesConfig, 4).playerAiConfig = nullptr; },
         "BattleModesConfig : Ai config BossFight PlayerAiConfig reference not valid"},
    });
}

// Sets the units of the second wave in the second room; "" is an empty slot.
void SetWave(Config& c, std::initializer_list<const char*> npcs) {
    TowerWave wave;
    for (const char* npc : npcs) {
        Owned<TowerEnemy>& enemy = wave.enemies.AddNew();
        if (*npc) enemy = TowerEnemy{ConfigRef<NPCCharacteristics>(npc), 1, ElementType::Fire};
    }
    Edit(c.generalTowerRooms, 1).waves = {TowerWave(), wave};
}
#define ROOM "GeneralTowerRooms 2: Tower room 2 in GeneralTowerRooms: "

TEST(ConfigRules, CheckTowers) {
    ExpectProblems({
        {[](Config& c) { SetWave(c, {"general", "large"}); }, ""},
        {[](Config& c) { SetWave(c, {"", "", "large"}); }, ""},
        {[](Config& c) { SetWave(c, {"general", "general", "general"}); }, ""},
        {[](Config& c) { SetWave(c, {"large", "general"}); },
         ROOM "Wave 2 has invalid order for General(1)+Large(2). Allowed order is General(1) first, then Large(2), at "
              "Waves[1].Enemies."},
        {[](Config& c) { SetWave(c, {"general", "", "general"}); },
         ROOM "Wave 2 has empty slot between units at Waves[1].Enemies."},
        {[](Config& c) { SetWave(c, {"boss", "general"}); },
         ROOM "Wave 2 contains Boss(3) plus other units at Waves[1].Enemies."},
        {[](Config& c) { SetWave(c, {"large", "large"}); },
         ROOM "Wave 2 contains multiple Large(2) units at Waves[1].Enemies."},
        {[](Config& c) { SetWave(c, {"", "ghost"}); },
         ROOM "Wave 2 has unknown NPC template 'ghost' at Waves[1].Enemies[1]."},
        {[](Config& c) { Edit(c.generalTowerRooms, 2).roomId = {4}; },
         "GeneralTowerRooms 4: Tower room ids in GeneralTowerRooms must be sequential starting at 1. Expected RoomId "
         "3, "
         "got 4"},
        {[](Config& c) { Edit(c.generalTowerRooms, 1).defeatRewards = {RandomBlueprintReward()}; },
         ROOM "DefeatRewards[0] contains RandomBlueprintReward. Blueprint rewards are not allowed for Tower."},
        {[](Config& c) {
             const CurrencyReward ticket(CurrenciesType::TournamentTicket, 1);
             Edit(c.generalTowerRooms, 1).victoryRewards = {OneTimeReward("once", ticket)};
         },
         ROOM "VictoryRewards[0].Reward contains Currency/TournamentTicket. TournamentCup rewards are not allowed for "
              "Tower."},
        {[](Config& c) { Edit(c.towerConfig).roomsSource = TowerRoomsSourceType::Rock; },
         "TowerConfig General: TowerConfig: 'General' references 'Rock', but related room library is missing or "
         "empty."},
        {[](Config& c) { Edit(c.towerConfig, 1).unlockByTower->towerId = "Second"; },
         "TowerConfig Second: TowerConfig: 'Second' UnlockByTower cannot reference itself."},
    });
}

void Reward(Config& c, List<Poly<PlayerReward>> rewards) { Edit(c.firstIAPBonusConfigs).steps[0]->rewards = rewards; }
const Poly<PlayerReward> kCoin = CurrencyReward(CurrenciesType::Vettle, 1);

TEST(ConfigRules, CheckPaidFeatures) {
    ExpectProblems({
        {[](Config& c) { Reward(c, {kCoin, kCoin, kCoin}); }, ""},
        {[](Config& c) { Reward(c, {kCoin, kCoin, kCoin, kCoin}); },
         "FirstIAPBonus bonus: First IAP bonus config: bonus have invalid rewards amount, should be > 0 and <= 3"},
        {[](Config& c) { Edit(c.firstIAPBonusConfigs).robotVisual[5] = "left"; },
         "FirstIAPBonus bonus: First IAP bonus config: bonus has invalid RobotVisual: setup don't have all required "
         "modules - it must have 6 modules: skeleton + all other modules"},
        {[](Config& c) { Edit(c.firstIAPBonusConfigs).promoInfo->priorityPerSegment[0]->segment = nullptr; },
         "FirstIAPBonus bonus: First IAP bonus config: bonus PriorityPerSegment have more then 1 (amount: 2) empty "
         "segments, segment naming wrong and not found or several empty segments was added - expected only one empty "
         "segment with default priority"},
        {[](Config& c) { Edit(c.monthlySubscriptionConfigs).rewardInterval = ModelDuration(25h); },
         "MonthlySubscription month: Monthly Subscription config: month has invalid RewardInterval (1.01:00:00.000), "
         "must "
         "be between 1 second and 24 hours"},
        {[](Config& c) { Edit(c.monthlySubscriptionConfigs).idleIncomeBadgeAssetKey = AssetKeyId(); },
         "MonthlySubscription month: Monthly Subscription config: month has invalid IdleIncomeBadgeAssetKey, should "
         "not "
         "be null or empty"},
    });
}

IdleIncomeLevelsConfig& IdleLevel(Config& c) { return Edit(c.idleIncomeLevelsConfig, 1); }
void SetItems(Config& c, int count, Poly<PlayerReward> reward = kCoin) {
    IdleLevel(c).randomItemsRewards =
        std::vector<Owned<IdleIncomeReward>>(static_cast<std::size_t>(count), IdleIncomeReward{std::move(reward), 1});
}

TEST(ConfigRules, CheckIdleIncome) {
    ExpectProblems({
        {[](Config& c) { IdleLevel(c).unlockCostByStars = 10; },
         "IdleIncomeLevels 2: IdleIncome level 2 is invalid. UnlockCostByStars must be greater than the previous "
         "level."},
        {[](Config& c) { SetItems(c, 75); }, ""},
        {[](Config& c) { SetItems(c, 76); },
         "IdleIncomeLevels 2: IdleIncomeParameters: RandomItemsRewards can't be higher than 75 items"},
        {[](Config& c) { SetItems(c, 1, BossFightPremiumReward()); },
         "IdleIncomeLevels 2: IdleIncomeParameters: level 2 has reward BossFightPremiumReward which is not in White "
         "list "
         "for"},
        {[](Config& c) { c.idleIncomeConfig->limitDuration = ModelDuration(48h); }, ""},
        {[](Config& c) { c.idleIncomeConfig->limitDuration = ModelDuration(48h + 1min); },
         "IdleIncome : IdleIncome LimitDuration must be more than 48 hours in minutes."},
        {[](Config& c) { c.idleIncomeConfig->xpDropPeriod = ModelDuration(90s); },
         "IdleIncome : IdleIncome XpDropPeriod must be specified in whole minutes."},
        {[](Config& c) { c.idleIncomeConfig->xpDropPeriod = ModelDuration(); },
         "IdleIncome : XpDropPeriod must be greater than 0 minutes."},
        {[](Config& c) { c.idleIncomeConfig->limitDuration = ModelDuration(8h - 1min); },
         "IdleIncome : IdleIncome : LimitDuration must be greater than RandomDropPeriod in minutes"},
    });
}

TEST(ConfigRules, CheckTheEconomy) {
    ExpectProblems({
        {[](Config& c) { Edit(c.rechargeableConfigs).duration = ModelDuration(999ms); },
         "RechargeableConfigs Battergy: Rechargeable Battergy have negative or too small Duration"},
        {[](Config& c) { Edit(c.resourceConversions).spent = BossFightTicketMetaResource("boss"); },
         "ResourceConversions 1: ResourceConversions '1': Spent resource 'BossFightTicketMetaResource' is not "
         "spendable "
         "and cannot be used as a conversion cost."},
        {[](Config& c) { Edit(c.resourceConversions).spent = CurrencyMetaResource(CurrenciesType::Vettle); },
         "ResourceConversions 1: ResourceConversions '1': Received and Spent must differ (both "
         "'CurrencyMetaResource')."},
        {[](Config& c) { Edit(c.processingPlant).scrapDustPerBlueprint = 0; },
         "ProcessingPlant Common: ProcessingPlant 'Common': ScrapDustPerBlueprint must be greater than 0."},
        {[](Config& c) { Edit(c.endlessChestConfigs) = {"chest", 0, {EndlessChestRewardItem{kCoin, 256}}}; },
         "EndlessChests chest: EndlessChest 'chest' has ProgressPerChest 0, it must be greater than 0.\nEndlessChest "
         "'chest' item 0 has Items[].Weight 256, it can't be higher than 255."},
        {[](Config& c) { Edit(c.bossFightRewardsConfigs).milestones[1]->damageThreshold = 10; },
         "BossFightRewardsConfigs boss: BossFightRewardsConfig: boss milestone 1 DamageThreshold must be greater than "
         "previous milestone"},
        {[](Config& c) { Edit(c.bossFightRewardsConfigs).milestones[1]->premiumRewards = {BossFightPremiumReward()}; },
         "BossFightRewardsConfigs boss: BossFightRewardsConfig: boss milestone 1 PremiumRewards[0] contains BossFight "
         "premium unlock reward. BossFight premium unlock rewards are not allowed inside BossFight milestone rewards."},
    });
}

} // namespace
} // namespace vettle
