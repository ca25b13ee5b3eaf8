#pragma once

#include "Platform/Model/BackendMessage.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Player/PlayerNameSource.h"

namespace vettle {

struct PlayerChangeOwnNameWithSourceRequest : BackendMessage {
    Text newName;
    PlayerNameSource source{};

    static void Describe(Record<PlayerChangeOwnNameWithSourceRequest>& record);
};
struct PlayerNameChangedMessage {}; // the server has accepted a name, chosen by the player or taken from an account

} // namespace vettle
