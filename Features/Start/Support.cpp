#include "Features/Start/Support.h"

#include "Architecture/Backend/BackendClient.h"
#include "Architecture/GameServices.h"
#include "Platform/Device/Device.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

constexpr const char* kStorePage = "https://play.google.com/store/apps/details?id=game.vettle";

std::string PlayerIdText() {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    return player ? std::to_string(player->playerId.value) : std::string();
}

void OpenStorePage() { Services().device.system.OpenAddress(kStorePage); }

} // namespace vettle
