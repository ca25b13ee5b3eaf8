#pragma once

namespace vettle {

struct ScheduledForDeletionChangedMessage {}; // the date is in the player model

} // namespace vettle
