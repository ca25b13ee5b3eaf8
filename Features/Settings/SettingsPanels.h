#pragma once

#include "Platform/Engine/UI/Toggle.h"

namespace vettle {

void PlaySettingsClick(); // plays the sound and the vibration of a click

// Switches for sounds, music and vibration.
class UISettingsPanel : public View {
private:
    void OnCreated() override;
    void SwitchMusic(bool isOn);

    Part<Toggle> _soundsToggle{this, "soundsToggle"};
    Part<Toggle> _musicToggle{this, "musicToggle"};
    Part<Toggle> _vibrationToggle{this, "vibrationToggle"};
};

// Links to the support, the community and the legal texts, and the deletion of the account.
class UIInfoPanel : public View {
private:
    void OnCreated() override;
    void RefreshPrivacyButton();
    void AskForDeletion() const;

    Part<View> _links{this, "links"};
    Part<Button> _supportButton{this, "supportButton", Required, "links"};
    Part<Button> _communityButton{this, "communityButton", Required, "links"};
    Part<Button> _termsOfUseButton{this, "termsOfUseButton", Required, "links"};
    Part<Button> _privacyButton{this, "privacyButton", Required, "links"};
    Part<Button> _adsPrivacySettingsButton{this, "adsPrivacySettingsButton", Required, "links"};
    Part<Button> _deleteAccountButton{this, "deleteAccountButton"};
};

} // namespace vettle
