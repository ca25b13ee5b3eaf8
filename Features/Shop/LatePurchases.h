#pragma once

namespace vettle {

class WorkshopSteps;

// Registers the step that shows purchases and other news that the player has not seen yet.
void RegisterUnseenNewsStep(WorkshopSteps& steps);

} // namespace vettle
