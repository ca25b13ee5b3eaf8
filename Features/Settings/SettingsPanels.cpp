#include "Features/Settings/SettingsPanels.h"

#include "Features/Accounts/AccountDeletionPopup.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/Analytics/AnalyticsSenderService.h"
#include "Services/Device/Addresses.h"
#include "Services/Device/SupportHelper.h"
#include "Services/GameServices.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/PopUps/PopupService.h"

namespace vettle {

void PlaySettingsClick() { GivePressFeedback(GameSound::ClickDefault, HapticPreset::LightImpact); }

// The new state also applies to the click itself: a player who switches the sounds off hears no click.
void UISettingsPanel::OnCreated() {
    const GameServices& services = Services();
    _soundsToggle->SetWithoutEvent(services.audio.GetSoundState());
    _soundsToggle->changed.Add([](bool isOn) {
        Services().audio.SetSoundState(isOn);
        PlaySettingsClick();
    });
    _musicToggle->SetWithoutEvent(services.audio.GetMusicState());
    _musicToggle->changed.Add<&UISettingsPanel::SwitchMusic>(*this);
    _vibrationToggle->SetWithoutEvent(services.vibration.GetVibrationState());
    _vibrationToggle->changed.Add([](bool isOn) {
        Services().vibration.SetVibrationState(isOn);
        PlaySettingsClick();
    });
}

void UISettingsPanel::SwitchMusic(bool isOn) {
    AudioService& audio = Services().audio;
    audio.SetMusicState(isOn);
    if (isOn) {
        audio.PlayMenuMusic();
    } else {
        audio.StopMusic();
        audio.StopAmbience();
    }
    PlaySettingsClick();
}

static void OpenPageOnClick(Button& button, Text Addresses::* page) {
    button.OnClick([page] {
        PlaySettingsClick();
        Services().device.system.OpenAddress((Addresses::Read().*page).String());
    });
}

void UIInfoPanel::OnCreated() {
    OpenPageOnClick(*_communityButton, &Addresses::community);
    OpenPageOnClick(*_termsOfUseButton, &Addresses::termsOfUse);
    OpenPageOnClick(*_privacyButton, &Addresses::privacyPolicy);
    _supportButton->OnClick([] {
        PlaySettingsClick();
        OpenSupportForm();
    });
    _adsPrivacySettingsButton->OnClick([this] {
        PlaySettingsClick();
        Services().analytics.ShowPrivacyOptionsForm([panel = Handle<UIInfoPanel>(*this)] {
            if (panel) panel->RefreshPrivacyButton();
        });
    });
    _deleteAccountButton->OnClick([this] { AskForDeletion(); });
    RefreshPrivacyButton();
}

void UIInfoPanel::RefreshPrivacyButton() {
    _adsPrivacySettingsButton->SetActive(Services().analytics.IsAdsPrivacyOptionsRequired());
}

void UIInfoPanel::AskForDeletion() const {
    PlaySettingsClick();
    if (const auto info = Services().accountDeletion.GetDeletionInfo())
        Services().popups.EnqueueLast<AccountDeletionPopup>({*info});
    else
        LogError("[UIInfoPanel] Account deletion info isn't available, user shouldn't be able to click on buttons");
}

} // namespace vettle
