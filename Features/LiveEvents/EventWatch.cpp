#include "Features/LiveEvents/EventWatch.h"

#include "UI/Controls/Translate.h"
#include "UI/PopUps/ErrorPopUp.h"

namespace vettle {

void ShowEventNotAvailableError() { ShowErrorPopup({}, Translate("feature_error_popup_event_not_available")); }

} // namespace vettle
