#pragma once

namespace vettle {

class WorkshopSteps;

// Who was cut off on his way to a new feature is led on as soon as nothing else is due.
void EnterCutOffWayStep(WorkshopSteps& steps);

} // namespace vettle
