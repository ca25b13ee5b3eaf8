#include "SharedCode/Player/PlayerModel.h"

#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerAction.h"
#include "SharedCode/Player/PlayerProgress.h"

namespace vettle {

PlayerModel& AsPlayer(PlayerModelBase& player) { return static_cast<PlayerModel&>(player); }

const SharedGameConfig& PlayerModel::Config() const {
    if (!ActiveConfig()) throw std::logic_error("the player has no configuration");
    return static_cast<const SharedGameConfig&>(*ActiveConfig());
}

ProfileFramesData& PlayerModel::ProfileFrames() { return *playerProgress->profileFramesData; }
GameplayData& PlayerModel::Gameplay() { return *playerProgress->gameplayData; }
CurrenciesData& PlayerModel::Currencies() { return *playerProgress->currenciesData; }
InventoryData& PlayerModel::Inventory() { return *playerProgress->inventoryData; }
RobotsData& PlayerModel::Robots() { return *playerProgress->robotsData; }
MapData& PlayerModel::Map() { return *playerProgress->mapData; }
PlayerCommonData& PlayerModel::Common() { return *playerProgress->playerCommonData; }
TutorialData& PlayerModel::Tutorial() { return *playerProgress->tutorialData; }
TrophyRoadData& PlayerModel::TrophyRoad() { return *playerProgress->trophyRoadData; }
SquadData& PlayerModel::Squads() { return *playerProgress->squadData; }
LiveOpsEventsProgressionData& PlayerModel::LiveOpsProgress() { return *playerProgress->liveOpsEventsProgressionData; }
NotificationsData& PlayerModel::Notifications() { return *playerProgress->notificationsData; }
GachaChestData& PlayerModel::GachaChests() { return *playerProgress->gachaChestData; }
BonusCurrenciesData& PlayerModel::BonusCurrencies() { return *playerProgress->bonusCurrenciesData; }
FirstIAPBonusData& PlayerModel::FirstIAPBonus() { return *playerProgress->firstIAPBonusData; }
TowerData& PlayerModel::Towers() { return *playerProgress->towerData; }
RechargeablesData& PlayerModel::Rechargeables() { return *playerProgress->rechargeablesData; }
IdleIncomeData& PlayerModel::IdleIncome() { return *playerProgress->idleIncomeData; }
ProcessingPlantData& PlayerModel::ProcessingPlant() { return *playerProgress->processingPlantData; }
ArtifactsData& PlayerModel::Artifacts() { return *playerProgress->artifactsData; }
MonthlySubscriptionData& PlayerModel::MonthlySubscription() { return *playerProgress->monthlySubscriptionData; }
SparePartBoxesData& PlayerModel::SparePartBoxes() { return *playerProgress->sparePartBoxesData; }
GrowthFundsData& PlayerModel::GrowthFunds() { return *playerProgress->growthFundsData; }

int PlayerModel::PlayerLevel() const { return playerProgress->trophyRoadData->playerLevel; }

} // namespace vettle
