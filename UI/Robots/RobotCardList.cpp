#include "UI/Robots/RobotCardList.h"

#include "Services/GameServices.h"
#include "Services/Robots/RobotService.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "UI/Controls/DeliberateTaps.h"

namespace vettle {

void RobotCardList::OnCreated() {
    Listen<&RobotCardList::OnRobotRemoved>(Services().robots.onRobotRemoved);
    Listen(Services().robots.onRobotCreated, [this](const RobotPtr& robot) {
        CreateCard(robot);
        Sort();
    });
}

void RobotCardList::Fill() {
    for (UIRobotCardItem* const card : std::exchange(_cards, {})) card->Destroy();
    _filling.Start([this] { return FillAsync(); });
}

Task<> RobotCardList::FillAsync() {
    RobotContainers robots = Services().robots.GetRobotContainers();
    std::ranges::stable_sort(robots, std::greater(), [](const RobotPtr& robot) { return robot->GetTotalPower(); });
    for (const RobotPtr& robot : robots) {
        CreateCard(robot);
        Sort();
        co_await Delay(std::chrono::milliseconds(_robotAppearDelay));
    }
}

// Does nothing if the robot has a card: the robot may have been built while the list was filled.
void RobotCardList::CreateCard(const RobotPtr& robot) {
    const auto isSame = [&](const UIRobotCardItem* card) { return card->GetRobotContainer()->Id() == robot->Id(); };
    if (std::ranges::any_of(_cards, isSame)) return;
    auto& card = Build<UIRobotCardItem>(_scroll->Content(), "robot");
    card.Initialize(robot);
    card.SetSelectionState(isSelected && isSelected(robot));
    card.SetEnergyState(_showsEnergy);
    IgnoreSecondTap(card); // in a squad, it would undo the first
    card.OnClick([this, &card] { onPressed.Raise(card.GetRobotContainer()); });
    _cards.push_back(&card);
}

void RobotCardList::OnRobotRemoved(const RobotPtr& robot) {
    const auto isSame = [&](const UIRobotCardItem* card) { return card->GetRobotContainer()->Id() == robot->Id(); };
    const auto card = std::ranges::find_if(_cards, isSame);
    if (card == _cards.end()) return;
    (*card)->Destroy();
    _cards.erase(card);
    UpdateMarks();
}

void RobotCardList::Sort(bool isStrongestFirst) {
    _isStrongestFirst = isStrongestFirst;
    Sort();
}

// Robots of equal power keep the order in which their cards were created.
void RobotCardList::Sort() {
    const auto power = [](const UIRobotCardItem* card) { return card->GetRobotContainer()->GetTotalPower(); };
    std::vector<UIRobotCardItem*> sorted = _cards;
    if (_isStrongestFirst)
        std::ranges::stable_sort(sorted, std::greater(), power);
    else
        std::ranges::stable_sort(sorted, std::less(), power);
    Arrange(sorted);
}

void RobotCardList::SortByLevel() {
    std::vector<UIRobotCardItem*> sorted = _cards;
    std::ranges::stable_sort(sorted, std::greater(),
                             [](const UIRobotCardItem* card) { return card->GetRobotContainer()->Data().level; });
    Arrange(sorted);
}

void RobotCardList::Arrange(const std::vector<UIRobotCardItem*>& sorted) {
    for (UIRobotCardItem* const card : sorted) card->SetSiblingIndex(std::numeric_limits<int>::max());
}

void RobotCardList::UpdateMarks() {
    for (UIRobotCardItem* const card : _cards) {
        card->SetSelectionState(isSelected && isSelected(card->GetRobotContainer()));
        card->UpdateDefenceState();
        card->UpdateCharacteristics();
    }
}

} // namespace vettle
