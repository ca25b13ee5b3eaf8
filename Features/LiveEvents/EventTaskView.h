#pragma once

#include "Platform/Engine/UI/Button.h"
#include "Services/StaticData/CommonStaticData.h"
#include "UI/Items/TaskView.h"

namespace vettle {

struct CurrencyStaticData;

// A task of an event with the points that it gives. A tap on the points explains them.
class EventTaskView : public TaskView {
public:
    void ShowPoints(const CurrencyStaticData& look, int amount, bool isReceived);

private:
    Part<Button> _pointsButton{this, "pointsButton"};
    Part<Label> _pointsText{this, "pointsText", Required, "pointsButton"};
    Part<Image> _pointsIcon{this, "pointsIcon", Required, "pointsButton"};
};

// Replaces the rows in `place`. Open tasks come first, and the most advanced one leads.
template <std::derived_from<EventTaskView> Row, class Tasks>
void ShowEventTasks(const Tasks& tasks, const CurrencyStaticData& points, const Template<Row>& row, Node& place) {
    for (Row* const old : place.FindAllBelow<Row>()) old->DestroyAtOnce();
    std::vector<const std::remove_cvref_t<decltype(**tasks.begin())>*> sorted;
    for (const auto& task : tasks) sorted.push_back(&*task);
    std::ranges::stable_sort(sorted, {}, [](const TaskModelBase* task) {
        return std::pair(task->IsCompleted(), -GetCompletionPercentageForView(*task));
    });
    for (const auto* const task : sorted) {
        Row& view = row.Instantiate(place);
        view.Construct(*StaticData().tasksAndModifiers);
        view.RefreshView(*task);
        view.ShowPoints(points, task->rewardPointsAmount, task->IsCompleted());
    }
}

} // namespace vettle
