#include "Features/Workshop/PlayerWindow.h"

#include "Features/Workshop/ChangeUserNamePopUp.h"
#include "Services/Robots/RobotContainer.h"
#include "Services/Robots/SquadService.h"
#include "Services/Scene/FrameService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerRequests.h"
#include "SharedCode/Player/PlayerSettingActions.h"
#include "SharedCode/Robots/RobotsData.h"
#include "UI/Items/KeepUpToDate.h"
#include "UI/PopUps/PopupService.h"

namespace vettle {

void PlayerWindow::OnStateOpening() {
    _changeNameButton->OnClick([] { Services().popups.EnqueueLast<ChangeUserNamePopUp>(); });
    KeepUpToDate<&PlayerWindow::SetupInfo, PlayerNameChangedMessage>(*this);
    SetupInfo();
    SetupFrame();
}

void PlayerWindow::SetupInfo() {
    const PlayerModel& player = Services().backend.Player();
    _namePlayer->text = player.playerName.String();
    _playersPowerText->text = FormattedAmount(GetSquadPower(Services().squads.GetSquadRobotContainers()));
    _numbersOfRobotsText->text = std::to_string(player.Robots().robots.Size());
    _numbersOfModulesText->text = std::to_string(player.Inventory().modules.Size());
}

void PlayerWindow::SetupFrame() {
    constexpr ProfileFrameType kFrame = ProfileFrameType::BetaPlayerFrame;
    const FrameService& frames = Services().frames;
    if (!HasItem(frames.GetAcquiredFramesTypes(), kFrame)) return;
    const bool isNew = frames.GetSelectedFrameType() != kFrame;
    if (isNew) (void)Services().backend.ExecuteAction(Poly<PlayerActionRoot>(SelectProfileFrameAction(kFrame)));
    _frameChanger->SetFrame(isNew);
}

} // namespace vettle
