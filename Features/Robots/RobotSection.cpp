#include "Features/Robots/RobotSection.h"

#include "Features/Robots/Modules/HandleActionOutcome.h"
#include "Features/Robots/RobotDisassemblePopup.h"
#include "Services/GameServices.h"
#include "Services/Robots/RobotService.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/League/DefenceSquad.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Controls/PressFeedback.h"

namespace vettle {

void RobotSection::OnCreated() {
    RobotWindowSection::OnCreated();
    _tabs.Construct({&*_generalInfoTab, &*_abilitiesTab, &*_characteristicsTab});
    _disassembleButton->OnClick([this] {
        GivePressFeedback(GameSound::ClickTab);
        DisassembleAsync();
    });
}

void RobotSection::OnInitialized(const RobotWindowParameter&) {
    _tabButton->Dot().Refresh(); // this section has no red dot
    Listen(Services().robots.onDefaultRobotChanged, [this](const auto&...) { OnRobotChanged(); });
    OnRobotChanged();
}

void RobotSection::OnSelectionChanged(bool isActivated) {
    if (!isActivated) return;
    Stage().handler.ShowParts({.robotInfo = true});
    Stage().handler.AllowSwitching(true);
    Stage().handler.UpdateCurrencyBar(false);
    Stage().robot.ClearHighlight();
    if (const auto robot = Services().robots.GetCurrentRobotContainer()) {
        Stage().robot.UpdateSkins(*robot);
        Stage().handler.ReplaceRobot(robot);
    }
    _disassembleButton->SetActive(IsDisassemblePossible());
    _tabs.Chosen().Activate();
}

void RobotSection::OnRobotChanged() {
    _disassembleButton->SetActive(IsDisassemblePossible());
    if (_tabs.Chosen().IsShown()) _tabs.Chosen().Refresh();
}

// The player can't disassemble the last robot, or the only one in the league's defence squad.
bool RobotSection::IsDisassemblePossible() {
    const auto robot = Services().robots.GetCurrentRobotContainer();
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    if (!robot || !player || Services().robots.GetRobotContainersInOriginalOrder().size() < 2) return false;
    const List<Text> defenders = GetDefenceSquadRobots(*player);
    return defenders.Size() != 1 || defenders[0] != robot->Id();
}

Task<> RobotSection::DisassembleAsync() {
    const auto robot = Services().robots.GetCurrentRobotContainer();
    if (!robot) co_return;
    const auto answer = co_await Services().popups.EnqueueLast<RobotDisassemblePopup>({robot}).AwaitClosed();
    if (!answer.output) co_return;
    HandleActionOutcome(Services().robots.TryRemoveRobot(robot->Id()));
    onReturnToSquad.Raise();
}

} // namespace vettle
