#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/Artifacts/SparePartBoxesData.h"
#include "SharedCode/Chests/GachaChestData.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/RechargeablesData.h"
#include "SharedCode/GrowthFunds/GrowthFundsData.h"
#include "SharedCode/IdleIncome/IdleIncomeData.h"
#include "SharedCode/LiveOps/LiveOpsEventsProgressionData.h"
#include "SharedCode/Map/MapData.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/PaidFeatures/FirstIAPBonusData.h"
#include "SharedCode/PaidFeatures/MonthlySubscriptionData.h"
#include "SharedCode/Player/NotificationsData.h"
#include "SharedCode/Player/PersistentRandom.h"
#include "SharedCode/Player/PlayerSettings.h"
#include "SharedCode/ProcessingPlant/ProcessingPlantData.h"
#include "SharedCode/Robots/RobotsData.h"
#include "SharedCode/Robots/SquadData.h"
#include "SharedCode/Towers/TowerData.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"
#include "SharedCode/Tutorial/TutorialData.h"

namespace vettle {

struct PlayerProgress {
    Owned<ProfileFramesData> profileFramesData = New;
    Owned<GameplayData> gameplayData = New;
    Owned<CurrenciesData> currenciesData = New;
    Owned<InventoryData> inventoryData = New;
    Owned<RobotsData> robotsData = New;
    Owned<MapData> mapData = New;
    Owned<PlayerCommonData> playerCommonData = New;
    Owned<TutorialData> tutorialData = New;
    Owned<TrophyRoadData> trophyRoadData = New;
    Owned<SquadData> squadData = New;
    Owned<LiveOpsEventsProgressionData> liveOpsEventsProgressionData = New;
    Owned<NotificationsData> notificationsData = New;
    Owned<GachaChestData> gachaChestData = New;
    Owned<BonusCurrenciesData> bonusCurrenciesData = New;
    Owned<FirstIAPBonusData> firstIAPBonusData = New;
    Owned<TowerData> towerData = New;
    Owned<RechargeablesData> rechargeablesData = New;
    Owned<IdleIncomeData> idleIncomeData = New;
    Owned<ProcessingPlantData> processingPlantData = New;
    Owned<ArtifactsData> artifactsData = New;
    Owned<MonthlySubscriptionData> monthlySubscriptionData = New;
    Owned<SparePartBoxesData> sparePartBoxesData = New;
    Owned<GrowthFundsData> growthFundsData = New;
    Owned<PersistentRandom> persistentRandom = New;

    static void Describe(Record<PlayerProgress>& record);
};

} // namespace vettle
