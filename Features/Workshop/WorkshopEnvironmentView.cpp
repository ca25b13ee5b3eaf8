#include "Features/Workshop/WorkshopEnvironmentView.h"

#include "Platform/Engine/Scene/NodeMotions.h"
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
    _middle = _unitViewHandlers[0].anchoredPosition;
    for (RobotPortrait* view : _unitViewHandlers) {
        view->isOnStage = true;
        view->SetActive(false);
        _standing.push_back({view});
    }
    _views.emplace(std::vector<RobotPortrait*>(_unitViewHandlers.begin(), _unitViewHandlers.end()));

    RobotService& robots = Services().robots;
    const auto arrange = [this] { Arrange(RobotSwitchDirection::None); };
    Listen(robots.onRobotsInitialized, arrange);
    Listen(robots.onRobotCreated, [arrange](const RobotPtr&) { arrange(); });
    Listen(robots.onRobotRemoved, [arrange](const RobotPtr&) { arrange(); });
    Listen<&WorkshopEnvironmentView::OnRobotUpdated>(robots.onRobotUpdated);
    Listen(robots.onDefaultRobotChanged,
           [this](const RobotPtr&, RobotSwitchDirection direction) { Arrange(direction); });
    Listen(Services().squads.onSquadUpdated, [arrange](int) { arrange(); });
    arrange();
}

void WorkshopEnvironmentView::OnRobotUpdated(const RobotPtr& robot) {
    if (RobotPortrait* const view = _views->TryGetExistingActiveHandler(robot->Id())) view->UpdateSkins(*robot);
}

// The current robot in the middle, the next one on its right, the one before on its left.
void WorkshopEnvironmentView::Arrange(RobotSwitchDirection direction) {
    const RobotContainers squad = Services().squads.GetSquadRobotContainers();
    _hologramRobotObject->SetActive(squad.empty());
    const RobotPtr current = Services().robots.GetCurrentRobotContainer();
    const auto found = std::ranges::find(squad, current);
    if (!squad.empty() && found == squad.end()) return; // the player looks at a robot outside the squad
    _currentRobot = squad.empty() ? nullptr : current;

    const auto count = std::ssize(squad);
    const auto position = found - squad.begin();
    std::vector<std::pair<RobotPtr, int>> expected;
    if (count >= 1) expected.emplace_back(current, 0);
    if (count >= 2) expected.emplace_back(squad[(position + 1) % count], 1);
    if (count >= 3) expected.emplace_back(squad[(position + count - 1) % count], -1);

    const auto placeOf = [&](const StandingRobot& standing) {
        return std::ranges::find(expected, standing.view->RobotId(), [](const auto& each) { return each.first->Id(); });
    };
    for (StandingRobot& standing : _standing)
        if (placeOf(standing) == expected.end()) Hide(standing);
    RobotContainers shown;
    for (const auto& [robot, place] : expected) shown.push_back(robot);
    _views->Assign(shown);
    const int step = direction == RobotSwitchDirection::Next ? -1 : direction == RobotSwitchDirection::Previous ? 1 : 0;
    for (StandingRobot& standing : _standing)
        if (const auto expectedThere = placeOf(standing); expectedThere != expected.end())
            ShowAt(standing, expectedThere->second, step);
    for (StandingRobot& standing : _standing)
        if (standing.place == 0) standing.view->SetSiblingIndex(_unitViewHandlers.Count()); // in front of the others
}

// A robot that changes sides fades out, and fades in at its new place.
void WorkshopEnvironmentView::ShowAt(StandingRobot& standing, int place, int step) {
    const std::optional<int> before = std::exchange(standing.place, place);
    if (before && *before + step == place) {
        if (step != 0) standing.motion.Start(MoveToPlace(standing, place));
        return;
    }
    Sequence way;
    if (before) way = FadeOut(standing, step);
    way.Call([this, view = standing.view, place, step] {
        Stance start = StanceAt(place);
        start.position = start.position - Vector3(static_cast<float>(step) * _robotMoveLength * 0.4f, 0);
        ApplyStance(*view, start);
        view->group.alpha = 0;
        view->SetActive(true);
    });
    way.Append(MoveToPlace(standing, place));
    standing.motion.Start(way);
}

void WorkshopEnvironmentView::Hide(StandingRobot& standing) {
    standing.place.reset();
    standing.motion.Kill();
    standing.view->SetActive(false);
}

Sequence WorkshopEnvironmentView::FadeOut(const StandingRobot& standing, int step) const {
    const Duration length = Seconds(_robotSwitchAnimationDuration / 2);
    RobotPortrait& view = *standing.view;
    const float way = static_cast<float>(step) * _robotMoveLength * 0.4f;
    Sequence leaving;
    leaving.Append(FadeTo(view, 0, length))
        .Join(MoveAxis(view, view.anchoredPosition, &Vector3::x, view.anchoredPosition->x + way, length));
    return leaving;
}

Motion WorkshopEnvironmentView::MoveToPlace(const StandingRobot& standing, int place) const {
    const Duration length = Seconds(_robotSwitchAnimationDuration);
    const Stance stance = StanceAt(place);
    RobotPortrait& view = *standing.view;
    Sequence going;
    going.Append(Move(view, view.anchoredPosition, stance.position, length))
        .Join(ScaleTo(view, stance.scale, length))
        .Join(Move(view, view.tint, stance.tint, length))
        .Join(FadeTo(view, 1, length));
    return going;
}

WorkshopEnvironmentView::Stance WorkshopEnvironmentView::StanceAt(int place) const {
    if (place == 0) return {.position = _middle, .scale = 1, .tint = {}};
    const Vector3 offset(static_cast<float>(place) * _robotMoveLength, _neighbourHeight);
    return {_middle + offset, _neighbourScale, _neighbourTint};
}

void WorkshopEnvironmentView::ApplyStance(RobotPortrait& view, const Stance& stance) {
    view.anchoredPosition = stance.position;
    view.scale = Vector3(stance.scale, stance.scale, 1);
    view.tint = stance.tint;
}

} // namespace vettle
