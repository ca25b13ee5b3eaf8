#include "Features/Accounts/SocialPlayerNameSync.h"

#include "Platform/Backend/Session.h"
#include "Platform/Device/Preferences.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Render/Fonts.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/Utf8.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerNameRules.h"
#include "SharedCode/Player/PlayerRequests.h"

namespace vettle {
namespace {

constexpr std::array kNameSources{std::pair(AuthenticationPlatform::GooglePlay, PlayerNameSource::GooglePlay),
                                  std::pair(AuthenticationPlatform::GameCenter2020, PlayerNameSource::GameCenter)};

std::optional<PlayerNameSource> NameSourceOf(AuthenticationPlatform platform) {
    const auto found = std::ranges::find(kNameSources, platform, [](const auto& row) { return row.first; });
    return found == kNameSources.end() ? std::nullopt : std::optional(found->second);
}

bool IsSocial(PlayerNameSource source) {
    return HasItem(kNameSources, source, [](const auto& row) { return row.second; });
}

std::string ListLetters(std::u32string_view letters) {
    std::string list;
    for (const char32_t letter : letters)
        list += (list.empty() ? "" : ", ") + Format("U+{0:X4}", static_cast<std::uint32_t>(letter));
    return list;
}

} // namespace

SocialPlayerNameSync::SocialPlayerNameSync(const SocialLoginHandlers& handlers, BackendClient& backend,
                                           const Preferences& preferences, const Fonts& fonts)
    : _handlers(handlers), _backend(backend), _preferences(preferences), _fonts(fonts) {}

void SocialPlayerNameSync::OnSessionStarted() {
    _attachedOnSessionStart.emplace();
    for (const auto& [key, entry] : _backend.Player().attachedAuthMethods)
        _attachedOnSessionStart->insert(key->platform);
    const auto named = std::ranges::find_if(_handlers, [](const auto& handler) {
        return NameSourceOf(handler->Platform()) && handler->GetLoginInfo().isLoggedIn;
    });
    if (named != _handlers.end()) Sync((*named)->Platform());
}

void SocialPlayerNameSync::Sync(AuthenticationPlatform platform) {
    const PlayerModel* const player = _backend.PlayerUnchecked();
    const std::optional<PlayerNameSource> source = NameSourceOf(platform);
    if (!player || !source || !IsNameChangeAllowed(player->playerNameSource, *source, platform)) return;
    const auto handler = std::ranges::find(_handlers, platform, &SocialLoginPlatformHandler::Platform);
    const std::string name = handler == _handlers.end() ? "" : (*handler)->GetDisplayName().value_or("");
    if (std::ranges::all_of(name, [](unsigned char letter) { return std::isspace(letter); }))
        return LogError(Format("[SocialPlayerNameSync] Failed to get name for platform: {0}, but name should be "
                               "available",
                               ToName(platform)));
    if (player->playerName == name) return;
    if (IsChosenInEarlierBuild(*player, name)) return Rename(player->playerName, PlayerNameSource::ManualByAdmin);
    if (!ValidatePlayerName(name))
        return LogError(Format("[SocialPlayerNameSync] {0} display name is not a valid player name, name is not synced",
                               ToName(platform)));
    if (const std::u32string missing = _fonts.FindMissing(FromUtf8(name)); !missing.empty())
        return LogError(Format("[SocialPlayerNameSync] {0} display name is not supported by player name font, name is "
                               "not synced, missing characters: {1}",
                               ToName(platform), ListLetters(missing)));
    LogInfo(Format("[SocialPlayerNameSync] Change player name: {0} from platform: {1}", name, ToName(platform)));
    Rename(name, *source);
}

void SocialPlayerNameSync::Rename(const Text& name, PlayerNameSource source) {
    PlayerChangeOwnNameWithSourceRequest request;
    request.newName = name;
    request.source = source;
    _backend.Connection().Send(Poly<BackendMessage>(request));
}

// Earlier builds stored the player's own choice of a name only on the device.
bool SocialPlayerNameSync::IsChosenInEarlierBuild(const PlayerModel& player, const std::string& platformName) const {
    const auto noted = [&](const char* key) { return _preferences.GetText(Format(key, player.playerId.value)); };
    return player.playerNameSource == PlayerNameSource::Default &&
           (player.playerName == noted("Player.ChosenName.{0}") ||
            platformName == noted("SocialLogin.AdoptedName.{0}"));
}

// If two platforms provide a name, the one that was linked in this session wins.
bool SocialPlayerNameSync::IsNameChangeAllowed(PlayerNameSource current, PlayerNameSource source,
                                               AuthenticationPlatform platform) const {
    if (current == PlayerNameSource::ManualByAdmin) return false;
    if (current == source || !IsSocial(current)) return true;
    return _attachedOnSessionStart && !_attachedOnSessionStart->contains(platform);
}

} // namespace vettle
