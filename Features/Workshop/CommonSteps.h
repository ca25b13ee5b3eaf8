#pragma once

namespace vettle {

class WorkshopSteps;

// Registers the steps that belong to no other feature: the hub to which the player returns, letters, and the request to
// allow notifications.
void RegisterCommonSteps(WorkshopSteps& steps);

} // namespace vettle
