#pragma once

#include "Platform/Engine/Core/Flows.h"

namespace vettle {

struct PlayerModel;

// Accounts outside the game, by which the player finds his robots again.
class ISocialLoginService : public Service {
public:
    virtual ~ISocialLoginService() = default;

    virtual void StartAutoAuthenticate() = 0;        // without asking the player
    virtual void GrantVerificationConsent() = 0;     // what has been signed in may now be verified
    virtual bool IsLoginInProgress() const = 0;      // anywhere
    virtual bool IsAccountSwitchPending() const = 0; // until the next session starts or is lost

    static bool IsEmptyProgress(const PlayerModel& player);
};

} // namespace vettle
