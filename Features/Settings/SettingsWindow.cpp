#include "Features/Settings/SettingsWindow.h"

#include "Platform/Device/Device.h"
#include "Platform/Values/Format.h"
#include "Services/GameServices.h"
#include "Services/Robots/RobotService.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Controls/Translate.h"

namespace vettle {

void SettingsWindow::OnStateOpening() {
    if (const auto robot = Services().robots.GetCurrentRobotContainer()) _portrait->UpdateSkins(*robot);
    _playerIdText->text = std::to_string(Services().backend.Player().playerId.value);
    _versionText->text = Translate("settings_text_version", Services().device.system.version);
    _copyPlayerId->OnClick([this] { CopyPlayerId(); });
}

void SettingsWindow::CopyPlayerId() {
    PlaySettingsClick();
    Services().device.system.SetClipboard(_playerIdText->text);
    _copyPlayerId->sprite = "check-bold good";
    _tickOnCopyButton = Running(CallLater(Seconds(2), [this] { _copyPlayerId->sprite = "content-copy"; }));
}

} // namespace vettle
