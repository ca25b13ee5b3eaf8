#pragma once

namespace vettle {

struct ScheduledForDeletionChangedMessage {}; // the date is in the player model
struct PlayerNameChangedMessage {};           // the player has chosen another name

} // namespace vettle
