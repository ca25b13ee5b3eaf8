#include "SharedCode/Server/NameRequests.h"

#include "SharedCode/Player/PlayerAction.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerNameRules.h"
#include "SharedCode/Player/PlayerRequests.h"

namespace vettle {

bool NameRequests::Receive(const BackendMessage& request, ServerContext& context) {
    const auto* change = dynamic_cast<const PlayerChangeOwnNameWithSourceRequest*>(&request);
    if (!change) return false;
    if (ValidatePlayerName(change->newName.View()))
        context.Notify([name = change->newName, source = change->source](PlayerModelBase& player) {
            player.SetPlayerName(name);
            AsPlayer(player).playerNameSource = source;
            player.Publish(PlayerNameChangedMessage());
        });
    return true;
}

} // namespace vettle
