#include "Features/Start/PresentationPopups.h"

#include "Features/Start/ModalMessageView.h"
#include "Platform/Values/Format.h"
#include "Services/GameServices.h"
#include "Services/Scene/GameStateMachine.h"

namespace vettle {

constexpr ModalMessageTexts kNoInternetConnection{.header = "feature_error_pop_up_title_internet_issue",
                                                  .description = "feature_error_pop_up_desc_connection_lost",
                                                  .button = "common_btn_relaunch",
                                                  .icon = IconType::Red};
constexpr ModalMessageTexts kAdditionalDataRequired{.header =
                                                        "feature_dlc_warning_pop_up_title_additional_data_required",
                                                    .description = "feature_dlc_warning_pop_up_desc_mb_to_download",
                                                    .button = "common_btn_continue",
                                                    .icon = IconType::Yellow};
constexpr ModalMessageTexts kDamagedSave{
    .header = "damaged_save_title", .description = "damaged_save_description", .button = "common_btn_continue"};
constexpr ModalMessageTexts kRestart{.header = "common_error_pop_up_title_maintenance_issue",
                                     .description = "common_error_pop_up_desc_please_restart"};

Task<> ShowNoInternetConnectionPopupAsync(ByWaiter) {
    co_await ShowModalMessageAsync({}, kNoInternetConnection.Translated());
}

Task<> ShowAdditionalDataRequirePopupAsync(ByWaiter, int megabytes) {
    ModalMessageModel model = kAdditionalDataRequired.Translated();
    model.description = Format(model.description, megabytes);
    co_await ShowModalMessageAsync({}, model);
}

Task<> ShowDamagedSaveAsync() { co_await ShowModalMessageAsync({}, kDamagedSave.Translated()); }

void OpenRestartPopup(std::exception_ptr reason) {
    std::exception_ptr& failure = Services().states.failure;
    if (failure) return; // the pop-up is already open
    failure = std::move(reason);
    Services().presentables.InstantiateView<ModalMessageView>(kRestart.Translated()).ShowAsync();
}

} // namespace vettle
