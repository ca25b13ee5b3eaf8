#include "Features/Robots/RobotSection.h"

#include "Features/Robots/RobotDisassemblePopup.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/GameServices.h"
#include "Services/Robots/RobotService.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/League/DefenceSquad.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Controls/PressFeedback.h"

namespace vettle {

void RobotSection::OnCreated() {
    _tabButton->OnClick([this] { OnTabPressed(); });
    for (RobotTabBase* const tab :
         std::initializer_list<RobotTabBase*>{&*_generalInfoTab, &*_abilitiesTab, &*_characteristicsTab}) {
        tab->TabButton().OnClick([this, tab] {
            if (tab == _activeTab) return;
            GivePressFeedback(GameSound::ClickTab);
            SwitchToTab(*tab);
        });
        tab->Deactivate();
    }
    _disassembleButton->OnClick([this] {
        GivePressFeedback(GameSound::ClickTab);
        DisassembleAsync();
    });
}

void RobotSection::OnInitialized(const RobotWindowParameter&) {
    _activeTab = &*_generalInfoTab;
    _tabButton->Dot().Refresh(); // never needs one
    Listen(Services().robots.onDefaultRobotChanged, [this](const auto&...) { OnRobotChanged(); });
    OnRobotChanged();
}

void RobotSection::OnSelectionChanged(bool isActivated) {
    if (!isActivated) return;
    Stage().handler.ShowParts(true, false, false);
    Stage().handler.UpdateCurrencyBar(false);
    Stage().robot.ClearHighlight();
    if (const auto robot = Services().robots.GetCurrentRobotContainer()) {
        Stage().robot.UpdateSkins(*robot);
        Stage().handler.Execute(robot, false, ModuleType::None, RobotSortingMode::None);
    }
    if (_activeTab) _activeTab->Activate();
}

void RobotSection::SwitchToTab(RobotTabBase& tab) {
    if (_activeTab) _activeTab->Deactivate();
    _activeTab = &tab;
    tab.Activate();
}

void RobotSection::OnRobotChanged() {
    _disassembleButton->SetActive(IsDisassemblePossible());
    if (_activeTab && _activeTab->IsShown()) _activeTab->Refresh();
}

// Neither the last robot nor the only one that defends the player in the league.
bool RobotSection::IsDisassemblePossible() {
    const auto robot = Services().robots.GetCurrentRobotContainer();
    PlayerModel* const player = Services().backend.PlayerUnchecked();
    if (!robot || !player || Services().robots.GetRobotContainersInOriginalOrder().size() < 2) return false;
    const List<Text> defenders = GetDefenceSquadRobots(*player);
    return defenders.Size() != 1 || defenders[0] != robot->Id();
}

Task<> RobotSection::DisassembleAsync() {
    const auto robot = Services().robots.GetCurrentRobotContainer();
    if (!robot) co_return;
    const auto answer = co_await Services().popups.EnqueueLast<RobotDisassemblePopup>({robot}).AwaitClosed();
    if (!answer.output) co_return;
    if (!Services().robots.TryRemoveRobot(robot->Id())) LogError("Failed to remove robot " + robot->Id().String());
    onReturnToSquad.Raise();
}

} // namespace vettle
