#pragma once

#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/Toggle.h"
#include "UI/Controls/TwoStatesButton.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

struct LanguageId;

class SettingsWindow : public WindowBase {
private:
    void OnStateOpening() override;
    void SwitchMusic(bool isOn);
    void AddLanguages();
    void ShowLanguage();

    Part<Label> _title{this, "title"};
    Part<Toggle> _soundsToggle{this, "soundsToggle"};
    Part<Toggle> _musicToggle{this, "musicToggle"};
    Part<Toggle> _vibrationToggle{this, "vibrationToggle"};
    Part<View> _languages{this, "languages"};
    Template<TwoStatesButton> _languageButton{this, "languageButton"};
    Part<Button> _supportButton{this, "supportButton"};
    Part<Label> _playerIdText{this, "playerIdText"};
    Part<Button> _copyPlayerId{this, "copyPlayerId"};
    Part<Label> _versionText{this, "versionText"};
    Running _copied;

    std::vector<std::pair<std::string, TwoStatesButton*>> _languageButtons; // by the language's id
};

} // namespace vettle
