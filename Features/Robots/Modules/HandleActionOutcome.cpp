#include "Features/Robots/Modules/HandleActionOutcome.h"

#include "Services/GameServices.h"
#include "Services/Player/ITutorialService.h"
#include "UI/PopUps/Refusal.h"

namespace vettle {

bool HandleActionOutcome(ActionOutcome outcome, bool isShownInTutorial) {
    if (outcome == PlatformResult::Success) return true;
    if (!isShownInTutorial && Services().tutorial.IsTutorialActive()) return true;
    ShowRefusal(outcome);
    return false;
}

} // namespace vettle
