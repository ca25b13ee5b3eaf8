#include "Features/Robots/Modules/GuardedChange.h"

#include "Services/Player/ITutorialService.h"
#include "UI/Controls/Translate.h"
#include "UI/PopUps/ErrorPopUp.h"

namespace vettle {

bool GoesOnAfter(bool hasSucceeded, bool isToldInTutorial) {
    if (hasSucceeded || (!isToldInTutorial && Services().tutorial.IsTutorialActive())) return true;
    ShowErrorPopup(Translate("feature_error_popup_title"), Translate("txt_blocking_popup_during_errors"));
    return false;
}

} // namespace vettle
