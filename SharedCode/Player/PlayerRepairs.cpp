// Mends what older builds and past faults left in a saved player.
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

void PlayerModel::GameOnRestoredFromPersistedState(ModelDuration away) {
    PlayerModelBase::GameOnRestoredFromPersistedState(away);
}

} // namespace vettle
