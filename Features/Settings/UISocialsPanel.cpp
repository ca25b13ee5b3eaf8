#include "Features/Settings/UISocialsPanel.h"

#include "Features/Accounts/SignInError.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Services/Sound/AudioService.h"
#include "Services/StaticData/CommonStaticData.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/KeepUpToDate.h"
#include "UI/PopUps/ErrorPopUp.h"
#include "UI/PopUps/ModalChoicePopup.h"
#include "UI/Windows/UIService.h"

namespace vettle {

static const SocialPlatformStaticData& GetPlatformLook(AuthenticationPlatform platform) {
    return *StaticData().socialLogin->GetPlatformData(platform); // a platform without data has no button
}

void UISocialLoginButtonItem::Initialize(const SocialPlatformStaticData& platform, bool showsName) {
    _icon = platform.iconSprite.String();
    _socialName->text = Translate(platform.nameKey);
    _socialName->SetActive(showsName);
}

void UISocialLoginButtonItem::RefreshState(const SocialPlatformLoginInfo& info) {
    _socialIcon->sprite = _icon + " " + (info.isLoggedIn ? "good" : _connectColor.Get());
    SetBox(info.isLoggedIn ? "group" : _connectBox.Get());
    _connected->SetActive(info.isLoggedIn);
    _tapToConnect->SetActive(!info.isLoggedIn && info.isManualLoginAvailable);
    _notConnected->SetActive(!info.isLoggedIn && !info.isManualLoginAvailable);
    interactable = !info.isLoggedIn;
}

void UISocialsPanel::OnCreated() {
    ISocialLoginService& logins = Services().socialLogin;
    for (const AuthenticationPlatform platform : logins.GetAvailablePlatforms()) CreateButton(platform);
    _signInItemsHolder->SetActive(_signInItemsHolder->ChildCount() > 0);
    _signOutButton->OnClick([this] {
        Services().audio.PlaySound(GameSound::ClickTab);
        SignOutAsync();
    });
    Listen<&UISocialsPanel::OnLoginInfoChanged>(logins.loginInfoChanged);
    KeepUpToDate<&UISocialsPanel::Refresh>(*this);
    Refresh();
}

void UISocialsPanel::Refresh() {
    for (const auto& [platform, button] : _createdButtons) {
        const SocialPlatformLoginInfo info = Services().socialLogin.GetLoginInfo(platform);
        button->Initialize(GetPlatformLook(platform), !info.isLogoutSupported);
        button->RefreshState(info);
    }
    RefreshSignOutButtonState();
}

void UISocialsPanel::CreateButton(AuthenticationPlatform platform) {
    const SocialPlatformStaticData* const data = StaticData().socialLogin->GetPlatformData(platform);
    if (!data)
        return LogError(Format("[UISocialsPanel] SocialPlatformStaticData not found for platform: {0}, skipped "
                               "creation of platform button",
                               ToName(platform)));
    const SocialPlatformLoginInfo info = Services().socialLogin.GetLoginInfo(platform);
    UISocialLoginButtonItem& button = info.isLogoutSupported ? _signInItem.Instantiate(*_signInItemsHolder)
                                                             : _socialItem.Instantiate(*_socialItemsHolder);
    button.OnClick([this, platform] { OnLoginClicked(platform); });
    _createdButtons[platform] = &button;
}

void UISocialsPanel::RefreshSignOutButtonState() {
    const ISocialLoginService& logins = Services().socialLogin;
    _signOutButton->SetActive(std::ranges::any_of(logins.GetAvailablePlatforms(), [&](AuthenticationPlatform platform) {
        const SocialPlatformLoginInfo info = logins.GetLoginInfo(platform);
        return info.isLogoutSupported && info.isLoggedIn;
    }));
}

void UISocialsPanel::OnLoginInfoChanged(const SocialPlatformLoginInfo& info) {
    const auto button = _createdButtons.find(info.platform);
    if (button != _createdButtons.end()) button->second->RefreshState(info);
    RefreshSignOutButtonState();
}

void UISocialsPanel::OnLoginClicked(AuthenticationPlatform platform) {
    Services().audio.PlaySound(GameSound::ClickTab);
    if (_isLoginInProgress) return;
    const SocialPlatformLoginInfo info = Services().socialLogin.GetLoginInfo(platform);
    const SocialPlatformStaticData& look = GetPlatformLook(platform);
    if (!info.isManualLoginAvailable && !look.manualLoginInstructionKey.IsEmpty())
        ShowErrorPopup(Translate("feature_error_popup_title"), Translate(look.manualLoginInstructionKey));
    else if (!info.isManualLoginAvailable || info.currentAttempt)
        ShowSignInError(platform);
    else
        ManualLoginAsync(platform);
}

// Blocks input until the player has signed in, or has to choose between two accounts. The attempt continues if the
// settings close.
Task<> UISocialsPanel::ManualLoginAsync(AuthenticationPlatform platform) {
    const std::shared_ptr<const SocialLoginAttempt> attempt = Services().socialLogin.ManualAuthenticate(platform);
    if (!attempt) {
        LogError(Format("[UISocialsPanel] Manual login is not started for platform: {0}", ToName(platform)));
        co_return;
    }
    _isLoginInProgress = true;
    InputBlock block = Services().ui.BlockInputWhileProcessing();
    co_await Until(
        [attempt] { return attempt->IsFinished() || attempt->stage == SocialLoginStage::ConflictResolution; });
    block.reset();
    _isLoginInProgress = false;
    using enum SocialLoginResultCode;
    if (attempt->result == NativeLoginFailed || attempt->result == ClaimFetchFailed ||
        attempt->result == VerificationFailed)
        ShowSignInError(platform);
}

Task<> UISocialsPanel::SignOutAsync() {
    const auto answer = co_await Services()
                            .popups
                            .EnqueueFirst<ModalChoicePopup>(
                                {Translate("social_sign_out_title"), Translate("social_sign_out_description"),
                                 Translate("social_btn_sign_out"), Translate("social_btn_stay")})
                            .AwaitClosed();
    if (!answer.output) co_return;
    ISocialLoginService& logins = Services().socialLogin;
    for (const AuthenticationPlatform platform : logins.GetAvailablePlatforms())
        if (logins.GetLoginInfo(platform).isLogoutSupported) logins.Logout(platform);
}

} // namespace vettle
