#pragma once

namespace vettle {

class WorkshopSteps;

// What was paid for and has come when nobody waited for it any more is shown in the workshop.
void EnterLatePurchases(WorkshopSteps& steps);

} // namespace vettle
