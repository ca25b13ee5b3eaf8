#pragma once

#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"
#include "Services/Player/TaskDescriptions.h"

namespace vettle {

// A row in a list of tasks. Events derive their own rows from it.
class TaskView : public View {
public:
    // the data belongs to the list, which outlives its rows
    void Construct(const TasksAndModifiersStaticData& data) { _data = &data; }
    void RefreshView(const TaskModelBase& task);

protected:
    virtual void OnRefreshView(const TaskModelBase&) {}
    virtual int GetTarget(const TaskModelBase& task) const { return task.TargetAmount(); }

private:
    void RefreshProgressBarInfo(const TaskModelBase& task);

    const TasksAndModifiersStaticData* _data = nullptr;
    Part<Image> _taskIcon{this, "taskIcon"};
    Part<Label> _taskDescriptionText{this, "taskDescriptionText"};
    Part<View> _inProgress{this, "inProgress"};
    Part<Image> _progressBarImage{this, "progressBarImage", Required, "inProgress"};
    Part<Label> _progressBarText{this, "progressBarText", Required, "inProgress"};
    Part<View> _completed{this, "completed"};
};

} // namespace vettle
