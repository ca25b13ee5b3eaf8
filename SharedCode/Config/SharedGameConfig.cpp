#include "SharedCode/Config/SharedGameConfig.h"

#include "Platform/Model/ConfigBuild/PlayerSegmentSource.h"
#include "Platform/Records/Record.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactsConstants.h"
#include "SharedCode/Battles/AiConfig.h"
#include "SharedCode/Battles/BattleModeConfig.h"
#include "SharedCode/BossFight/BossFightConfigs.h"
#include "SharedCode/Chests/GachaChestsConfig.h"
#include "SharedCode/Config/BotSquadConfig.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/Parsing/PassiveAbilityCells.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Currencies/EconomyConfigs.h"
#include "SharedCode/GrowthFunds/GrowthFundConfigs.h"
#include "SharedCode/IdleIncome/IdleIncomeConfigs.h"
#include "SharedCode/IdleIncome/IdleIncomeLevelsConfig.h"
#include "SharedCode/League/LeagueConfigs.h"
#include "SharedCode/LiveOps/EndlessChestConfig.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Offers/PromoSettings.h"
#include "SharedCode/Offers/ShopOffers.h"
#include "SharedCode/PaidFeatures/FirstIAPBonusConfig.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionConfig.h"
#include "SharedCode/Robots/NPCCharacteristics.h"
#include "SharedCode/Shop/ShopSections.h"
#include "SharedCode/Towers/TowerConfigs.h"
#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"
#include "SharedCode/Tutorial/TutorialConfigs.h"

namespace vettle {

static constexpr ConfigEntry kEntries[]{
    Entry<&SharedGameConfig::globalOptions>("GlobalOptions", "DefaultSource"),
    Entry<&SharedGameConfig::playerSegments, PlayerSegmentSourceRow>("PlayerSegments", "DefaultSource"),
    Entry<&SharedGameConfig::languages>("Languages", "DefaultSource"),
    Entry<&SharedGameConfig::resourceConversions>("ResourceConversions", "DefaultSource"),
    Entry<&SharedGameConfig::processingPlant>("ProcessingPlant", "DefaultSource"),
    Entry<&SharedGameConfig::trophyRoadLevels>("TrophyRoadLevels", "DefaultSource"),
    Entry<&SharedGameConfig::rechargeableConfigs>("RechargeableConfigs", "DefaultSource"),
    Entry<&SharedGameConfig::idleIncomeConfig>("IdleIncome", "DefaultSource"),
    Entry<&SharedGameConfig::idleIncomeLevelsConfig>("IdleIncomeLevels", "DefaultSource"),
    Entry<&SharedGameConfig::tutorialStepRewards>("TutorialStepRewards", "DefaultSource"),
    Entry<&SharedGameConfig::inAppProducts>("InAppProducts", "OffersSource"),
    Entry<&SharedGameConfig::offers>("Offers", "OffersSource"),
    Entry<&SharedGameConfig::offerGroups>("OfferGroups", "OffersSource"),
    Entry<&SharedGameConfig::offerPlacement, OfferPlacementSourceRow>("OfferPlacement", "OffersSource"),
    Entry<&SharedGameConfig::shopSections>("ShopSections", "OffersSource"),
    Entry<&SharedGameConfig::gachaChestsConfig>("GachaChests", "OffersSource"),
    Entry<&SharedGameConfig::firstIAPBonusConfigs>("FirstIAPBonus", "OffersSource"),
    Entry<&SharedGameConfig::monthlySubscriptionConfigs>("MonthlySubscription", "OffersSource"),
    Entry<&SharedGameConfig::growthFunds>("GrowthFunds", "OffersSource"),
    Entry<&SharedGameConfig::growthFundMilestones>("GrowthFundMilestones", "OffersSource"),
    Entry<&SharedGameConfig::fatigueGroups>("FatigueGroups", "OffersSource"),
    Entry<&SharedGameConfig::generalTowerRooms>("GeneralTowerRooms", "TowersSource"),
    Entry<&SharedGameConfig::rockTowerRooms>("RockTowerRooms", "TowersSource"),
    Entry<&SharedGameConfig::paperTowerRooms>("PaperTowerRooms", "TowersSource"),
    Entry<&SharedGameConfig::scissorTowerRooms>("ScissorTowerRooms", "TowersSource"),
    Entry<&SharedGameConfig::towerConfig>("TowerConfig", "TowersSource"),
    Entry<&SharedGameConfig::npcs>("NPCs", "BattleSource"),
    Entry<&SharedGameConfig::aiConfigs>("AiConfig", "BattleSource"),
    Entry<&SharedGameConfig::battleModesConfig>("BattleModesConfig", "BattleSource"),
    Entry<&SharedGameConfig::powerConstants>("PowerConstantsConfig", "BattleSource"),
    Entry<&SharedGameConfig::passiveAbilitiesConfig, PassiveAbilitySourceRow>("PassiveAbilitiesConfig", "BattleSource"),
    Entry<&SharedGameConfig::moduleCharacteristics>("ModuleCharacteristics", "ModulesSource"),
    Entry<&SharedGameConfig::moduleMilestones>("ModuleMilestones", "ModulesSource"),
    Entry<&SharedGameConfig::modulePrices>("ModulePrices", "ModulesSource"),
    Entry<&SharedGameConfig::modulesConfig>("ModulesConfig", "ModulesSource"),
    Entry<&SharedGameConfig::abilitiesConfig>("Abilities", "ModulesSource"),
    Entry<&SharedGameConfig::abilityLevels>("AbilitiesLevels", "ModulesSource"),
    Entry<&SharedGameConfig::effects>("Effects", "ModulesSource"),
    Entry<&SharedGameConfig::moduleRanks>("ModuleRanks", "ModulesSource"),
    Entry<&SharedGameConfig::ranksRarity>("RanksRarity", "ModulesSource"),
    Entry<&SharedGameConfig::tournamentLeagueConfigs>("TournamentLeagueConfigs", "EventsSource"),
    Entry<&SharedGameConfig::tournamentLeagueRewards>("TournamentLeagueRewards", "EventsSource"),
    Entry<&SharedGameConfig::bossFightEnvironments>("BossFightEnvironments", "EventsSource"),
    Entry<&SharedGameConfig::bossFightRewardsConfigs>("BossFightRewardsConfigs", "EventsSource"),
    Entry<&SharedGameConfig::botSquadConfigs>("BotRobotSquads", "EventsSource"),
    Entry<&SharedGameConfig::endlessChestConfigs>("EndlessChests", "EventsSource"),
    Entry<&SharedGameConfig::artifactsConstants>("ArtifactsConstants", "ArtifactsSource"),
    Entry<&SharedGameConfig::artifactSlotsConfig>("ArtifactSlotsConfig", "ArtifactsSource"),
    Entry<&SharedGameConfig::artifactSetsConfig>("ArtifactSetsConfig", "ArtifactsSource"),
    Entry<&SharedGameConfig::artifactRaritiesConfig>("ArtifactRaritiesConfig", "ArtifactsSource"),
    Entry<&SharedGameConfig::artifactCharacteristicsConfig>("ArtifactCharacteristicsConfig", "ArtifactsSource"),
    Entry<&SharedGameConfig::characteristicsGrowthTables>("CharacteristicsGrowthTables", "ArtifactsSource"),
    Entry<&SharedGameConfig::sparePartBoxesConfig>("SparePartBoxesConfig", "ArtifactsSource"),
    Entry<&SharedGameConfig::artifactLevelsConfig>("ArtifactLevelsConfig", "ArtifactsSource"),
};

SharedGameConfig::SharedGameConfig()
    : globalOptions(New), idleIncomeConfig(New), gachaChestsConfig(New), powerConstants(New), artifactsConstants(New) {}
SharedGameConfig::~SharedGameConfig() = default;

std::shared_ptr<SharedConfigBase> SharedGameConfig::Copy() const { return std::make_shared<SharedGameConfig>(*this); }

std::span<const ConfigEntry> SharedGameConfig::AllEntries() { return kEntries; }

const void* SharedGameConfig::FindRow(std::type_index row, const ConfigKey& key) const {
    const void* found = SharedConfigBase::FindRow(row, key);
    return found ? found : FindDeletedGrowthFundRow(row);
}

std::optional<int> SharedGameConfig::TryGetTowerRoomsCount(TowerRoomsSourceType source) const {
    switch (source) {
    case TowerRoomsSourceType::General: return generalTowerRooms.Count();
    case TowerRoomsSourceType::Rock: return rockTowerRooms.Count();
    case TowerRoomsSourceType::Paper: return paperTowerRooms.Count();
    case TowerRoomsSourceType::Scissor: return scissorTowerRooms.Count();
    }
    return std::nullopt;
}

const ITowerRoomConfig* SharedGameConfig::TryGetTowerRoom(TowerRoomsSourceType source, int roomId) const {
    switch (source) {
    case TowerRoomsSourceType::General: return generalTowerRooms.Find({roomId});
    case TowerRoomsSourceType::Rock: return rockTowerRooms.Find({roomId});
    case TowerRoomsSourceType::Paper: return paperTowerRooms.Find({roomId});
    case TowerRoomsSourceType::Scissor: return scissorTowerRooms.Find({roomId});
    }
    return nullptr;
}

} // namespace vettle
