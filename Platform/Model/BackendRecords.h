// Small records that the platform stores with each player or adds to its reports. Those without members belong to
// features that this game does not use; they only keep their place in saved data.
#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/Hash.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"

namespace vettle {

struct PlayerActionRoot;

struct BackendTimeZoneInfo {
    ModelDuration currentUtcOffset;
    static void Describe(Record<BackendTimeZoneInfo>& record);
};

struct PlayerDeviceEntry {
    EpochTime firstSeenAt;
    EpochTime lastLoginAt;
    Text deviceModel;
    static void Describe(Record<PlayerDeviceEntry>& record);
};

struct PlayerLoginEvent {
    EpochTime timestamp;
    Text deviceId;
    Text clientVersion;
    static void Describe(Record<PlayerLoginEvent>& record);
};

struct BackendLocation {
    Text countryIsoCode;
    static void Describe(Record<BackendLocation>& record);
};

struct BackendSessionToken {
    std::uint64_t value = 0;
    static void Describe(Record<BackendSessionToken>& record);
};

VETTLE_ENUM(BackendDeletionStatus, None = 0, ScheduledByAdmin = 1, DeletedLegacy = 2, ScheduledByUser = 5,
            DeletedByAdmin = 6, ScheduledBySystem = 9, DeletedByUser = 14, DeletedBySystem = 22,
            ScheduledByUnknown = 25, DeletedByUnknown = 30);
constexpr bool IsScheduledForDeletion(BackendDeletionStatus status) { return (static_cast<int>(status) & 3) == 1; }
VETTLE_ENUM(BackendLanguageSelectionSource, AccountCreationAutomatic, UserDeviceAutomatic, UserSelected);
VETTLE_ENUM(BackendClientAppPauseStatus, Running, Paused, Unpausing);

// The ways to sign in to the same player from several devices.
VETTLE_ENUM(AuthenticationPlatform, DeviceId = 0, GooglePlay = 2, GoogleSignIn = 4, GameCenter2020 = 8);

struct AuthenticationKey {
    AuthenticationPlatform platform{};
    Text id;

    std::size_t Hash() const { return HashOf(platform, id); }
    bool operator==(const AuthenticationKey&) const = default;
    static void Describe(Record<AuthenticationKey>& record);
};

struct PlayerAuthEntryBase : Polymorphic {
    EpochTime attachedAt;
    static void Describe(Record<PlayerAuthEntryBase>& record);
};

struct SocialAuthEntry : PlayerAuthEntryBase {
    static void Describe(Record<SocialAuthEntry>& record);
};

struct LegacyPlayerAuthEntry {
    EpochTime attachedAt;
    static void Describe(Record<LegacyPlayerAuthEntry>& record);
};

// Actions of the server that the client has not confirmed yet.
struct BackendPendingServerActions {
    List<Poly<PlayerActionRoot>> actions = Empty;
    static void Describe(Record<BackendPendingServerActions>& record);
};

struct PlayerLogEntry {
    EpochTime time;
    Text event;
    Text description;
    static void Describe(Record<PlayerLogEntry>& record);
};
struct BackendPlayerEventLog {
    List<Owned<PlayerLogEntry>> entries = Empty; // the newest last
    static void Describe(Record<BackendPlayerEventLog>& record);
};

struct BackendGuildState {
    static void Describe(Record<BackendGuildState>& record);
};
struct BackendPushNotifications {
    static void Describe(Record<BackendPushNotifications>& record);
};
struct BackendExperiments {
    static void Describe(Record<BackendExperiments>& record);
};
struct BackendNftModel {
    static void Describe(Record<BackendNftModel>& record);
};
struct BackendBanInfo {
    static void Describe(Record<BackendBanInfo>& record);
};
struct BackendSessionDebugMode : Polymorphic {};
struct IPlatformSpecificData : Polymorphic {};

// The parts of an incident report.
struct BackendClientLogEntry {
    EpochTime timestamp;
    int level = 0;
    Text message;
    Text stackTrace;
    static void Describe(Record<BackendClientLogEntry>& record);
};
struct BackendClientSystemInfo {
    Text deviceModel;
    Text operatingSystem;
    int systemMemoryMegabytes = 0;
    static void Describe(Record<BackendClientSystemInfo>& record);
};
struct BackendClientPlatformInfo {
    Text platform;
    static void Describe(Record<BackendClientPlatformInfo>& record);
};
struct BackendGameConfigInfo {
    Text baselineHash;
    Text patchesHash;
    static void Describe(Record<BackendGameConfigInfo>& record);
};
struct BackendApplicationInfo {
    Text buildVersion;
    Text deviceGuid;
    Text activeLanguage;
    static void Describe(Record<BackendApplicationInfo>& record);
};
struct BackendNetworkReport {
    static void Describe(Record<BackendNetworkReport>& record);
};

} // namespace vettle
