#pragma once

namespace vettle {

class WorkshopSteps;

// Who was cut off on his way to a new feature is led on when he is back.
void EnterCutOffWayStep(WorkshopSteps& steps);

} // namespace vettle
