#include "SharedCode/Player/PlayerProgress.h"

#include "Platform/Records/Record.h"

namespace vettle {

void PlayerProgress::Describe(Record<PlayerProgress>& record) {
    record.Member(3, "profileFramesData", &PlayerProgress::profileFramesData);
    record.Member(4, "gameplayData", &PlayerProgress::gameplayData);
    record.Member(5, "currenciesData", &PlayerProgress::currenciesData);
    record.Member(6, "inventoryData", &PlayerProgress::inventoryData);
    record.Member(7, "robotsData", &PlayerProgress::robotsData);
    record.Member(8, "mapData", &PlayerProgress::mapData);
    record.Member(9, "playerCommonData", &PlayerProgress::playerCommonData);
    record.Member(12, "tutorialData", &PlayerProgress::tutorialData);
    record.Member(13, "trophyRoadData", &PlayerProgress::trophyRoadData);
    record.Member(14, "squadData", &PlayerProgress::squadData);
    record.Member(16, "liveOpsEventsProgressionData", &PlayerProgress::liveOpsEventsProgressionData);
    record.Member(17, "notificationsData", &PlayerProgress::notificationsData);
    record.Member(19, "gachaChestData", &PlayerProgress::gachaChestData);
    record.Member(20, "_bonusCurrenciesData", &PlayerProgress::bonusCurrenciesData);
    record.Member(21, "firstIAPBonusData", &PlayerProgress::firstIAPBonusData);
    record.Member(22, "towerData", &PlayerProgress::towerData);
    record.Member(23, "rechargeablesData", &PlayerProgress::rechargeablesData);
    record.Member(24, "idleIncomeData", &PlayerProgress::idleIncomeData);
    record.Member(25, "processingPlantData", &PlayerProgress::processingPlantData);
    record.Member(26, "artifactsData", &PlayerProgress::artifactsData);
    record.Member(27, "monthlySubscriptionData", &PlayerProgress::monthlySubscriptionData);
    record.Member(28, "sparePartBoxesData", &PlayerProgress::sparePartBoxesData);
    record.Member(29, "growthFundsData", &PlayerProgress::growthFundsData);
    record.Member(30, "persistentRandom", &PlayerProgress::persistentRandom);
}

} // namespace vettle
