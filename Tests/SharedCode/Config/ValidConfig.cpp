#include "Tests/SharedCode/Config/ValidConfig.h"

#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Abilities/PassiveAbilityConfigs.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactsConstants.h"
#include "SharedCode/Battles/AiConfig.h"
#include "SharedCode/Battles/BattleModeConfig.h"
#include "SharedCode/BossFight/BossFightConfigs.h"
#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/Config/BotSquadConfig.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/NumericRange.h"
#include "SharedCode/Currencies/EconomyConfigs.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Currencies/SoftCurrencyPrice.h"
#include "SharedCode/GrowthFunds/GrowthFundConfigs.h"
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
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/Robots/NPCCharacteristics.h"
#include "SharedCode/Shop/ShopSections.h"
#include "SharedCode/Towers/TowerConfigs.h"
#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"
#include "SharedCode/Tutorial/TutorialConfigs.h"
#include "Tests/SharedCode/ModuleRows.h"

namespace vettle {

using namespace std::chrono_literals;

MetaResourcePrice Price(CurrenciesType currency, int amount) {
    MetaResourcePrice price;
    price.resource = CurrencyMetaResource(currency);
    price.amount = amount;
    return price;
}

namespace {

const AssetKeyId kKey{"look"};
const List<Poly<PlayerReward>> kReward{CurrencyReward(CurrenciesType::Vettle, 5)};
constexpr Fix32 kOne{65536};

void AddRobotParts(SharedGameConfig& config) {
    using enum ModuleType;
    AddModules(config, {{.id = "frame", .type = Skeleton},
                        {.id = "torso", .type = Torso},
                        {.id = "head", .type = Head},
                        {.id = "legs", .type = Legs},
                        {.id = "left", .type = LeftHand},
                        {.id = "right", .type = RightHand}});
    for (int rank = 0; rank < 3; ++rank) config.ranksRarity.Add({{Rarity::Common, rank}, 10, {}});
    ModuleSharedData& frame = Edit(config.modulesConfig);
    using Module = ConfigRef<ModuleSharedData>;
    frame.defaultModules =
        SkeletonDefaultModules{Module("torso"), Module("head"), Module("legs"), Module("left"), Module("right")};
    frame.initialAbility = ConfigRef<AbilityConfig>("hit");

    AbilityConfig hit;
    hit.abilityId = "hit";
    hit.cooldown = 1;
    hit.skillType = SkillType::Attack;
    hit.effects = {ConfigRef<EffectConfig>("burn")};
    config.abilitiesConfig.Add(hit);
    AbilityLevelData level;
    level.effectRelativeValue = {kOne, {}};
    level.effectLevel = {1};
    config.abilityLevels.Add({"hit", {level}});
    EffectConfig burn;
    burn.effectId = "burn";
    burn.type = "Debuff";
    burn.levelValue = {kOne, kOne};
    config.effects.Add(burn);
}

void AddBattles(SharedGameConfig& config) {
    AiConfig ai;
    ai.configId = "ai";
    for (const SkillType skill : {SkillType::Attack, SkillType::Heal})
        ai.initialWeights.Add(AiInitialWeightsList{skill, std::vector(18, kOne)});
    for (int left = 1; left <= 3; ++left) ai.unitsInPartyLeftWeights.Add(UnitsInPartyLeftParam{left, kOne});
    for (const auto result : ValuesOf<ElementComparisonResult>())
        ai.elementComparisonWeights.Add(ElementComparisonParam{result, kOne});
    ai.targetHpLeftAttackMultiplier = ai.targetHpLeftHealMultiplier = ai.splashAttackMultiplier = kOne;
    ai.splashHealMultiplier = ai.splashAttackKillsMultiplier = kOne;
    ai.attackRelevanceMultiplier = ai.healRelevanceMultiplier = kOne;
    config.aiConfigs.Add(ai);
    for (const LevelModes mode : ValuesOf<LevelModes>())
        config.battleModesConfig.Add({.configId = mode,
                                      .enemyAiConfig = ConfigRef<AiConfig>("ai"),
                                      .playerAiConfig = ConfigRef<AiConfig>("ai")});
}

void AddTowers(SharedGameConfig& config) {
    for (const auto& [id, size] :
         {std::pair{"general", NpcUnitSize::General}, {"large", NpcUnitSize::Large}, {"boss", NpcUnitSize::Boss}}) {
        NPCCharacteristics npc;
        npc.templateId = id;
        npc.size = size;
        config.npcs.Add(npc);
    }
    for (int id = 1; id <= 3; ++id) {
        GeneralTowerRoomConfig room;
        room.roomId = {id};
        room.power = 100 * id;
        room.victoryRewards = kReward;
        config.generalTowerRooms.Add(room);
    }
    for (const char* id : {"General", "Second"}) {
        TowerConfig tower;
        tower.towerId = id;
        config.towerConfig.Add(tower);
    }
    Edit(config.towerConfig, 1).unlockByTower = TowerUnlockByTowerProgress{"General", 3};
}

void AddLeague(SharedGameConfig& config) {
    TournamentLeagueConfig league;
    league.configId = 7;
    league.ranksInfo = {TournamentLeagueRankInfo{NumericRange(0, 99), 10, 1},
                        TournamentLeagueRankInfo{NumericRange(100, 199), 12, 0}};
    league.matchmakingInfo = TournamentLeagueMatchmakingInfo{3, 5, 1, {}, SoftCurrencyPrice()};
    league.scoringInfo = TournamentLeagueScoringInfo{10, 5, 0, NumericRange(0, 50)};
    league.battleJournalInfo = TournamentLeagueBattleJournalInfo{20};
    league.battleInfo = TournamentLeagueBattleInfo{1, {}, SoftCurrencyPrice()};
    config.tournamentLeagueConfigs.Add(league);

    TournamentLeagueRewardsInfo rewards;
    rewards.rewardsId = "season";
    rewards.seasonRewards = kReward;
    rewards.placementRewards = {TournamentLeaguePlacementRewardsInfo{NumericRange(1, 3), kReward}};
    config.tournamentLeagueRewards.Add(rewards);

    BotRobotConfig robot;
    robot.name = "Bolt";
    for (const ModuleSharedData& module : config.modulesConfig)
        robot.modules.Add(PlayerFullSquadModuleData{module.templateId, 0, 0});
    const PlayerFullSquadArtifactSecondaryCharacteristicData dodge{"Dodge", 0};
    robot.artifacts = {PlayerFullSquadArtifactData{"rage", "Pump", Rarity::Common, ElementType::Fire, 3, {dodge}}};
    config.botSquadConfigs.Add({"bots", 50, {robot}});
}

void AddShop(SharedGameConfig& config) {
    ShopOfferInfo offer;
    offer.offerId = "pack";
    offer.assetKey = kKey;
    offer.metaResourcePrice = Price(CurrenciesType::Vuvo, 5);
    offer.promoInfo = New;
    offer.rewards = kReward;
    config.offers.Add(offer);
    config.inAppProducts.Add({"fund", InAppProductType::Consumable, true});

    ShopOfferGroupInfo group;
    group.groupId = "packs";
    group.placement = "hub";
    group.offers = {ConfigRef<OfferInfoBase>("pack")};
    config.offerGroups.Add(group);
    config.offerPlacement.Add({LocationId::Workshop, {"hub"}});
    config.shopSections.Add({"Offers", {ShopTab{"daily", kKey, {}}}, false, kKey});
}

void AddPaidFeatures(SharedGameConfig& config) {
    FirstIAPBonusConfig bonus;
    bonus.firstIAPBonusId = "bonus";
    bonus.isActive = true;
    bonus.steps = {FirstIAPBonusStep{kReward}};
    for (const ModuleSharedData& module : config.modulesConfig) bonus.robotVisual.Add(module.templateId);
    bonus.animation = "Dance";
    bonus.promoInfo = New;
    bonus.promoInfo->priorityPerSegment = {
        FirstIAPBonusPriorityPerSegment{ConfigRef<PlayerSegmentInfoBase>("payers"), 5},
        FirstIAPBonusPriorityPerSegment{{}, 1}};
    config.firstIAPBonusConfigs.Add(bonus);

    MonthlySubscriptionConfig month;
    month.monthlySubscriptionId = "month";
    month.durationDays = 30;
    month.rewardInterval = ModelDuration(24h);
    month.instantReward = month.dailyReward = kReward;
    month.tabletAssetKey = month.idleIncomeBadgeAssetKey = kKey;
    config.monthlySubscriptionConfigs.Add(month);

    const auto addFund = [&](const char* id, int requirement, ConfigRef<GrowthFundConfig> precursor) {
        config.growthFundMilestones.Add({id, {GrowthFundMilestone{requirement, kReward}}, kReward});
        config.inAppProducts.Add({id, InAppProductType::Consumable, true});
        config.growthFunds.Add({id, SagaGrowthFundModeLink(), 0, kKey, ConfigRef<GrowthFundMilestonesConfig>(id), id,
                                std::move(precursor)});
    };
    addFund("first", 30, {});
    addFund("second", 31, ConfigRef<GrowthFundConfig>("first"));
}

void AddEconomy(SharedGameConfig& config) {
    config.rechargeableConfigs.Add({CurrenciesType::Battergy, 10, 1, ModelDuration(5min)});
    config.resourceConversions.Add(
        {1, CurrencyMetaResource(CurrenciesType::Vettle), CurrencyMetaResource(CurrenciesType::Vuvo), 2});
    config.processingPlant.Add({Rarity::Common, 1, false});
    config.endlessChestConfigs.Add({"chest", 100, {EndlessChestRewardItem{kReward[0], 1}}});
    config.bossFightRewardsConfigs.Add(
        {"boss", {BossFightMilestoneData{10, kReward, Empty}, BossFightMilestoneData{20, Empty, kReward}}});

    IdleIncomeConfig& idle = *config.idleIncomeConfig;
    idle.limitDuration = ModelDuration(8h);
    idle.vettleDropPeriod = idle.xpDropPeriod = ModelDuration(10min);
    idle.randomDropPeriod = ModelDuration(8h);
    idle.limitNPurchasesPerDay = idle.limitNPurchasesPerDayFree = 1;
    idle.maxPassivePurchasePrice = Price(CurrenciesType::Vuvo, 5);
    for (int level = 1; level <= 3; ++level)
        config.idleIncomeLevelsConfig.Add({level, 10 * level, 1, 1, 1, {IdleIncomeReward{kReward[0], 1}}});
}

void AddProgress(SharedGameConfig& config) {
    config.trophyRoadLevels.Add({1, 0, kReward, {}});
    TowerFeatureUnlockReward tower;
    tower.towerId = "General";
    config.trophyRoadLevels.Add({2, 10, {tower}, kKey});
    config.trophyRoadLevels.Add({3, 20, kReward, {}});

    TutorialStepRewardConfig step;
    step.phase = MainTutorialPhase::Tutorial_Phase_1;
    step.currencies = {InitialCurrency{CurrenciesType::Battergy, 5}};
    step.modules = {TutorialStepModule{ConfigRef<ModuleSharedData>("frame"), 0},
                    TutorialStepModule{ConfigRef<ModuleSharedData>("head"), 0}};
    step.robotSkeleton = ConfigRef<ModuleSharedData>("frame");
    step.robotModules = {ConfigRef<ModuleSharedData>("head")};
    step.gachaDropNumber = 1;
    config.tutorialStepRewards.Add(step);

    GlobalOptions& options = *config.globalOptions;
    options.tournamentBattleMoveCount = 100;
    options.abstractPowerSkeleton = ConfigRef<ModuleSharedData>("frame");
    options.initialCurrencies = {InitialCurrency{CurrenciesType::Vettle, 500}};
    options.featureUnlockTutorialReward = InitialCurrency{CurrenciesType::Vuvo, 5};
    options.skipBattlePlayerPowerFactor = 1;
    options.sagaChallengePrice = Price(CurrenciesType::Battergy, 1);
    options.promoResumeMinBackgroundTime = ModelDuration(1min);
}

// Artifacts have the levels 0 to 4; 1 and 3 are milestones. The slots raise one characteristic each, in the same order.
// No slot raises "Dodge".
void AddArtifacts(SharedGameConfig& config) {
    PassiveAbilityConfig ability;
    ability.abilityId = "berserk";
    ability.definition = BerserkPassiveAbilityDefinition();
    ability.definition.As<BerserkPassiveAbilityDefinition>()->levels = {BerserkLevel()};
    ability.staticDataAddressableKey = kKey;
    config.passiveAbilitiesConfig.Add(ability);
    config.artifactSetsConfig.Add(
        {"rage", kKey, 1, ConfigRef<PassiveAbilityConfig>("berserk"), {SetBonusUnlockRequirement{2}}});

    config.characteristicsGrowthTables.Add({"growth", {1, 2, 3, 4, 5}, {1, 2}});
    const auto addCharacteristic = [&](SingleCharacteristicType type) {
        ArtifactCharacteristicConfig row{ToName(type), type, {}};
        for (const Rarity rarity : ValuesOf<Rarity>())
            row.rarityGrowthTables.Add(
                CharacteristicRarityGrowthTable{rarity, ConfigRef<CharacteristicsGrowthTableConfig>("growth")});
        config.artifactCharacteristicsConfig.Add(row);
    };
    for (const ArtifactSlotType slot : ValuesOf<ArtifactSlotType>()) {
        const auto characteristic = static_cast<SingleCharacteristicType>(slot);
        addCharacteristic(characteristic);
        config.artifactSlotsConfig.Add({ToName(slot), kKey, slot, 1, SlotUnlockRequirement{1, Rarity::Common},
                                        ConfigRef<ArtifactCharacteristicConfig>(ToName(characteristic))});
    }
    addCharacteristic(SingleCharacteristicType::Dodge);

    for (const Rarity rarity : ValuesOf<Rarity>()) config.artifactRaritiesConfig.Add({rarity, 4, 2, 1, 1, 5});
    for (int level = 0; level < 5; ++level) config.artifactLevelsConfig.Add({level, 10, 1});
    config.sparePartBoxesConfig.Add({"box", Rarity::Common, kKey, 12'000});
    config.artifactsConstants->secondaryCharacteristicMaxLevel = 1;
    config.artifactsConstants->milestoneLevelInterval = 2;
}

} // namespace

void FillValidConfig(SharedGameConfig& config) {
    AddRobotParts(config);
    AddBattles(config);
    AddTowers(config);
    AddArtifacts(config);
    AddLeague(config);
    AddShop(config);
    AddPaidFeatures(config);
    AddEconomy(config);
    AddProgress(config);
}

} // namespace vettle
