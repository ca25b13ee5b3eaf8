#pragma once

#include "Features/Accounts/SocialLoginPlatformHandler.h"
#include "SharedCode/Player/PlayerNameSource.h"

namespace vettle {

class BackendClient;
class Fonts;
class Preferences;

using SocialLoginHandlers = std::vector<std::shared_ptr<SocialLoginPlatformHandler>>; // in the order of their buttons

// The player is called as on the platform where he has signed in, until he or somebody else gives him another name.
class SocialPlayerNameSync : public Service {
public:
    SocialPlayerNameSync(const SocialLoginHandlers& handlers, BackendClient& backend, Preferences& preferences,
                         const Fonts& fonts);

    void OnSessionStarted();
    void Sync(AuthenticationPlatform platform); // the server has verified it

private:
    bool IsNameChangeAllowed(PlayerNameSource current, PlayerNameSource source, AuthenticationPlatform platform) const;

    const SocialLoginHandlers& _handlers;
    BackendClient& _backend;
    Preferences& _preferences; // hold the name that each player got last
    const Fonts& _fonts;
    std::optional<std::set<AuthenticationPlatform>> _attachedOnSessionStart;
};

} // namespace vettle
