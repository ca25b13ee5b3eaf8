#include "Services/Device/SupportHelper.h"

#include "Platform/Backend/Session.h"
#include "Platform/Device/Device.h"
#include "Services/Device/Addresses.h"
#include "Services/GameServices.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

static std::string Escape(std::string_view text) {
    std::string escaped = EscapeForAddress(text);
    for (std::size_t at; (at = escaped.find('+')) != escaped.npos;) escaped.replace(at, 1, "%20");
    return escaped;
}

std::string GetSupportEmail(std::string_view playerId, bool isRealSource) {
    const std::string subject =
        "Support for ID: " + std::string(isRealSource ? "" : "cached") + " " + std::string(playerId);
    return "mailto:" + Addresses::Read().support.String() + "?subject=" + Escape(subject) + "&body=";
}

void OpenSupportForm() {
    BackendClient& backend = Services().backend;
    DeviceSystem& device = Services().device.system;
    const PlayerModel* const player = backend.PlayerUnchecked();
    if (player) {
        device.OpenAddress(GetSupportEmail(std::to_string(player->playerId.value), true));
        return;
    }
    const EntityId latest = backend.Connection().LatestPlayer();
    device.OpenAddress(GetSupportEmail(latest.IsNone() ? device.id : std::to_string(latest.value), false));
}

} // namespace vettle
