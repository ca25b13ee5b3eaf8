#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "Services/Player/TaskDescriptions.h"

namespace vettle {

struct TaskNotificationPayload {
    std::string taskName; // the name of the task's event
    TaskDescription task;
    int progress = 0; // equal to the target, because the task is completed
};

// The notice of one completed task.
class TaskNotificationView : public Button {
public:
    void Show(const TaskNotificationPayload& payload);
    void SetNumberOfNotifications(int count); // the size of the group; 0 hides the number
    void PlayProgressAnimation();             // counts up from 0
    bool IsCounted() const { return _tick->IsActiveSelf(); }

private:
    void ShowProgress(double share);

    Setting<float> _animationDelayOffset{this, "animationDelayOffset", 1};
    Setting<float> _animationDuration{this, "animationDuration", 1.5f};
    Part<Image> _image{this, "image"};
    Part<Label> _title{this, "title"};
    Part<Label> _description{this, "description"};
    Part<Image> _progressWell{this, "progressWell"};
    Part<Image> _progressImage{this, "progressImage", Required, "progressWell"};
    Part<Label> _progress{this, "progress", Required, "progressWell"};
    Part<Image> _tick{this, "tick"};
    Part<Image> _content{this, "content"};
    Part<Label> _numberOfTasks{this, "numberOfTasks", Required, "content"};

    int _targetProgression = 0;
    LatestTween _counting;
};

} // namespace vettle
