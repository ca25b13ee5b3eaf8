#pragma once

#include "Platform/Model/AnalyticsEvent.h"
#include "Platform/Model/BackendRecords.h"
#include "Platform/Model/Mail.h"
#include "Platform/Model/Messages.h"
#include "Platform/Model/ModelLog.h"
#include "Platform/Model/NotCopied.h"
#include "Platform/Model/OfferInfo.h"
#include "Platform/Model/PlayerLiveOpsEventModel.h"
#include "Platform/Model/SubClientState.h"
#include "Platform/Values/EntityId.h"
#include "Platform/Values/Fix64.h"
#include "Platform/Values/OrderedSet.h"

namespace vettle {

class SharedConfigBase;
struct OfferGroupsModelBase;
struct OfferGroupsRefreshInfo;
struct PlayerStatisticsBase;

// The platform's data about each player. It does not use types of the game: members with such types (statistics, offer
// groups) are declared in the game's model and accessed through the virtual functions below.
class PlayerModelBase : public Polymorphic {
public:
    static constexpr int TicksPerSecond = 3;

    EpochTime Now() const; // does not change during a tick or an action
    const std::shared_ptr<const SharedConfigBase>& ActiveConfig() const { return _activeConfig; } // may be null
    ModelLog& Log() { return _log; }
    const ModelLog& Log() const { return _log; }
    OrderedMap<ModelGuid, Poly<PlayerLiveOpsEventModel>>& Events();
    const OrderedMap<ModelGuid, Poly<PlayerLiveOpsEventModel>>& Events() const;
    // Null if there is none, or if it is of another class.
    template <class Model> Model* FindEvent(const ModelGuid& id) {
        Poly<PlayerLiveOpsEventModel>* event = Events().Find(id);
        return event ? event->As<Model>() : nullptr;
    }
    template <class Model> const Model* FindEvent(const ModelGuid& id) const {
        const Poly<PlayerLiveOpsEventModel>* event = Events().Find(id);
        return event ? event->As<Model>() : nullptr;
    }

    template <class Message> void Publish(Message message) { _outbox.Add(std::move(message)); }
    void EmitAnalyticsEvent(Poly<AnalyticsEventRoot> event) { Publish(AnalyticsEventMessage{std::move(event)}); }

    virtual EntityId PlayerId() const = 0;
    virtual void SetPlayerId(EntityId id) = 0;
    virtual const Text& PlayerName() const = 0;
    virtual void SetPlayerName(Text name) = 0;
    virtual int PlayerLevel() const = 0;
    virtual PlayerStatisticsBase& BaseStatistics() = 0;
    virtual OfferGroupsModelBase& BaseOfferGroups() = 0;
    const PlayerStatisticsBase& BaseStatistics() const { return const_cast<PlayerModelBase&>(*this).BaseStatistics(); }
    const OfferGroupsModelBase& BaseOfferGroups() const {
        return const_cast<PlayerModelBase&>(*this).BaseOfferGroups();
    }

    // For the session and tests, which control the model:
    void SetActiveConfig(std::shared_ptr<const SharedConfigBase> config) { _activeConfig = std::move(config); }
    void StartClock(EpochTime now);
    void Tick(); // updates the phases of events, then runs the game's own tick
    void AddEvent(const LiveOpsEventInfo& event, Poly<PlayerLiveOpsEventModel> model);
    void UpdateEvent(const LiveOpsEventInfo& event); // does nothing if the player does not have the event
    void MoveEventPhases();
    Outbox& Messages() { return _outbox; }

    // Versions of the game's saved data. The code that loads a player refuses unsupported versions, starts the clock,
    // and calls `MigrateFrom` before any other function.
    struct SchemaVersions {
        int oldest = 1, current = 1;
    };
    virtual SchemaVersions SupportedSchemaVersions() const { return {}; }
    virtual void MigrateToNextVersion(int /*storedVersion*/) {}
    void MigrateFrom(int storedVersion); // throws if a step fails, with both versions in the message

    // Extension points for the game. An override calls the base function first.
    virtual void GameInitializeNewPlayerModel(EpochTime now, EntityId id, Text name) = 0;
    virtual void GameOnRestoredFromPersistedState(ModelDuration /*away*/) {}
    virtual void GameOnInitialLogin() {}
    virtual void GameOnSessionStarted() {}
    // Called before `GameOnSessionStarted`.
    virtual void GameOnDeviceLogin(const Text& /*deviceId*/, bool /*isFirstLogin*/) {}
    virtual void GameOnClaimedInAppProduct() {} // called after the rewards of a store product were granted
    virtual void GameTick() = 0;
    virtual void GameGrantPurchase(const List<Poly<PlayerRewardRoot>>& rewards, const Text& transactionId);
    virtual void GameImportAfterReset(const PlayerModelBase& /*source*/) {}
    virtual OfferGroupList GetOfferGroupsToActivate() const = 0;
    virtual void TryActivateOfferGroups(const OfferGroupsRefreshInfo* requested); // null: the model chooses the groups

    Fix64 totalStoreSpend; // saved beside the model, not in its record; the session sets it after loading

    EpochTime timeAtFirstTick;
    std::int64_t currentTick = 0;
    bool isOnline = false;
    bool legacyIsBanned = false;
    Owned<BackendTimeZoneInfo> timeZoneInfo;
    Text sessionDeviceGuid;
    LanguageId language;
    List<Text> pushMessagingTokensLegacy;
    List<Poly<BackendInGameMail>> legacyMailInbox;
    OrderedSet<int> receivedBroadcastIds;
    OrderedMap<Text, Owned<PlayerDeviceEntry>> deviceHistory;
    List<Owned<PlayerLoginEvent>> loginHistory; // the current session's login is last; only on the server's copy
    OrderedMap<Owned<AuthenticationKey>, Owned<LegacyPlayerAuthEntry>> legacyAttachedAuthMethods;
    BackendDeletionStatus deletionStatus{};
    EpochTime scheduledForDeletionAt;
    Owned<BackendPlayerEventLog> eventLog;
    Owned<BackendGuildState> guildState;
    Owned<BackendPendingServerActions> pendingSynchronizedServerActions;
    Owned<BackendPushNotifications> pushNotifications;
    std::optional<BackendLocation> lastKnownLocation;
    BackendLanguageSelectionSource languageSelectionSource{};
    int searchVersion = 0;
    Owned<BackendExperiments> experiments;
    BackendSessionToken sessionToken;
    bool isDeveloper = false;
    List<Poly<PlayerMailItem>> mailInbox;
    bool isClientConnected = false;
    BackendClientAppPauseStatus clientAppPauseStatus{};
    int baseFixupVersion = 0;
    Owned<BackendNftModel> nft;
    OrderedMap<ClientSlot, Poly<PlayerSubClientStateBase>> playerSubClientStates;
    OrderedMap<Owned<AuthenticationKey>, Poly<PlayerAuthEntryBase>> attachedAuthMethods;
    Owned<PlayerLiveOpsEventsModel> liveOpsEvents;
    Poly<BackendSessionDebugMode> sessionDebugModeOverride;
    Owned<BackendBanInfo> banInfo;
    OrderedMap<AuthenticationPlatform, Poly<IPlatformSpecificData>> platformSpecificData;
    Owned<AuthenticationKey> sessionAuthenticationKey;

    static void Describe(Record<PlayerModelBase>& record);

private:
    std::shared_ptr<const SharedConfigBase> _activeConfig;
    NotCopied<Outbox> _outbox;
    NotCopied<ModelLog> _log;
};

} // namespace vettle
