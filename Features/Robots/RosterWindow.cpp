#include "Features/Robots/RosterWindow.h"

#include "Services/GameServices.h"
#include "Services/Robots/RobotService.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/Windows/UIService.h"

namespace vettle {

void RosterWindow::OnStateOpening() {
    _createRobotButton->OnClick([this] {
        GivePressFeedback(GameSound::ClickTab);
        OpenRobotWindow(RobotWindowLayerType::CreateRobot);
    });
    _sortButton->OnClick([this] {
        GivePressFeedback(GameSound::Flip);
        _isSortDescendingEnabled = !_isSortDescendingEnabled;
        SortRobots();
    });
    Listen(_list->onPressed, [this](const std::shared_ptr<RobotContainer>& robot) {
        GivePressFeedback(GameSound::ClickTab);
        Services().robots.UpdateCurrentRobot(robot->Id());
        OpenRobotWindow(RobotWindowLayerType::Robot);
    });
    SortRobots();
    _list->Fill();
}

// The window above may have changed robots, and with them the bonus of the whole squad.
void RosterWindow::Enable() {
    _list->UpdateMarks();
    SortRobots();
}

void RosterWindow::SortRobots() {
    _list->Sort(_isSortDescendingEnabled);
    _sortButton->text = Translate(_isSortDescendingEnabled ? "common_btn_text_by_power_arrow_down"
                                                           : "common_btn_text_by_power_arrow_top");
}

RobotSortingMode RosterWindow::GetRobotSortingMode() const {
    return _isSortDescendingEnabled ? RobotSortingMode::ByPowerDescending : RobotSortingMode::ByPowerAscending;
}

void RosterWindow::OpenRobotWindow(RobotWindowLayerType layer) const {
    Services().ui.OpenWindow(UIId::RobotWindow, {.parameter = RobotWindowParameter{
                                                     .layerType = layer, .robotSortingMode = GetRobotSortingMode()}});
}

} // namespace vettle
