#include "Features/Accounts/SocialPlayerNameSync.h"

#include "Platform/Backend/Session.h"
#include "Platform/Device/Preferences.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Render/Fonts.h"
#include "Platform/Engine/Render/RichText.h"
#include "Platform/Values/Format.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Session/AccountMessages.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerNameRules.h"
#include "SharedCode/Player/PlayerRequests.h"

#include <fmt/format.h>

namespace vettle {
namespace {

constexpr std::array kNameSources{std::pair(AuthenticationPlatform::GooglePlay, PlayerNameSource::GooglePlay),
                                  std::pair(AuthenticationPlatform::GameCenter2020, PlayerNameSource::GameCenter)};

std::optional<PlayerNameSource> NameSourceOf(AuthenticationPlatform platform) {
    const auto found = std::ranges::find(kNameSources, platform, [](const auto& row) { return row.first; });
    return found == kNameSources.end() ? std::nullopt : std::optional(found->second);
}

bool IsSocial(PlayerNameSource source) {
    return std::ranges::count(kNameSources, source, [](const auto& row) { return row.second; }) > 0;
}

std::string ListLetters(std::u32string_view letters) {
    std::string list;
    for (const char32_t letter : letters)
        list += (list.empty() ? "" : ", ") + fmt::format("U+{:04X}", static_cast<std::uint32_t>(letter));
    return list;
}

std::string ChosenNameKey(const PlayerModel& player) { return Format("Player.ChosenName.{0}", player.playerId.value); }

} // namespace

SocialPlayerNameSync::SocialPlayerNameSync(const SocialLoginHandlers& handlers, BackendClient& backend,
                                           Preferences& preferences, const Fonts& fonts, ProgressionEventHub& hub)
    : _handlers(handlers), _backend(backend), _preferences(preferences), _fonts(fonts),
      _renamed(hub.Listen<PlayerNameChangedMessage>(
          [this] { _preferences.SetText(ChosenNameKey(_backend.Player()), _backend.Player().playerName.String()); })) {}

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
    const std::string name = (*handler)->GetDisplayName().value_or("");
    if (std::ranges::all_of(name, [](unsigned char letter) { return std::isspace(letter); }))
        return LogError(Format("[SocialPlayerNameSync] Failed to get name for platform: {0}, but name should be "
                               "available",
                               ToName(platform)));
    const std::string adopted = Format("SocialLogin.AdoptedName.{0}", player->playerId.value);
    if (player->playerName == name || _preferences.GetText(adopted) == name) return; // he may have another one by now
    if (player->playerName == _preferences.GetText(ChosenNameKey(*player))) return;
    if (!ValidatePlayerName(name))
        return LogError(Format("[SocialPlayerNameSync] {0} display name is not a valid player name, name is not synced",
                               ToName(platform)));
    if (const std::u32string missing = _fonts.FindMissing(FromUtf8(name)); !missing.empty())
        return LogError(Format("[SocialPlayerNameSync] {0} display name is not supported by player name font, name is "
                               "not synced, missing characters: {1}",
                               ToName(platform), ListLetters(missing)));
    LogInfo(Format("[SocialPlayerNameSync] Change player name: {0} from platform: {1}", name, ToName(platform)));
    _preferences.SetText(adopted, name);
    PlayerChangeOwnNameWithSourceRequest request;
    request.newName = name;
    request.source = *source;
    _backend.Connection().Send(Poly<BackendMessage>(request));
}

// Of two platforms, the one that the player has linked just now names him.
bool SocialPlayerNameSync::IsNameChangeAllowed(PlayerNameSource current, PlayerNameSource source,
                                               AuthenticationPlatform platform) const {
    if (current == PlayerNameSource::ManualByAdmin) return false;
    if (current == source || !IsSocial(current)) return true;
    return _attachedOnSessionStart && !_attachedOnSessionStart->contains(platform);
}

} // namespace vettle
