#include "Features/Accounts/DevelopmentSignIn.h"

#include "Platform/Backend/Session.h"
#include "Services/GameServices.h"
#include "Services/Session/BackendClient.h"
#include "UI/Controls/Translate.h"
#include "UI/PopUps/PopupService.h"

namespace vettle {

constexpr const char* kDefaultToken = "usr:846";

void EnterDevelopmentTokenPopup::DoInitialize() {
    _tokenInputField->changed.Add([this](const std::string& token) { _signInButton->interactable = !token.empty(); });
    _tokenInputField->SetText(kDefaultToken);
    _tokenInputField->submitted.Add([this] {
        if (_signInButton->CanBePressed()) _signInButton->Click();
    });
    _signInButton->OnClick([this] { CloseWithResultAsync(_tokenInputField->Text()); });
    CloseOn(*_closeButton);
}

Task<> SignInWithDevelopmentTokenAsync() {
    const auto answer = co_await Services().popups.EnqueueFirst<EnterDevelopmentTokenPopup>({}).AwaitClosed();
    if (answer.IsCompleted())
        Services().backend.Connection().signIns.Validate(AuthenticationPlatform::GoogleSignIn, answer.output);
}

} // namespace vettle
