#pragma once

namespace vettle {

struct ScheduledForDeletionChangedMessage {}; // the player's account; his model says to when
struct PlayerNameChangedMessage {};           // by himself

} // namespace vettle
