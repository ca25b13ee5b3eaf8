// All rules of the game that designers can change: tables of rows, and single objects with named values.
#pragma once

#include "Platform/Model/Ids.h"
#include "Platform/Model/OfferInfo.h"
#include "Platform/Model/PlayerProperties.h"
#include "Platform/Model/SharedConfigBase.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Abilities/PassiveAbilityConfigs.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactsConstants.h"
#include "SharedCode/Battles/AiConfig.h"
#include "SharedCode/Battles/BattleModeConfig.h"
#include "SharedCode/Battles/LevelModes.h"
#include "SharedCode/Battles/NPCCharacteristics.h"
#include "SharedCode/BossFight/BossFightConfigs.h"
#include "SharedCode/Chests/GachaChestsConfig.h"
#include "SharedCode/Config/BotSquadConfig.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Currencies/EconomyConfigs.h"
#include "SharedCode/GrowthFunds/GrowthFundConfigs.h"
#include "SharedCode/IdleIncome/IdleIncomeConfigs.h"
#include "SharedCode/League/LeagueConfigs.h"
#include "SharedCode/LiveOps/EndlessChestConfig.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/RankRarityId.h"
#include "SharedCode/Offers/LocationId.h"
#include "SharedCode/Offers/PromoSettings.h"
#include "SharedCode/Offers/ShopOffers.h"
#include "SharedCode/PaidFeatures/FirstIAPBonusConfig.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionConfig.h"
#include "SharedCode/Power/PowerConstants.h"
#include "SharedCode/Shop/ShopSections.h"
#include "SharedCode/Towers/TowerConfigs.h"
#include "SharedCode/Towers/TowerEnums.h"
#include "SharedCode/Towers/TowerRoomIds.h"
#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"
#include "SharedCode/Tutorial/MainTutorialPhase.h"
#include "SharedCode/Tutorial/TutorialConfigs.h"

namespace vettle {

class SharedGameConfig : public SharedConfigBase {
public:
    SharedGameConfig(); // constructor and destructor are not inline, because they take seconds to compile
    ~SharedGameConfig() override;

    GlobalOptions globalOptions;
    ConfigLibrary<PlayerSegmentId, DefaultPlayerSegmentInfo> playerSegments;
    ConfigLibrary<LanguageId, LanguageInfo> languages;
    ConfigLibrary<int, ResourceConversionConfig> resourceConversions;
    ConfigLibrary<Rarity, ProcessingPlantConfig> processingPlant;
    ConfigLibrary<int, TrophyRoadLevelConfig> trophyRoadLevels;
    ConfigLibrary<CurrenciesType, RechargeableConfig> rechargeableConfigs;
    IdleIncomeConfig idleIncomeConfig;
    ConfigLibrary<int, IdleIncomeLevelsConfig> idleIncomeLevelsConfig;
    ConfigLibrary<MainTutorialPhase, TutorialStepRewardConfig> tutorialStepRewards;
    ConfigLibrary<StoreProductId, InAppProductInfo> inAppProducts;
    ConfigLibrary<OfferId, ShopOfferInfo> offers;
    ConfigLibrary<OfferGroupId, ShopOfferGroupInfo> offerGroups;
    ConfigLibrary<LocationId, OfferPlacement> offerPlacement;
    ConfigLibrary<SectionId, ShopSectionData> shopSections;
    GachaChestsConfig gachaChestsConfig;
    ConfigLibrary<FirstIAPBonusId, FirstIAPBonusConfig> firstIAPBonusConfigs;
    ConfigLibrary<MonthlySubscriptionId, MonthlySubscriptionConfig> monthlySubscriptionConfigs;
    ConfigLibrary<GrowthFundId, GrowthFundConfig> growthFunds;
    ConfigLibrary<GrowthFundMilestonesId, GrowthFundMilestonesConfig> growthFundMilestones;
    ConfigLibrary<FatigueGroupId, FatigueGroupInfo> fatigueGroups;
    ConfigLibrary<GeneralRoomId, GeneralTowerRoomConfig> generalTowerRooms;
    ConfigLibrary<RockRoomId, RockTowerRoomConfig> rockTowerRooms;
    ConfigLibrary<PaperRoomId, PaperTowerRoomConfig> paperTowerRooms;
    ConfigLibrary<ScissorRoomId, ScissorTowerRoomConfig> scissorTowerRooms;
    ConfigLibrary<TowerId, TowerConfig> towerConfig;
    ConfigLibrary<NPCTemplateId, NPCCharacteristics> npcs;
    ConfigLibrary<AiConfigId, AiConfig> aiConfigs;
    ConfigLibrary<LevelModes, BattleModeConfig> battleModesConfig;
    PowerConstants powerConstants;
    ConfigLibrary<PassiveAbilityId, PassiveAbilityConfig> passiveAbilitiesConfig;
    ConfigLibrary<ModuleTemplateId, ModuleCharacteristicsConfig> moduleCharacteristics;
    ConfigLibrary<ModuleTemplateId, ModuleMilestonesConfig> moduleMilestones;
    ConfigLibrary<ModuleTemplateId, ModulePriceConfig> modulePrices;
    ConfigLibrary<ModuleTemplateId, ModuleSharedData> modulesConfig;
    ConfigLibrary<AbilityId, AbilityConfig> abilitiesConfig;
    ConfigLibrary<AbilityId, AbilityLevelsConfig> abilityLevels;
    ConfigLibrary<EffectId, EffectConfig> effects;
    ConfigLibrary<ModuleTemplateId, ModuleRankConfig> moduleRanks;
    ConfigLibrary<RankRarityId, RankRarityConfig> ranksRarity;
    ConfigLibrary<int, TournamentLeagueConfig> tournamentLeagueConfigs;
    ConfigLibrary<TournamentLeagueRewardsId, TournamentLeagueRewardsInfo> tournamentLeagueRewards;
    ConfigLibrary<BossFightEnvironmentConfigId, BossFightEnvironmentConfig> bossFightEnvironments;
    ConfigLibrary<BossFightRewardsConfigId, BossFightRewardsConfig> bossFightRewardsConfigs;
    ConfigLibrary<BotSquadId, BotSquadConfig> botSquadConfigs;
    ConfigLibrary<EndlessChestConfigId, EndlessChestConfig> endlessChestConfigs;
    ArtifactsConstants artifactsConstants;
    ConfigLibrary<ArtifactSlotId, ArtifactSlotConfig> artifactSlotsConfig;
    ConfigLibrary<ArtifactSetId, ArtifactSetConfig> artifactSetsConfig;
    ConfigLibrary<Rarity, ArtifactRarityConfig> artifactRaritiesConfig;
    ConfigLibrary<ArtifactCharacteristicId, ArtifactCharacteristicConfig> artifactCharacteristicsConfig;
    ConfigLibrary<CharacteristicsGrowthTableId, CharacteristicsGrowthTableConfig> characteristicsGrowthTables;
    ConfigLibrary<SparePartBoxId, SparePartBoxConfig> sparePartBoxesConfig;
    ConfigLibrary<int, ArtifactLevelConfig> artifactLevelsConfig;

    // The source names the table that has the tower's rooms. None or null for an unknown source.
    std::optional<int> TryGetTowerRoomsCount(TowerRoomsSourceType source) const;
    const ITowerRoomConfig* TryGetTowerRoom(TowerRoomsSourceType source, int roomId) const;

    // Replaces a deleted growth fund, so that players who have it can still log in.
    const void* FindRow(std::type_index row, const ConfigKey& key) const override;

    std::shared_ptr<SharedConfigBase> Copy() const override;
    // First checks the rules that the game's logic relies on, and stops at the first broken one. Then reports all other
    // problems.
    void BuildTimeValidate(ConfigValidationResult& problems) const override;

    std::span<const ConfigEntry> Entries() const override { return AllEntries(); }
    static std::span<const ConfigEntry> AllEntries();
};

} // namespace vettle
