#include "Features/Workshop/SettingsWindow.h"

#include "Architecture/Audio/AudioService.h"
#include "Architecture/Device/VibrationService.h"
#include "Architecture/GameServices.h"
#include "Architecture/Localization/LocalizationService.h"
#include "Architecture/Support/SupportHelper.h"
#include "Features/Start/Support.h"
#include "Platform/Device/Device.h"
#include "SharedCode/Config/SharedGameConfig.h"

namespace vettle {

// The new state holds for the click that sets it, too: who switches the sounds off hears none.
void SettingsWindow::OnStateOpening() {
    GameServices& services = Services();
    _soundsToggle->SetWithoutNotice(services.audio.GetSoundState());
    _soundsToggle->changed.Add([this](bool isOn) {
        Services().audio.SetSoundState(isOn);
        ButtonClick();
    });
    _vibrationToggle->SetWithoutNotice(services.vibration.GetVibrationState());
    _vibrationToggle->changed.Add([this](bool isOn) {
        Services().vibration.SetVibrationState(isOn);
        ButtonClick();
    });
    _supportButton->OnClick([this] {
        ButtonClick();
        OpenSupportForm();
    });
    _copyPlayerId->OnClick([this] {
        ButtonClick();
        Services().device.system.SetClipboard(_playerIdText->text);
    });
    _playerIdText->text = PlayerIdText();
    _versionText->text = services.device.system.version;
    AddLanguages();
    ShowLanguage();
    Listen<&SettingsWindow::ShowLanguage>(services.localization.onLanguageChanged);
}

void SettingsWindow::AddLanguages() {
    for (const LanguageInfo& language : Services().localization.GetAvailableLanguages()) {
        TwoStatesButton& button = _languageButton.Instantiate(*_languages);
        button.text = language.displayName.String();
        button.OnClick([this, id = language.languageId] {
            ButtonClick();
            Services().localization.SetLanguage(id);
        });
        _languageButtons.emplace_back(language.languageId.String(), &button);
    }
}

void SettingsWindow::ShowLanguage() {
    const Language* const active = Services().localization.ActiveLanguage();
    for (const auto& [id, button] : _languageButtons)
        button->SetSubViewsState(active && active->languageId.String() == id);
}

} // namespace vettle
