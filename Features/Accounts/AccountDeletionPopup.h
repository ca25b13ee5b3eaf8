#pragma once

#include "Features/Accounts/AccountDeletionService.h"
#include "Platform/Engine/UI/Label.h"
#include "UI/PopUps/PopupViewBase.h"

namespace vettle {

struct AccountDeletionPayload {
    AccountDeletionInfo info;
    bool takesBack = false; // it has been asked for, and this offers to take it back
};

// Asks before an account is deleted, and once more until that has happened. The second question has no way out but its
// answer.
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
