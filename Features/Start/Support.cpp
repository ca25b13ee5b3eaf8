#include "Features/Start/Support.h"

#include "Architecture/Backend/BackendClient.h"
#include "Architecture/GameServices.h"
#include "Platform/Device/Device.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

constexpr const char* kSupportEmail = "support@vettle.example";
constexpr const char* kStorePage = "https://play.google.com/store/apps/details?id=game.vettle";

static std::string Escape(std::string_view text) {
    std::string escaped = EscapeForAddress(text);
    for (std::size_t plus = 0; (plus = escaped.find('+', plus)) != std::string::npos; plus += 3)
        escaped.replace(plus, 1, "%20"); // letters show a plus as it is
    return escaped;
}

std::string PlayerIdText() {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    return player ? std::to_string(player->playerId.value) : std::string();
}

void OpenSupportForm() {
    const std::string subject = "Support for ID: " + PlayerIdText();
    Services().device.system.OpenAddress(Format("mailto:{0}?subject={1}&body=", kSupportEmail, Escape(subject)));
}

void OpenStorePage() { Services().device.system.OpenAddress(kStorePage); }

} // namespace vettle
