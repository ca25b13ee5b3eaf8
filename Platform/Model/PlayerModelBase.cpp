#include "Platform/Model/PlayerModelBase.h"

#include "Platform/Model/Offers.h"
#include "Platform/Model/SharedConfigBase.h"
#include "Platform/Records/Record.h"

namespace vettle {

EpochTime PlayerModelBase::Now() const { return timeAtFirstTick + ModelDuration(currentTick * 1000 / TicksPerSecond); }

void PlayerModelBase::StartClock(EpochTime now) {
    timeAtFirstTick = now;
    currentTick = 0;
}

OrderedMap<ModelGuid, Poly<PlayerLiveOpsEventModel>>& PlayerModelBase::Events() {
    if (!liveOpsEvents) liveOpsEvents = New;
    return liveOpsEvents->eventModels;
}

const OrderedMap<ModelGuid, Poly<PlayerLiveOpsEventModel>>& PlayerModelBase::Events() const {
    static const PlayerLiveOpsEventsModel none;
    return (liveOpsEvents ? *liveOpsEvents : none).eventModels;
}

void PlayerModelBase::Tick() {
    ++currentTick;
    MoveEventPhases();
    GameTick();
}

void PlayerModelBase::MoveEventPhases() {
    for (auto& [id, event] : Events())
        if (event) event->MoveToPhaseAt(Now(), *this);
}

void PlayerModelBase::AddEvent(const LiveOpsEventInfo& info, Poly<PlayerLiveOpsEventModel> model) {
    model->id = info.id;
    model->schedule = info.schedule;
    model->content = info.content;
    model->phase = LiveOpsEventPhase::NotStartedYet;
    Events().Add(info.id, std::move(model))->MoveToPhaseAt(Now(), *this);
}

void PlayerModelBase::UpdateEvent(const LiveOpsEventInfo& info) {
    auto* event = FindEvent<PlayerLiveOpsEventModel>(info.id);
    if (!event) return;
    const LiveOpsEventInfo old = event->Info();
    event->schedule = info.schedule;
    event->content = info.content;
    event->MoveToPhaseAt(Now(), *this);
    event->OnParamsUpdated(*this, old, event->Info());
}

void PlayerModelBase::MigrateFrom(int storedVersion) {
    for (int version = storedVersion; version < SupportedSchemaVersions().current; ++version) {
        try {
            MigrateToNextVersion(version);
        } catch (const std::exception& error) {
            throw std::runtime_error(Format("Migration of {0} from version {1} to {2} failed: {3}",
                                            NameOf(typeid(*this)), version, version + 1, error.what()));
        }
    }
}

void PlayerModelBase::GameGrantPurchase(const List<Poly<PlayerRewardRoot>>& rewards, const Text&) {
    if (!rewards.IsEmpty()) throw std::logic_error("the game does not say how purchases are granted");
}

void PlayerModelBase::TryActivateOfferGroups(const OfferGroupsRefreshInfo* requested) {
    BaseOfferGroups().Activate(requested ? requested->groupsToActivate : GetOfferGroupsToActivate(), *this);
}

void PlayerModelBase::Describe(Record<PlayerModelBase>& record) {
    record.Name("BackendPlayerModelBase`3");
    record.Member(1, "TimeAtFirstTick", &PlayerModelBase::timeAtFirstTick).Flags(Transient);
    record.Member(2, "CurrentTick", &PlayerModelBase::currentTick).Flags(Transient);
    record.Member(3, "IsOnline", &PlayerModelBase::isOnline).Flags(NoChecksum | Transient);
    record.Member(4, "LegacyIsBanned", &PlayerModelBase::legacyIsBanned).Flags(NoChecksum);
    record.Member(5, "TimeZoneInfo", &PlayerModelBase::timeZoneInfo);
    record.Member(8, "SessionDeviceGuid", &PlayerModelBase::sessionDeviceGuid).Flags(NoChecksum | Transient);
    record.Member(13, "Language", &PlayerModelBase::language);
    record.Member(14, "PushMessagingTokensLegacy", &PlayerModelBase::pushMessagingTokensLegacy);
    record.Member(20, "LegacyMailInbox", &PlayerModelBase::legacyMailInbox).Flags(NoChecksum);
    record.Member(22, "ReceivedBroadcastIds", &PlayerModelBase::receivedBroadcastIds).Flags(ServerOnly);
    record.Member(23, "DeviceHistory", &PlayerModelBase::deviceHistory).Flags(ServerOnly);
    record.Member(24, "LoginHistory", &PlayerModelBase::loginHistory).Flags(ServerOnly);
    record.Member(25, "LegacyAttachedAuthMethods", &PlayerModelBase::legacyAttachedAuthMethods).Flags(NoChecksum);
    record.Member(28, "DeletionStatus", &PlayerModelBase::deletionStatus).Flags(NoChecksum);
    record.Member(29, "ScheduledForDeletionAt", &PlayerModelBase::scheduledForDeletionAt).Flags(NoChecksum);
    record.Member(30, "EventLog", &PlayerModelBase::eventLog).Flags(ServerOnly);
    record.Member(31, "GuildState", &PlayerModelBase::guildState);
    record.Member(32, "PendingSynchronizedServerActions", &PlayerModelBase::pendingSynchronizedServerActions)
        .Flags(ServerOnly);
    record.Member(33, "PushNotifications", &PlayerModelBase::pushNotifications);
    record.Member(34, "LastKnownLocation", &PlayerModelBase::lastKnownLocation);
    record.Member(37, "LanguageSelectionSource", &PlayerModelBase::languageSelectionSource);
    record.Member(38, "SearchVersion", &PlayerModelBase::searchVersion).Flags(ServerOnly);
    record.Member(39, "Experiments", &PlayerModelBase::experiments).Flags(ServerOnly);
    record.Member(40, "SessionToken", &PlayerModelBase::sessionToken).Flags(NoChecksum | Transient);
    record.Member(43, "IsDeveloper", &PlayerModelBase::isDeveloper).Flags(Transient);
    record.Member(45, "MailInbox", &PlayerModelBase::mailInbox).Limit(1'000'000);
    record.Member(47, "IsClientConnected", &PlayerModelBase::isClientConnected).Flags(ServerOnly | Transient);
    record.Member(48, "ClientAppPauseStatus", &PlayerModelBase::clientAppPauseStatus).Flags(ServerOnly | Transient);
    record.Member(49, "_baseFixupVersion", &PlayerModelBase::baseFixupVersion);
    record.Member(52, "Nft", &PlayerModelBase::nft);
    record.Member(53, "PlayerSubClientStates", &PlayerModelBase::playerSubClientStates);
    record.Member(54, "AttachedAuthMethods", &PlayerModelBase::attachedAuthMethods).Flags(NoChecksum);
    record.Member(55, "LiveOpsEvents", &PlayerModelBase::liveOpsEvents);
    record.Member(56, "SessionDebugModeOverride", &PlayerModelBase::sessionDebugModeOverride).Flags(ServerOnly);
    record.Member(57, "BanInfo", &PlayerModelBase::banInfo).Flags(ServerOnly);
    record.Member(58, "PlatformSpecificData", &PlayerModelBase::platformSpecificData);
    record.Member(59, "SessionAuthenticationKey", &PlayerModelBase::sessionAuthenticationKey)
        .Flags(NoChecksum | Transient);
}

} // namespace vettle
