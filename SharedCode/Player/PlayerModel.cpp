#include "SharedCode/Player/PlayerModel.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Analytics/DeferredAnalyticsModel.h"
#include "SharedCode/Battles/BattleData.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/LiveOps/LiveOpsEventModelBase.h"
#include "SharedCode/Offers/ShopOfferGroupsModel.h"
#include "SharedCode/Player/PlayerAction.h"
#include "SharedCode/Player/PlayerProgress.h"
#include "SharedCode/Player/PlayerServerListener.h"
#include "SharedCode/Player/PlayerStatistics.h"
#include "SharedCode/Player/RiskyCurrencyAccrual.h"
#include "SharedCode/Player/SessionDeviceData.h"
#include "SharedCode/Tasks/TaskFact.h"

namespace vettle {

PlayerModel& AsPlayer(PlayerModelBase& player) { return static_cast<PlayerModel&>(player); }
const PlayerModel& AsPlayer(const PlayerModelBase& player) { return static_cast<const PlayerModel&>(player); }

PlayerModel::PlayerModel()
    : playerProgress(New), battleData(New), deferredAnalyticsModel(New), riskyCurrencyAccrualStats(New),
      sessionDeviceData(New) {}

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
PersistentRandom& PlayerModel::Random() { return *playerProgress->persistentRandom; }

const ProfileFramesData& PlayerModel::ProfileFrames() const { return *playerProgress->profileFramesData; }
const GameplayData& PlayerModel::Gameplay() const { return *playerProgress->gameplayData; }
const CurrenciesData& PlayerModel::Currencies() const { return *playerProgress->currenciesData; }
const InventoryData& PlayerModel::Inventory() const { return *playerProgress->inventoryData; }
const RobotsData& PlayerModel::Robots() const { return *playerProgress->robotsData; }
const MapData& PlayerModel::Map() const { return *playerProgress->mapData; }
const PlayerCommonData& PlayerModel::Common() const { return *playerProgress->playerCommonData; }
const TutorialData& PlayerModel::Tutorial() const { return *playerProgress->tutorialData; }
const TrophyRoadData& PlayerModel::TrophyRoad() const { return *playerProgress->trophyRoadData; }
const SquadData& PlayerModel::Squads() const { return *playerProgress->squadData; }
const LiveOpsEventsProgressionData& PlayerModel::LiveOpsProgress() const {
    return *playerProgress->liveOpsEventsProgressionData;
}
const NotificationsData& PlayerModel::Notifications() const { return *playerProgress->notificationsData; }
const GachaChestData& PlayerModel::GachaChests() const { return *playerProgress->gachaChestData; }
const BonusCurrenciesData& PlayerModel::BonusCurrencies() const { return *playerProgress->bonusCurrenciesData; }
const FirstIAPBonusData& PlayerModel::FirstIAPBonus() const { return *playerProgress->firstIAPBonusData; }
const TowerData& PlayerModel::Towers() const { return *playerProgress->towerData; }
const IdleIncomeData& PlayerModel::IdleIncome() const { return *playerProgress->idleIncomeData; }
const ProcessingPlantData& PlayerModel::ProcessingPlant() const { return *playerProgress->processingPlantData; }
const ArtifactsData& PlayerModel::Artifacts() const { return *playerProgress->artifactsData; }
const MonthlySubscriptionData& PlayerModel::MonthlySubscription() const {
    return *playerProgress->monthlySubscriptionData;
}
const SparePartBoxesData& PlayerModel::SparePartBoxes() const { return *playerProgress->sparePartBoxesData; }
const GrowthFundsData& PlayerModel::GrowthFunds() const { return *playerProgress->growthFundsData; }

PlayerStatistics& PlayerModel::Stats() { return stats ? *stats : stats.Renew(); }
ShopOfferGroupsModel& PlayerModel::OfferGroups() { return offerGroups ? *offerGroups : offerGroups.Renew(); }

TournamentDivisionClientState* PlayerModel::TournamentState() {
    auto* state = playerSubClientStates.Find(ClientSlot::TournamentLeague);
    return state ? state->As<TournamentDivisionClientState>() : nullptr;
}

const TournamentDivisionClientState* PlayerModel::TournamentState() const {
    const auto* state = playerSubClientStates.Find(ClientSlot::TournamentLeague);
    return state ? state->As<TournamentDivisionClientState>() : nullptr;
}

PlayerServerListener& PlayerModel::ServerListener() {
    static PlayerServerListener noListener;
    return _server.listener ? *_server.listener : noListener;
}

int PlayerModel::PlayerLevel() const { return playerProgress->trophyRoadData->playerLevel; }
PlayerStatisticsBase& PlayerModel::BaseStatistics() { return Stats(); }
OfferGroupsModelBase& PlayerModel::BaseOfferGroups() { return OfferGroups(); }

bool PlayerModel::IsNewPlayer() const {
    return playerProgress->tutorialData->mainTutorialPhase == MainTutorialPhase::None;
}

void PlayerModel::PublishTaskUpdateData(const TaskFact& fact) {
    const double elapsed = ModelLog::Measure([&] {
        for (auto& [id, event] : Events())
            if (auto* model = event.As<LiveOpsEventModelRoot>()) model->HandleTaskUpdateData(fact, *this);
    });
    Log().Debug("PublishTaskUpdateData total execution time is: {0}ms, for data type: {1}, Elapsed: {2}",
                static_cast<int>(elapsed), fact.kind, elapsed);
}

void PlayerModel::EnqueueDeferredAnalyticsEvent(Poly<PlayerEventBase> event) {
    deferredAnalyticsModel->EnqueueEvent(std::move(event), Log());
}

void PlayerModel::Describe(Record<PlayerModel>& record) {
    record.Base<PlayerModelBase>();
    record.Code(1);
    record.Member(12, "Stats", &PlayerModel::stats).Flags(NoChecksum).DeclaredBy("BackendPlayerModelBase`3");
    record.Member(42, "OfferGroups", &PlayerModel::offerGroups).DeclaredBy("BackendPlayerModelBase`3");
    record.Member(100, "PlayerId", &PlayerModel::playerId);
    record.Member(101, "PlayerName", &PlayerModel::playerName).Flags(NoChecksum);
    record.Member(103, "PlayerNameSource", &PlayerModel::playerNameSource).Flags(NoChecksum);
    record.Member(204, "PlayerProgress", &PlayerModel::playerProgress);
    record.Member(205, "BattleData", &PlayerModel::battleData);
    record.Member(206, "DeferredAnalyticsModel", &PlayerModel::deferredAnalyticsModel);
    record.Member(207, "RiskyCurrencyAccrualStats", &PlayerModel::riskyCurrencyAccrualStats).Flags(ServerOnly);
    record.Member(208, "SessionDeviceData", &PlayerModel::sessionDeviceData);
}

} // namespace vettle
