#pragma once

namespace vettle {

struct ScheduledForDeletionChangedMessage {}; // the player's account; his model says to when

} // namespace vettle
