// The text and icon of a task: "Win 5 battles in the campaign".
#pragma once

#include "Platform/Values/OrderedMap.h"
#include "Services/StaticData/StaticData.h"
#include "SharedCode/Tasks/TaskModel.h"

namespace vettle {

class LocalizationService;
enum class TaskType : std::int32_t;

struct TasksAndModifiersStaticData {
    ColorId taskTargetTextColor;
    OrderedMap<TaskType, SpriteId> taskIcons;
    OrderedMap<Text, SpriteId> modifierIcons; // key "EnemyType.Boss"; preferred over the task's own icon

    static void Describe(Record<TasksAndModifiersStaticData>& record);
};

struct TaskDescription {
    std::string text;
    SpriteId icon;
};

// Fills in the text `feature_task_<type>`:
// - {0} is the target amount,
// - {1}, {2}, ... are the mandatory modifiers,
// - the last argument joins all additional modifiers.
// A modifier's text is `feature_task_<kind>_<value>`. It is empty for a modifier that restricts nothing ("any mode").
TaskDescription DescribeTask(const TaskModelBase& task, const TasksAndModifiersStaticData& data,
                             const LocalizationService& texts);

// A task that counts within a single battle shows 0 until it is completed.
int GetProgressForView(const TaskModelBase& task);
float GetCompletionPercentageForView(const TaskModelBase& task); // from 0 to 1

} // namespace vettle
