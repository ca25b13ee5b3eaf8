#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Core/Flows.h"
#include "Platform/Model/BackendRecords.h"

namespace vettle {

struct PlayerModel;

VETTLE_ENUM(SocialLoginStage, NativeLogin, WaitingForConsent, FetchingClaim, ServerVerification, ConflictResolution,
            Finished);
VETTLE_ENUM(SocialLoginTrigger, Auto, Manual, SessionRestart);
VETTLE_ENUM(SocialLoginResultCode, Success = 0, Cancelled = 1, NativeLoginFailed = 3, ClaimFetchFailed = 4,
            VerificationFailed = 5, ConflictDeclined = 6, SessionLost = 7);

// An attempt to sign in. It is updated until it is finished, so a caller that keeps it can follow the progress.
struct SocialLoginAttempt {
    AuthenticationPlatform platform{};
    SocialLoginTrigger trigger{};
    SocialLoginStage stage{};
    std::optional<SocialLoginResultCode> result = {}; // set when the attempt is finished

    bool IsFinished() const { return stage == SocialLoginStage::Finished; }
    std::string ToString() const;
};

struct SocialPlatformLoginInfo {
    AuthenticationPlatform platform{};
    bool isLoggedIn = false; // signed in on the platform, and verified by the server
    bool isManualLoginAvailable = false;
    bool isLogoutSupported = false;
    std::shared_ptr<const SocialLoginAttempt> currentAttempt = {};
};

// Accounts on other platforms. With them, the player can continue a saved game on another device.
class ISocialLoginService : public Service {
public:
    virtual ~ISocialLoginService() = default;

    virtual void StartAutoAuthenticate() = 0;        // without asking the player
    virtual void GrantVerificationConsent() = 0;     // the server may now verify the accounts that are signed in
    virtual bool IsLoginInProgress() const = 0;      // on any platform
    virtual bool IsAccountSwitchPending() const = 0; // until the next session starts or is lost

    virtual std::vector<AuthenticationPlatform> GetAvailablePlatforms() const = 0;
    virtual SocialPlatformLoginInfo GetLoginInfo(AuthenticationPlatform platform) const = 0;
    // Asks the player to sign in. Null: this is not possible on this platform.
    virtual std::shared_ptr<const SocialLoginAttempt> ManualAuthenticate(AuthenticationPlatform platform) = 0;
    virtual void Logout(AuthenticationPlatform platform) = 0;

    Event<SocialPlatformLoginInfo> loginInfoChanged;

    static bool IsEmptyProgress(const PlayerModel& player);
};

} // namespace vettle
