#include "Features/Workshop/WorkshopScene.h"

#include "Features/Workshop/WorkshopEnvironmentView.h"

namespace vettle {

void FillWorkshopScene(Node& scene) { Build<WorkshopEnvironmentView>(scene, "WorkshopEnvironmentView"); }

} // namespace vettle
