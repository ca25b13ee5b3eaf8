#pragma once

namespace vettle {

class WorkshopSteps;

// What comes over the workshop of any game: the hub to which the player returns, letters and the permission to remind
// him.
void EnterCommonSteps(WorkshopSteps& steps);

} // namespace vettle
