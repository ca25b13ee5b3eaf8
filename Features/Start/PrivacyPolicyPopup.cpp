#include "Features/Start/PrivacyPolicyPopup.h"

#include "Platform/Engine/Core/Waits.h"
#include "Services/Assets/AssetLoaderService.h"
#include "Services/Device/Addresses.h"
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
    const auto link = [](const char* key, const Text& address) {
        return Format("<link={0}><color=#00D1FF>{1}</color></link>", address, Translate(key));
    };
    const Addresses addresses = Addresses::Read();
    _agreementText->text =
        Translate("feature_dlc_warning_agreement", link("feature_settings_btn_text_terms_of_use", addresses.termsOfUse),
                  link("common_btn_privacy_policy", addresses.privacyPolicy));
}

Task<> PrivacyPolicyPopup::WaitForAgreementAsync() {
    co_await Until([this] { return _isAgreed; });
}

} // namespace vettle
