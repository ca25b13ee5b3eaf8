#pragma once

#include "Features/Accounts/SocialLoginPlatformHandler.h"
#include "SharedCode/Player/PlayerNameSource.h"

namespace vettle {

class BackendClient;
class Fonts;
class Preferences;
struct PlayerModel;

using SocialLoginHandlers = std::vector<std::shared_ptr<SocialLoginPlatformHandler>>; // in the order of their buttons

// Names a player after the account on a sign-in platform, unless the player has chosen a name.
class SocialPlayerNameSync : public Service {
public:
    SocialPlayerNameSync(const SocialLoginHandlers& handlers, BackendClient& backend, const Preferences& preferences,
                         const Fonts& fonts);

    void OnSessionStarted();
    void Sync(AuthenticationPlatform platform); // after the server has verified the sign-in

private:
    bool IsNameChangeAllowed(PlayerNameSource current, PlayerNameSource source, AuthenticationPlatform platform) const;

    bool IsChosenInEarlierBuild(const PlayerModel& player, const std::string& platformName) const;
    void Rename(const Text& name, PlayerNameSource source);

    const SocialLoginHandlers& _handlers;
    BackendClient& _backend;
    const Preferences& _preferences;
    const Fonts& _fonts;
    std::optional<std::set<AuthenticationPlatform>> _attachedOnSessionStart;
};

} // namespace vettle
