#include "Features/Settings/UILocalizationSettings.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/GameServices.h"
#include "Services/Sound/AudioService.h"
#include "Services/Texts/LocalizationService.h"
#include "SharedCode/Config/GameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "UI/PopUps/PopupService.h"

namespace vettle {

void UILocalizationSettings::OnCreated() {
    _languagesButton->OnClick([this] {
        Services().audio.PlaySound(GameSound::ClickDefault);
        Services().popups.EnqueueLast<LanguagesPopUp>({_chosen});
    });
    Listen<&UILocalizationSettings::UpdateLanguageName>(Services().localization.onLanguageChanged);
    UpdateLanguageName();
}

void UILocalizationSettings::UpdateLanguageName() {
    if (const LanguageInfo* const language = Services().localization.GetCurrentLanguageInfo())
        _languageText->text = language->displayName.String();
}

void LanguagesPopUp::DoInitialize() {
    for (const LanguageInfo& language : Services().localization.GetAvailableLanguages())
        AddButton(language.languageId, language.displayName.String());
    if (const Language* const active = Services().localization.ActiveLanguage()) ShowActive(active->languageId);
    _warningHolder->scale = Vector3{0, 0, 1};
    CloseOn(*_closeButton);
}

void LanguagesPopUp::AddButton(LanguageId id, std::string name) {
    TwoStatesButton& button = _languageButton.Instantiate(_languages->Content());
    button.text = std::move(name);
    button.OnClick([this, id] { Choose(id); });
    _buttons.emplace_back(id, &button);
}

void LanguagesPopUp::Choose(const LanguageId& id) {
    Services().audio.PlaySound(GameSound::ClickDefault);
    if (*payload.chosen == id) return ShowWarning();
    *payload.chosen = id;
    Services().localization.SetLanguage(id);
    ShowActive(id);
    HideWarning();
}

void LanguagesPopUp::ShowActive(const LanguageId& id) {
    for (const auto& [language, button] : _buttons) button->SetSubViewsState(language == id);
}

void LanguagesPopUp::ShowWarning() {
    _warningHolder->scale = Vector3{0, 0, 1};
    Sequence showing;
    showing.Append(ScaleTo(*_warningHolder, 1, Seconds(GameConfig::DurationAnim)));
    showing.Pause(Seconds(_warningHideDelay));
    showing.Append(ScaleTo(*_warningHolder, 0, Seconds(GameConfig::DurationAnim)));
    _warning.Start(showing);
}

void LanguagesPopUp::HideWarning() { _warning.Start(ScaleTo(*_warningHolder, 0, Seconds(GameConfig::DurationAnim))); }

} // namespace vettle
