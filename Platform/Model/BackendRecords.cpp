#include "Platform/Model/BackendRecords.h"

#include "Platform/Model/Action.h"
#include "Platform/Records/Record.h"

namespace vettle {

void BackendTimeZoneInfo::Describe(Record<BackendTimeZoneInfo>& record) {
    record.Member(1, "CurrentUtcOffset", &BackendTimeZoneInfo::currentUtcOffset);
}

void PlayerDeviceEntry::Describe(Record<PlayerDeviceEntry>& record) {
    record.Member(1, "FirstSeenAt", &PlayerDeviceEntry::firstSeenAt);
    record.Member(2, "LastLoginAt", &PlayerDeviceEntry::lastLoginAt);
    record.Member(3, "DeviceModel", &PlayerDeviceEntry::deviceModel);
}

void PlayerLoginEvent::Describe(Record<PlayerLoginEvent>& record) {
    record.Member(1, "Timestamp", &PlayerLoginEvent::timestamp);
    record.Member(2, "DeviceId", &PlayerLoginEvent::deviceId);
    record.Member(3, "ClientVersion", &PlayerLoginEvent::clientVersion);
}

void BackendLocation::Describe(Record<BackendLocation>& record) {
    record.Member(1, "CountryIsoCode", &BackendLocation::countryIsoCode);
}

void BackendSessionToken::Describe(Record<BackendSessionToken>& record) {
    record.Member(1, "Value", &BackendSessionToken::value);
}

void AuthenticationKey::Describe(Record<AuthenticationKey>& record) {
    record.Member(1, "Platform", &AuthenticationKey::platform);
    record.Member(2, "Id", &AuthenticationKey::id);
}

void PlayerAuthEntryBase::Describe(Record<PlayerAuthEntryBase>& record) {
    record.Member(1, "AttachedAt", &PlayerAuthEntryBase::attachedAt);
}

void SocialAuthEntry::Describe(Record<SocialAuthEntry>& record) { record.Base<PlayerAuthEntryBase>().Code(1); }

void LegacyPlayerAuthEntry::Describe(Record<LegacyPlayerAuthEntry>& record) {
    record.Member(1, "AttachedAt", &LegacyPlayerAuthEntry::attachedAt);
}

void BackendPendingServerActions::Describe(Record<BackendPendingServerActions>& record) {
    record.Member(1, "Actions", &BackendPendingServerActions::actions);
}

void PlayerLogEntry::Describe(Record<PlayerLogEntry>& record) {
    record.Member(1, "Time", &PlayerLogEntry::time);
    record.Member(2, "Event", &PlayerLogEntry::event);
    record.Member(3, "Description", &PlayerLogEntry::description);
}

void BackendPlayerEventLog::Describe(Record<BackendPlayerEventLog>& record) {
    record.Member(1, "Entries", &BackendPlayerEventLog::entries);
}

void BackendGuildState::Describe(Record<BackendGuildState>&) {}
void BackendPushNotifications::Describe(Record<BackendPushNotifications>&) {}
void BackendExperiments::Describe(Record<BackendExperiments>&) {}
void BackendNftModel::Describe(Record<BackendNftModel>&) {}
void BackendBanInfo::Describe(Record<BackendBanInfo>&) {}
void BackendNetworkReport::Describe(Record<BackendNetworkReport>&) {}

void BackendClientLogEntry::Describe(Record<BackendClientLogEntry>& record) {
    record.Member(1, "Timestamp", &BackendClientLogEntry::timestamp);
    record.Member(2, "Level", &BackendClientLogEntry::level);
    record.Member(3, "Message", &BackendClientLogEntry::message);
    record.Member(4, "StackTrace", &BackendClientLogEntry::stackTrace);
}

void BackendClientSystemInfo::Describe(Record<BackendClientSystemInfo>& record) {
    record.Member(1, "DeviceModel", &BackendClientSystemInfo::deviceModel);
    record.Member(2, "OperatingSystem", &BackendClientSystemInfo::operatingSystem);
    record.Member(3, "SystemMemoryMegabytes", &BackendClientSystemInfo::systemMemoryMegabytes);
}

void BackendClientPlatformInfo::Describe(Record<BackendClientPlatformInfo>& record) {
    record.Member(1, "Platform", &BackendClientPlatformInfo::platform);
}

void BackendGameConfigInfo::Describe(Record<BackendGameConfigInfo>& record) {
    record.Member(1, "BaselineHash", &BackendGameConfigInfo::baselineHash);
    record.Member(2, "PatchesHash", &BackendGameConfigInfo::patchesHash);
}

void BackendApplicationInfo::Describe(Record<BackendApplicationInfo>& record) {
    record.Member(1, "BuildVersion", &BackendApplicationInfo::buildVersion);
    record.Member(2, "DeviceGuid", &BackendApplicationInfo::deviceGuid);
    record.Member(3, "ActiveLanguage", &BackendApplicationInfo::activeLanguage);
}

} // namespace vettle
