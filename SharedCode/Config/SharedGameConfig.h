// All rules of the game that designers can change: tables of rows, and single objects with named values.
#pragma once

#include "Platform/Model/SharedConfigBase.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Battles/LevelModes.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Modules/RankRarityId.h"
#include "SharedCode/Offers/LocationId.h"
#include "SharedCode/Towers/TowerEnums.h"
#include "SharedCode/Towers/TowerRoomIds.h"
#include "SharedCode/Tutorial/MainTutorialPhase.h"

namespace vettle {

struct ITowerRoomConfig;

// The types of the rows and of the single objects are only named here, with `struct`. A file that uses one of them also
// includes its header, so that a new column compiles only these files. The single objects are never null.
class SharedGameConfig : public SharedConfigBase {
public:
    SharedGameConfig(); // constructor and destructor are not inline, because they take seconds to compile
    ~SharedGameConfig() override;

    Owned<struct GlobalOptions> globalOptions;
    ConfigLibrary<PlayerSegmentId, struct DefaultPlayerSegmentInfo> playerSegments;
    ConfigLibrary<LanguageId, struct LanguageInfo> languages;
    ConfigLibrary<int, struct ResourceConversionConfig> resourceConversions;
    ConfigLibrary<Rarity, struct ProcessingPlantConfig> processingPlant;
    ConfigLibrary<int, struct TrophyRoadLevelConfig> trophyRoadLevels;
    ConfigLibrary<CurrenciesType, struct RechargeableConfig> rechargeableConfigs;
    Owned<struct IdleIncomeConfig> idleIncomeConfig;
    ConfigLibrary<int, struct IdleIncomeLevelsConfig> idleIncomeLevelsConfig;
    ConfigLibrary<MainTutorialPhase, struct TutorialStepRewardConfig> tutorialStepRewards;
    ConfigLibrary<StoreProductId, struct InAppProductInfo> inAppProducts;
    ConfigLibrary<OfferId, struct ShopOfferInfo> offers;
    ConfigLibrary<OfferGroupId, struct ShopOfferGroupInfo> offerGroups;
    ConfigLibrary<LocationId, struct OfferPlacement> offerPlacement;
    ConfigLibrary<SectionId, struct ShopSectionData> shopSections;
    Owned<struct GachaChestsConfig> gachaChestsConfig;
    ConfigLibrary<FirstIAPBonusId, struct FirstIAPBonusConfig> firstIAPBonusConfigs;
    ConfigLibrary<MonthlySubscriptionId, struct MonthlySubscriptionConfig> monthlySubscriptionConfigs;
    ConfigLibrary<GrowthFundId, struct GrowthFundConfig> growthFunds;
    ConfigLibrary<GrowthFundMilestonesId, struct GrowthFundMilestonesConfig> growthFundMilestones;
    ConfigLibrary<FatigueGroupId, struct FatigueGroupInfo> fatigueGroups;
    ConfigLibrary<GeneralRoomId, GeneralTowerRoomConfig> generalTowerRooms;
    ConfigLibrary<RockRoomId, RockTowerRoomConfig> rockTowerRooms;
    ConfigLibrary<PaperRoomId, PaperTowerRoomConfig> paperTowerRooms;
    ConfigLibrary<ScissorRoomId, ScissorTowerRoomConfig> scissorTowerRooms;
    ConfigLibrary<TowerId, struct TowerConfig> towerConfig;
    ConfigLibrary<NPCTemplateId, struct NPCCharacteristics> npcs;
    ConfigLibrary<AiConfigId, struct AiConfig> aiConfigs;
    ConfigLibrary<LevelModes, struct BattleModeConfig> battleModesConfig;
    Owned<struct PowerConstants> powerConstants;
    ConfigLibrary<PassiveAbilityId, struct PassiveAbilityConfig> passiveAbilitiesConfig;
    ConfigLibrary<ModuleTemplateId, struct ModuleCharacteristicsConfig> moduleCharacteristics;
    ConfigLibrary<ModuleTemplateId, struct ModuleMilestonesConfig> moduleMilestones;
    ConfigLibrary<ModuleTemplateId, struct ModulePriceConfig> modulePrices;
    ConfigLibrary<ModuleTemplateId, struct ModuleSharedData> modulesConfig;
    ConfigLibrary<AbilityId, struct AbilityConfig> abilitiesConfig;
    ConfigLibrary<AbilityId, struct AbilityLevelsConfig> abilityLevels;
    ConfigLibrary<EffectId, struct EffectConfig> effects;
    ConfigLibrary<ModuleTemplateId, struct ModuleRankConfig> moduleRanks;
    ConfigLibrary<RankRarityId, struct RankRarityConfig> ranksRarity;
    ConfigLibrary<int, struct TournamentLeagueConfig> tournamentLeagueConfigs;
    ConfigLibrary<TournamentLeagueRewardsId, struct TournamentLeagueRewardsInfo> tournamentLeagueRewards;
    ConfigLibrary<BossFightEnvironmentConfigId, struct BossFightEnvironmentConfig> bossFightEnvironments;
    ConfigLibrary<BossFightRewardsConfigId, struct BossFightRewardsConfig> bossFightRewardsConfigs;
    ConfigLibrary<BotSquadId, struct BotSquadConfig> botSquadConfigs;
    ConfigLibrary<EndlessChestConfigId, struct EndlessChestConfig> endlessChestConfigs;
    Owned<struct ArtifactsConstants> artifactsConstants;
    ConfigLibrary<ArtifactSlotId, struct ArtifactSlotConfig> artifactSlotsConfig;
    ConfigLibrary<ArtifactSetId, struct ArtifactSetConfig> artifactSetsConfig;
    ConfigLibrary<Rarity, struct ArtifactRarityConfig> artifactRaritiesConfig;
    ConfigLibrary<ArtifactCharacteristicId, struct ArtifactCharacteristicConfig> artifactCharacteristicsConfig;
    ConfigLibrary<CharacteristicsGrowthTableId, struct CharacteristicsGrowthTableConfig> characteristicsGrowthTables;
    ConfigLibrary<SparePartBoxId, struct SparePartBoxConfig> sparePartBoxesConfig;
    ConfigLibrary<int, struct ArtifactLevelConfig> artifactLevelsConfig;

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
