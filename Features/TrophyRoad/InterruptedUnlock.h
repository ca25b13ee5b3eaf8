#pragma once

namespace vettle {

class WorkshopSteps;

// Registers the step that leads the player on to a new feature, if the player was interrupted on the way there.
void RegisterInterruptedUnlockStep(WorkshopSteps& steps);

} // namespace vettle
