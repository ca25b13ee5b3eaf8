#include "UI/Notices/TaskNotificationView.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/Texts/Amounts.h"

namespace vettle {

void TaskNotificationView::Show(const TaskNotificationPayload& payload) {
    _title->text = payload.taskName;
    _description->text = payload.task.text;
    _image->sprite = payload.task.icon.String();
    _targetProgression = payload.progress;
    ShowProgress(1);
    SetNumberOfNotifications(0);
}

void TaskNotificationView::SetNumberOfNotifications(int count) {
    _content->SetActive(count > 0);
    _numberOfTasks->text = std::to_string(count);
}

void TaskNotificationView::ShowProgress(double share) {
    _progressImage->fillAmount = static_cast<float>(share);
    _tick->SetActive(share >= 1);
    _progress->text =
        FormattedAmount(static_cast<int>(_targetProgression * share)) + "/" + FormattedAmount(_targetProgression);
}

void TaskNotificationView::PlayProgressAnimation() {
    ShowProgress(0);
    Sequence counting;
    counting.Pause(Seconds(_animationDelayOffset));
    counting.Append(
        Motion(Seconds(_animationDuration), [this](double share) { ShowProgress(share); }).With(Ease::Linear));
    _counting.Start(Motion(counting).Of(TargetOf(*this)));
}

} // namespace vettle
