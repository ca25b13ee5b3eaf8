#include "UI/PopUps/ErrorPopUp.h"

#include "UI/Controls/Translate.h"

namespace vettle {

void ErrorPopUp::DoInitialize() {
    _title->text = payload.titleText;
    _description->text = payload.descriptionText;
    CloseOn(*_closeButton);
}

PopupHandle<ErrorPopUp> ShowErrorPopup(std::string title, std::string description) {
    if (title.empty()) title = Translate("feature_error_popup_title");
    if (description.empty()) description = Translate("feature_error_popup_description_1");
    return Services().popups.EnqueueNews<ErrorPopUp>({std::move(title), description}, description);
}

void ShowAnswerPopup(std::string title, std::string text) {
    if (title.empty()) title = Translate("feature_error_popup_title");
    Services().popups.EnqueueFirst<ErrorPopUp>({std::move(title), std::move(text)});
}

PopupHandle<ErrorPopUp> ShowSynchronizationErrorPopup() {
    return ShowErrorPopup({}, Translate("txt_error_popup_process_synchronization"));
}

} // namespace vettle
