#include "Features/Accounts/AccountDeletionPopup.h"

#include "Services/Analytics/AnalyticsSenderService.h"
#include "Services/GameServices.h"
#include "Services/Sound/AudioService.h"
#include "UI/Controls/Translate.h"
#include "UI/Windows/UIService.h"

namespace vettle {

void AccountDeletionPopup::DoInitialize() {
    const bool isCancellation = payload.isCancellation;
    _headerText->text = Translate(isCancellation ? "account_deletion_title_scheduled" : "account_deletion_title");
    _descriptionText->text =
        Translate(isCancellation ? "feature_social_login_conflicting_accounts_delete_acc_description_2"
                                 : "feature_social_login_conflicting_accounts_delete_acc_description_1",
                  Services().accountDeletion.GetDeletionDateText(payload.info));
    _deleteButton->SetActive(!isCancellation);
    _keepButton->text = Translate(isCancellation ? "account_deletion_btn_take_back" : "account_deletion_btn_keep");
    _deleteButton->OnClick([this] { OnDeleteButtonClick(); });
    _keepButton->OnClick([this] { OnKeepButtonClick(); });
    if (!isCancellation) PressOnBackKey(*_keepButton);
}

void AccountDeletionPopup::OnDeleteButtonClick() {
    if (_isRequestInProgress) return;
    ReportClick("delete");
    RequestAsync();
}

void AccountDeletionPopup::OnKeepButtonClick() {
    if (_isRequestInProgress) return;
    ReportClick(payload.isCancellation ? "cancel_deletion" : "cancel");
    if (payload.isCancellation)
        RequestAsync();
    else
        CloseAsync();
}

void AccountDeletionPopup::ReportClick(const std::string& button) const {
    Services().audio.PlaySound(GameSound::ClickDefault);
    Services().analytics.HandleClick(button,
                                     payload.isCancellation ? "cancel_account_deletion_popup" : "delete_account_popup");
}

// If the request fails, the pop-up stays open so that the player can try again.
Task<> AccountDeletionPopup::RequestAsync() {
    _isRequestInProgress = true;
    InputBlock block = Services().ui.BlockInputWhileProcessing();
    AccountDeletionService& deletion = Services().accountDeletion;
    const bool isDone =
        co_await (payload.isCancellation ? deletion.CancelDeletionAsync() : deletion.RequestDeletionAsync());
    block.reset();
    _isRequestInProgress = false;
    if (isDone) co_await CloseAsync();
}

} // namespace vettle
