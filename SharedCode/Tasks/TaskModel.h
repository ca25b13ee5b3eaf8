// A task that a player works on, as events keep it.
#pragma once

#include "Platform/Values/List.h"
#include "SharedCode/Tasks/TaskConfigBase.h"

namespace vettle {

struct TaskTargetFlatAmount {
    int targetAmount = 0;

    static void Describe(Record<TaskTargetFlatAmount>& record);
};

struct TaskModelBase {
    Poly<TaskConfigBase> configSource;
    Owned<TaskTargetFlatAmount> target;
    int progress = 0;

    static void Describe(Record<TaskModelBase>& record);
};

template <class Task> struct TasksContainerBase {
    List<Owned<Task>> tasks = Empty;
};

} // namespace vettle
