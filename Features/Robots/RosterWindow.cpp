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
    Listen<&RosterWindow::OnRobotRemoved>(Services().robots.onRobotRemoved);
    Listen(Services().robots.onRobotCreated, [this](const RobotPtr& robot) {
        CreateCard(robot);
        SortRobots();
    });
    SortRobots();
    FillAsync();
}

Task<> RosterWindow::FillAsync() {
    for (const RobotPtr& robot : Services().robots.GetRobotContainers()) {
        CreateCard(robot);
        SortRobots();
        co_await Delay(std::chrono::milliseconds(_robotAppearDelay));
    }
}

// Unless it has one: it may have been created while the list was filled.
void RosterWindow::CreateCard(const RobotPtr& robot) {
    const auto isHis = [&](const UIRobotCardItem* card) { return card->GetRobotContainer()->Id() == robot->Id(); };
    if (std::ranges::any_of(_cards, isHis)) return;
    auto& card = Build<UIRobotCardItem>(_list->Content(), "robot");
    card.Initialize(robot);
    card.OnClick([this, &card] {
        GivePressFeedback(GameSound::ClickTab);
        Services().robots.UpdateCurrentRobot(card.GetRobotContainer()->Id());
        OpenRobotWindow(RobotWindowLayerType::Robot);
    });
    _cards.push_back(&card);
}

void RosterWindow::OnRobotRemoved(const RobotPtr& robot) {
    const auto isHis = [&](const UIRobotCardItem* card) { return card->GetRobotContainer()->Id() == robot->Id(); };
    const auto card = std::ranges::find_if(_cards, isHis);
    if (card == _cards.end()) return;
    (*card)->Destroy();
    _cards.erase(card);
    SortRobots();
}

// Equal ones stay as they were made.
void RosterWindow::SortRobots() {
    const auto power = [](const UIRobotCardItem* card) { return card->GetRobotContainer()->GetTotalPower(); };
    std::vector<UIRobotCardItem*> sorted = _cards;
    if (_isSortDescendingEnabled)
        std::ranges::stable_sort(sorted, std::greater(), power);
    else
        std::ranges::stable_sort(sorted, std::less(), power);
    for (UIRobotCardItem* const card : sorted) card->SetSiblingIndex(std::numeric_limits<int>::max());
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
