// What a task says to the player: "Win 5 battles in the campaign", with an icon.
#pragma once

#include "Platform/Values/OrderedMap.h"
#include "Services/StaticData/StaticData.h"
#include "SharedCode/Tasks/TaskModel.h"

namespace vettle {

class LocalizationService;

struct TasksAndModifiersStaticData {
    ColorId taskTargetTextColor;
    OrderedMap<TaskType, SpriteId> taskIcons;
    OrderedMap<Text, SpriteId> modifierIcons; // "EnemyType.Boss": comes before that of the task

    static void Describe(Record<TasksAndModifiersStaticData>& record);
};

struct TaskDescription {
    std::string text;
    SpriteId icon;
};

// The text is that of `feature_task_<type>`: {0} is its target, then come the modifiers that belong to what is counted
// and last the other ones together. Each has a text of its own, `feature_task_<kind>_<value>`; one that says nothing,
// like "any mode", has none.
TaskDescription DescribeTask(const TaskModelBase& task, const TasksAndModifiersStaticData& data,
                             const LocalizationService& texts);

// What counts within one battle stands at nothing until that battle is won.
int GetProgressForView(const TaskModelBase& task);
float GetCompletionPercentageForView(const TaskModelBase& task); // from 0 to 1

} // namespace vettle
