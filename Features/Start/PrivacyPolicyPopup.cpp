#include "Features/Start/PrivacyPolicyPopup.h"

#include "Platform/Engine/Core/Waits.h"
#include "Services/Assets/AssetLoaderService.h"
#include "UI/Controls/Translate.h"

namespace vettle {

void PrivacyPolicyPopup::DoInitialize() {
    _click.SetClip(Services().assetLoader.LoadNow<AudioClip>("Sounds/Press").Share());
    _acceptButton->OnClick([this] {
        _click.Play();
        _isAgreed = true;
    });
    Listen<&PrivacyPolicyPopup::ShowText>(Services().localization.onLanguageChanged);
    ShowText();
}

void PrivacyPolicyPopup::ShowText() {
    const auto coloured = [](const char* key) { return "<color=#00D1FF>" + Translate(key) + "</color>"; };
    _agreementText->text =
        Translate("feature_dlc_warning_agreement", coloured("feature_settings_btn_text_terms_of_use"),
                  coloured("common_btn_privacy_policy"));
}

Task<> PrivacyPolicyPopup::WaitForAgreementAsync() {
    co_await Until([this] { return _isAgreed; });
}

} // namespace vettle
