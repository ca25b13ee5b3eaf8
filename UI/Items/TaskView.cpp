#include "UI/Items/TaskView.h"

#include "Services/GameServices.h"
#include "Services/Texts/Amounts.h"
#include "UI/Items/ShowEither.h"

namespace vettle {

void TaskView::RefreshView(const TaskModelBase& task) {
    RefreshProgressBarInfo(task);
    ShowEither(*_completed, *_inProgress, task.IsCompleted());
    TaskDescription description = DescribeTask(task, *_data, Services().localization);
    _taskDescriptionText->text = std::move(description.text);
    _taskIcon->sprite = description.icon.String();
    OnRefreshView(task);
}

void TaskView::RefreshProgressBarInfo(const TaskModelBase& task) {
    const int target = GetTarget(task);
    if (target == 0) return;
    _progressBarText->text = FormattedAmount(GetProgressForView(task)) + "/" + FormattedAmount(target);
    _progressBarImage->fillAmount = GetCompletionPercentageForView(task);
}

} // namespace vettle
