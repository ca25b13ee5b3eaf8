#include "Features/Workshop/WorkshopEnvironmentView.h"

#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Services/GameServices.h"
#include "Services/Robots/SquadService.h"

namespace vettle {

WorkshopEnvironmentView& CreateWorkshopEnvironmentView() {
    return Build<WorkshopEnvironmentView>(Stage::Current().scenes.Active(), "WorkshopEnvironmentView");
}

void WorkshopEnvironmentView::OnCreated() {
    Attach<Canvas>().layer = SortingLayer::Background;
    _views.emplace(std::vector<RobotPortrait*>(_unitViewHandlers.begin(), _unitViewHandlers.end()));
    for (RobotPortrait* view : _unitViewHandlers) {
        view->isOnStage = true;
        view->FadeOutRobot({});
    }

    using Self = WorkshopEnvironmentView;
    RobotService& robots = Services().robots;
    Listen<&Self::ShowCurrentRobot>(robots.onRobotsInitialized);
    Listen<&Self::OnRobotCreated>(robots.onRobotCreated);
    Listen<&Self::OnRobotUpdated>(robots.onRobotUpdated);
    Listen(robots.onRobotRemoved, [this](const RobotPtr&) { RefreshHologram(); });
    Listen<&Self::OnDefaultRobotChanged>(robots.onDefaultRobotChanged);
    Listen<&Self::OnSquadUpdated>(Services().squads.onSquadUpdated);
    ShowCurrentRobot();
}

void WorkshopEnvironmentView::ShowCurrentRobot() {
    OnDefaultRobotChanged(Services().robots.GetCurrentRobotContainer(), RobotSwitchDirection::None);
}

void WorkshopEnvironmentView::OnDefaultRobotChanged(const RobotPtr& robot, RobotSwitchDirection direction) {
    if (robot)
        SwitchTo(robot, direction);
    else
        ClearStage();
}

void WorkshopEnvironmentView::OnRobotCreated(const RobotPtr& robot) { SwitchTo(robot, RobotSwitchDirection::None); }

void WorkshopEnvironmentView::OnRobotUpdated(const RobotPtr& robot) {
    if (robot->Id() == Services().robots.GetCurrentRobotId()) SwitchTo(robot, RobotSwitchDirection::None);
}

void WorkshopEnvironmentView::OnSquadUpdated(int) {
    if (IsSquadEmpty()) ClearStage();
}

void WorkshopEnvironmentView::SwitchTo(const RobotPtr& robot, RobotSwitchDirection direction) {
    if (!Services().squads.IsRobotInSquadById(robot->Id())) return;
    RefreshHologram();
    if (!IsSquadEmpty()) _update.Start([&] { return UpdateRobotViewAsync(robot, direction); });
}

// Which may be there already, or on its way out.
Task<> WorkshopEnvironmentView::UpdateRobotViewAsync(RobotPtr robot, RobotSwitchDirection direction) {
    using enum RobotSwitchDirection;
    const Duration length = Seconds(_robotSwitchAnimationDuration);
    const float side = direction == Next ? _robotMoveLength : direction == Previous ? -_robotMoveLength : 0;
    RobotPortrait* const shown = FindCurrentView();
    const bool turnsBack = _leavingDirection != None && _leavingDirection != direction;
    const bool stays = shown && shown->RobotId() == robot->Id() && (turnsBack || direction == None);
    if (shown && !stays) {
        _leavingDirection = direction;
        shown->FadeOutRobot(length);
        shown->MoveRobotView(-side, length);
        co_await Delay(length);
    }
    _leavingDirection = None;
    _currentRobot = robot;
    RobotPortrait& view = _views->SwitchToRobot(robot);
    if (!stays) view.MoveRobotView(side, {});
    view.FadeInRobot(length);
    view.MoveRobotView(0, length);
}

void WorkshopEnvironmentView::ClearStage() {
    _update.End();
    _leavingDirection = RobotSwitchDirection::None;
    if (RobotPortrait* const shown = FindCurrentView()) shown->FadeOutRobot({});
    _currentRobot = nullptr;
    RefreshHologram();
}

RobotPortrait* WorkshopEnvironmentView::FindCurrentView() const {
    return _currentRobot ? _views->TryGetExistingActiveHandler(_currentRobot->Id()) : nullptr;
}

bool WorkshopEnvironmentView::IsSquadEmpty() {
    const SquadService& squads = Services().squads;
    return squads.GetSquadRobotsCount(squads.GetActiveSquadIndex()) == 0;
}

void WorkshopEnvironmentView::RefreshHologram() { _hologramRobotObject->SetActive(IsSquadEmpty()); }

} // namespace vettle
