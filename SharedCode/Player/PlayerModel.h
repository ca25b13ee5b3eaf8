// The whole state of one player. Client and server have equal copies, which only actions and ticks change.
#pragma once

#include "Platform/Model/PlayerModelBase.h"
#include "SharedCode/Player/PlayerNameSource.h"

namespace vettle {

struct ArtifactsData;
struct BonusCurrenciesData;
struct CurrenciesData;
struct FirstIAPBonusData;
struct GachaChestData;
struct GameplayData;
struct GrowthFundsData;
struct IdleIncomeData;
struct InventoryData;
struct LiveOpsEventsProgressionData;
struct MapData;
struct MonthlySubscriptionData;
struct NotificationsData;
struct PersistentRandom;
struct PlayerCommonData;
struct ProcessingPlantData;
struct ProfileFramesData;
struct RechargeablesData;
struct RobotsData;
struct SparePartBoxesData;
struct SquadData;
struct TaskFact;
struct TowerData;
struct TrophyRoadData;
struct TutorialData;

struct BattleData;
struct DeferredAnalyticsModel;
struct PlayerProgress;
struct PlayerServerListener;
struct PlayerStatistics;
struct RiskyCurrencyAccrualStats;
struct SessionDeviceData;
struct ShopOfferGroupsModel;
struct TournamentDivisionClientState;
class SharedGameConfig;

struct PlayerModel : PlayerModelBase {
    PlayerModel();

    EntityId playerId;
    Text playerName;
    PlayerNameSource playerNameSource{};
    Owned<PlayerStatistics> stats; // this and `offerGroups` are created when they are first used
    Owned<ShopOfferGroupsModel> offerGroups;
    Owned<PlayerProgress> playerProgress;
    Owned<BattleData> battleData;
    Owned<DeferredAnalyticsModel> deferredAnalyticsModel;
    Owned<RiskyCurrencyAccrualStats> riskyCurrencyAccrualStats;
    Owned<SessionDeviceData> sessionDeviceData;

    const SharedGameConfig& Config() const; // throws if none is active

    // The parts of the player's progress.
    ProfileFramesData& ProfileFrames();
    GameplayData& Gameplay();
    CurrenciesData& Currencies();
    InventoryData& Inventory();
    RobotsData& Robots();
    MapData& Map();
    PlayerCommonData& Common();
    TutorialData& Tutorial();
    TrophyRoadData& TrophyRoad();
    SquadData& Squads();
    LiveOpsEventsProgressionData& LiveOpsProgress();
    NotificationsData& Notifications();
    GachaChestData& GachaChests();
    BonusCurrenciesData& BonusCurrencies();
    FirstIAPBonusData& FirstIAPBonus();
    TowerData& Towers();
    RechargeablesData& Rechargeables();
    IdleIncomeData& IdleIncome();
    ProcessingPlantData& ProcessingPlant();
    ArtifactsData& Artifacts();
    MonthlySubscriptionData& MonthlySubscription();
    SparePartBoxesData& SparePartBoxes();
    GrowthFundsData& GrowthFunds();
    PersistentRandom& Random(); // for rewards
    // For code that only reads them.
    const ProfileFramesData& ProfileFrames() const;
    const GameplayData& Gameplay() const;
    const CurrenciesData& Currencies() const;
    const InventoryData& Inventory() const;
    const RobotsData& Robots() const;
    const MapData& Map() const;
    const PlayerCommonData& Common() const;
    const TutorialData& Tutorial() const;
    const TrophyRoadData& TrophyRoad() const;
    const SquadData& Squads() const;
    const LiveOpsEventsProgressionData& LiveOpsProgress() const;
    const NotificationsData& Notifications() const;
    const GachaChestData& GachaChests() const;
    const BonusCurrenciesData& BonusCurrencies() const;
    const FirstIAPBonusData& FirstIAPBonus() const;
    const TowerData& Towers() const;
    const IdleIncomeData& IdleIncome() const;
    const ProcessingPlantData& ProcessingPlant() const;
    const ArtifactsData& Artifacts() const;
    const MonthlySubscriptionData& MonthlySubscription() const;
    const SparePartBoxesData& SparePartBoxes() const;
    const GrowthFundsData& GrowthFunds() const;

    PlayerStatistics& Stats();
    ShopOfferGroupsModel& OfferGroups();
    const ShopOfferGroupsModel& OfferGroups() const { return const_cast<PlayerModel&>(*this).OfferGroups(); }
    TournamentDivisionClientState* TournamentState(); // null until the league is unlocked
    const TournamentDivisionClientState* TournamentState() const;
    PlayerServerListener& ServerListener(); // receives events that only the server handles
    void SetServerListener(PlayerServerListener* listener) { _server.listener = listener; }

    bool IsNewPlayer() const; // true until a phase of the main tutorial is completed
    // Reports a fact to the tasks of all live events.
    void PublishTaskUpdateData(const TaskFact& fact);
    void EnqueueDeferredAnalyticsEvent(Poly<PlayerEventBase> event);

    EntityId PlayerId() const override { return playerId; }
    void SetPlayerId(EntityId id) override { playerId = id; }
    const Text& PlayerName() const override { return playerName; }
    void SetPlayerName(Text name) override { playerName = std::move(name); }
    int PlayerLevel() const override;
    PlayerStatisticsBase& BaseStatistics() override;
    OfferGroupsModelBase& BaseOfferGroups() override;

    SchemaVersions SupportedSchemaVersions() const override { return {.oldest = 4, .current = 8}; }
    void MigrateToNextVersion(int storedVersion) override;
    void GameInitializeNewPlayerModel(EpochTime now, EntityId id, Text name) override;
    void GameOnRestoredFromPersistedState(ModelDuration away) override;
    void GameOnInitialLogin() override;
    void GameOnSessionStarted() override;
    void GameOnDeviceLogin(const Text& deviceId, bool isFirstLogin) override;
    void GameOnClaimedInAppProduct() override;
    void GameTick() override;
    void GameGrantPurchase(const List<Poly<PlayerRewardRoot>>& rewards, const Text& transactionId) override;
    void GameImportAfterReset(const PlayerModelBase& source) override;
    OfferGroupList GetOfferGroupsToActivate() const override;
    void TryActivateOfferGroups(const OfferGroupsRefreshInfo* requested) override;

    static void Describe(Record<PlayerModel>& record);

private:
    void SeedRandoms(EpochTime now);
    void AddInitialCurrencies();
    void ResetProgress(); // replaces all progress by that of a new player

    struct ServerConnection {
        PlayerServerListener* listener = nullptr;
    };
    NotCopied<ServerConnection> _server;
};

} // namespace vettle
