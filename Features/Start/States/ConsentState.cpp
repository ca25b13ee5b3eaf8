#include "Features/Start/States/ConsentState.h"

#include "Features/Start/PrivacyPolicyPopup.h"
#include "Features/Start/States/AwaitInitialSessionState.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Values/Format.h"
#include "Services/Analytics/AnalyticsSenderService.h"
#include "Services/Assets/AssetLoaderService.h"
#include "Services/GameServices.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Session/ISocialLoginService.h"
#include "Services/Sound/AudioService.h"
#include "Services/Texts/FallbackFonts.h"
#include "Services/Texts/LocalizationService.h"
#include "UI/Loading/LoadingCurtain.h"
#include "UI/PopUps/PopupService.h"

namespace vettle {

Task<> ConsentState::ConsentFlowAsync() {
    GameServices& services = Services();
    services.audio.PlayTitleMusic(services.assetLoader.LoadNow<AudioClip>("Sounds/TitleTheme").Share());
    co_await PrivacyPolicyFlowAsync();
    services.socialLogin.GrantVerificationConsent();
    try {
        co_await services.analytics.InitializeConsentsAsync();
    } catch (const std::exception&) {
        LogException(std::current_exception(), "consent of the analytics");
    }
    services.states.Enter<AwaitInitialSessionState>();
}

Task<> ConsentState::PrivacyPolicyFlowAsync() {
    Preferences& preferences = Services().device.preferences;
    if (preferences.GetInt(preference) == privacyPolicyVersion) co_return;
    co_await CheckAndLoadExtraFontAsync();
    co_await WaitLogoAnimationFinishAsync();
    const Handle<PrivacyPolicyPopup> popup = co_await Services().popups.EnqueueFirst<PrivacyPolicyPopup>().AwaitView();
    co_await popup->WaitForAgreementAsync();
    co_await popup->CloseAsync();
    preferences.SetInt(preference, privacyPolicyVersion);
}

// Makes sure that the player can read the text of the agreement.
Task<> ConsentState::CheckAndLoadExtraFontAsync() {
    LocalizationService& localization = Services().localization;
    const Language* const active = localization.ActiveLanguage();
    const LanguageId language = active ? active->languageId : LanguageId();
    const char* const font = GetExtraFontKeyForLanguage(language);
    LogInfo(Format("[ConsentState] ActiveLanguageId: {0}, is extra font required: {1}, start load extra font: {2}",
                   language, font != nullptr, font ? font : ""));
    if (!font) co_return;
    try {
        co_await Timeout(LoadExtraFontAsync({}, font), Seconds(2));
    } catch (const std::exception& error) {
        LogError(Format("[ConsentState] Failed to load extra font: {0} for language: {1}, setup english as fallback",
                        font, language));
        Log(LogLevel::Exception,
            Format("Failed to load extra font for language: {0} during consent, {1}", language, error.what()));
        localization.SetDeviceLanguage("English");
    }
}

Task<> ConsentState::WaitLogoAnimationFinishAsync() {
    try {
        co_await Timeout(Services().curtain.ShowLogoTask(), Seconds(5));
    } catch (const TimedOut&) {
        LogError("[ConsentState] Logo animation await time out, continue without await - check is execution flow "
                 "valid, not expected to hit timeout");
    }
}

} // namespace vettle
