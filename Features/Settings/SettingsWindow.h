#pragma once

#include "Features/Settings/SettingsPanels.h"
#include "Features/Settings/UILocalizationSettings.h"
#include "Features/Settings/UISocialsPanel.h"
#include "UI/Items/PlayerPanel.h"
#include "UI/Robots/RobotPortrait.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

// Sound, language, the player's profile, sign-ins and help.
class SettingsWindow : public WindowBase {
private:
    void OnStateOpening() override;
    void CopyPlayerId();

    Part<UISettingsPanel> _settingsPanel{this, "settingsPanel"};
    Part<UILocalizationSettings> _localizationSettings{this, "localizationSettings"};
    Part<RobotPortrait> _portrait{this, "portrait"};
    Part<UIPlayerProfileComponent> _profile{this, "profile"};
    Part<Label> _playerIdText{this, "playerIdText"};
    Part<Button> _copyPlayerId{this, "copyPlayerId"};
    Part<UISocialsPanel> _socialsPanel{this, "socialsPanel"};
    Part<UIInfoPanel> _infoPanel{this, "infoPanel"};
    Part<Label> _versionText{this, "versionText"};
    Running _tickOnCopyButton;
};

} // namespace vettle
