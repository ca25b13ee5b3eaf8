#pragma once

#include "Features/Accounts/SocialLoginPlatformHandler.h"
#include "SharedCode/Player/PlayerNameSource.h"

namespace vettle {

class BackendClient;
class Fonts;
class Preferences;
class ProgressionEventHub;

using SocialLoginHandlers = std::vector<std::shared_ptr<SocialLoginPlatformHandler>>; // in the order of their buttons

// Who has not named himself is called as on the platform where he signs in.
class SocialPlayerNameSync : public Service {
public:
    SocialPlayerNameSync(const SocialLoginHandlers& handlers, BackendClient& backend, Preferences& preferences,
                         const Fonts& fonts, ProgressionEventHub& hub);

    void OnSessionStarted();
    void Sync(AuthenticationPlatform platform); // the server has verified it

private:
    bool IsNameChangeAllowed(PlayerNameSource current, PlayerNameSource source, AuthenticationPlatform platform) const;

    const SocialLoginHandlers& _handlers;
    BackendClient& _backend;
    Preferences& _preferences; // hold the name that each player got last, and the one that he has chosen
    const Fonts& _fonts;
    std::optional<std::set<AuthenticationPlatform>> _attachedOnSessionStart;
    Subscription _renamed;
};

} // namespace vettle
