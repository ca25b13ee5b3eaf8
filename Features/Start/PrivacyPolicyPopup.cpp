#include "Features/Start/PrivacyPolicyPopup.h"

#include "Architecture/Assets/AssetLoaderService.h"
#include "Architecture/GameServices.h"
#include "Architecture/Localization/LocalizationService.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Values/Format.h"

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
    const LocalizationService& localization = Services().localization;
    const auto coloured = [&](const char* key) {
        return "<color=#00D1FF>" + localization.GetTextByKey(key) + "</color>";
    };
    _agreementText->text =
        Format(localization.GetTextByKey("feature_dlc_warning_agreement"),
               coloured("feature_settings_btn_text_terms_of_use"), coloured("common_btn_privacy_policy"));
}

Task<> PrivacyPolicyPopup::WaitForAgreementAsync() {
    co_await Until([this] { return _isAgreed; });
}

} // namespace vettle
