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

// It goes on for as long as somebody signs in somewhere, and whoever keeps it sees how far it has come.
struct SocialLoginAttempt {
    AuthenticationPlatform platform{};
    SocialLoginTrigger trigger{};
    SocialLoginStage stage{};
    std::optional<SocialLoginResultCode> result = {}; // once it is finished

    bool IsFinished() const { return stage == SocialLoginStage::Finished; }
    std::string ToString() const;
};

struct SocialPlatformLoginInfo {
    AuthenticationPlatform platform{};
    bool isLoggedIn = false; // there, and the server has verified it
    bool isManualLoginAvailable = false;
    bool isLogoutSupported = false;
    std::shared_ptr<const SocialLoginAttempt> currentAttempt = {};
};

// Accounts outside the game, by which the player finds his robots again.
class ISocialLoginService : public Service {
public:
    virtual ~ISocialLoginService() = default;

    virtual void StartAutoAuthenticate() = 0;        // without asking the player
    virtual void GrantVerificationConsent() = 0;     // what has been signed in may now be verified
    virtual bool IsLoginInProgress() const = 0;      // anywhere
    virtual bool IsAccountSwitchPending() const = 0; // until the next session starts or is lost

    virtual std::vector<AuthenticationPlatform> GetAvailablePlatforms() const = 0;
    virtual SocialPlatformLoginInfo GetLoginInfo(AuthenticationPlatform platform) const = 0;
    // Asks the player to sign in there. Null where that can't be done.
    virtual std::shared_ptr<const SocialLoginAttempt> ManualAuthenticate(AuthenticationPlatform platform) = 0;
    virtual void Logout(AuthenticationPlatform platform) = 0;

    Event<SocialPlatformLoginInfo> loginInfoChanged;

    static bool IsEmptyProgress(const PlayerModel& player);
};

} // namespace vettle
