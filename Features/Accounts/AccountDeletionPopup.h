#pragma once

#include "Features/Accounts/AccountDeletionService.h"
#include "Platform/Engine/UI/Label.h"
#include "UI/PopUps/PopupViewBase.h"

namespace vettle {

struct AccountDeletionPayload {
    AccountDeletionInfo info;
    bool isCancellation = false; // the deletion is scheduled already, and the pop-up offers to cancel it
};

// Asks the player to confirm before the account is deleted. While a deletion is scheduled, offers only to cancel it.
// The pop-up then stays open until the player has done so.
class AccountDeletionPopup : public PopupViewBase<AccountDeletionPayload> {
private:
    void DoInitialize() override;
    void OnDeleteButtonClick();
    void OnKeepButtonClick();
    void ReportClick(const std::string& button) const;
    Task<> RequestAsync();

    Part<Label> _headerText{this, "headerText"};
    Part<Label> _descriptionText{this, "descriptionText"};
    Part<Button> _deleteButton{this, "deleteButton"};
    Part<Button> _keepButton{this, "keepButton"};

    bool _isRequestInProgress = false;
};

} // namespace vettle
