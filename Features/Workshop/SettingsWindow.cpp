#include "Features/Workshop/SettingsWindow.h"

#include "Platform/Device/Device.h"
#include "Services/Device/SupportHelper.h"
#include "Services/Device/VibrationService.h"
#include "Services/GameServices.h"
#include "Services/Session/BackendClient.h"
#include "Services/Sound/AudioService.h"
#include "Services/Texts/LocalizationService.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

static void Click() {
    Services().audio.PlaySound(GameSound::ClickDefault);
    Services().vibration.Vibrate();
}

// The new state holds for the click that sets it, too: who switches the sounds off hears none.
void SettingsWindow::OnStateOpening() {
    GameServices& services = Services();
    _soundsToggle->SetWithoutNotice(services.audio.GetSoundState());
    _soundsToggle->changed.Add([](bool isOn) {
        Services().audio.SetSoundState(isOn);
        Click();
    });
    _musicToggle->SetWithoutNotice(services.audio.GetMusicState());
    _musicToggle->changed.Add<&SettingsWindow::SwitchMusic>(*this);
    _vibrationToggle->SetWithoutNotice(services.vibration.GetVibrationState());
    _vibrationToggle->changed.Add([](bool isOn) {
        Services().vibration.SetVibrationState(isOn);
        Click();
    });
    _supportButton->OnClick([] {
        Click();
        OpenSupportForm();
    });
    _copyPlayerId->OnClick([this] {
        Click();
        Services().device.system.SetClipboard(_playerIdText->text);
        _copyPlayerId->sprite = "check-bold good";
        _copied = Running(CallLater(Seconds(2), [this] { _copyPlayerId->sprite = "content-copy"; }));
    });
    _playerIdText->text = std::to_string(services.backend.Player().playerId.value);
    _versionText->text = services.device.system.version;
    AddLanguages();
    ShowLanguage();
    Listen<&SettingsWindow::ShowLanguage>(services.localization.onLanguageChanged);
}

void SettingsWindow::SwitchMusic(bool isOn) {
    AudioService& audio = Services().audio;
    audio.SetMusicState(isOn);
    if (isOn) {
        audio.PlayMenuMusic();
    } else {
        audio.StopMusic();
        audio.StopAmbience();
    }
    Click();
}

void SettingsWindow::AddLanguages() {
    for (const LanguageInfo& language : Services().localization.GetAvailableLanguages()) {
        TwoStatesButton& button = _languageButton.Instantiate(*_languages);
        button.text = language.displayName.String();
        button.OnClick([id = language.languageId] {
            Click();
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
