// A task of an event, with the player's progress.
#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"

namespace vettle {

struct TaskConfigBase;
struct TaskFact;

struct TaskTargetFlatAmount {
    int targetAmount = 0;

    static void Describe(Record<TaskTargetFlatAmount>& record);
};

struct TaskModelBase {
    Poly<TaskConfigBase> configSource;
    Owned<TaskTargetFlatAmount> target;
    int progress = 0;

    TaskModelBase() = default;
    TaskModelBase(Poly<TaskConfigBase> config, int targetAmount);

    int TargetAmount() const { return target.IsNull() ? 0 : target->targetAmount; }
    bool IsCompleted() const { return progress >= TargetAmount(); }
    void ApplyProgress(int amount); // never above the target
    // The name of the task in the analytics. Empty without a configuration.
    std::string AnalyticsInfo() const;

    static void Describe(Record<TaskModelBase>& record);
};

template <class Task> struct TasksContainerBase {
    List<Owned<Task>> tasks = Empty;
};

template <class Task> struct TaskChanges {
    std::vector<Ref<const Task>> completed; // the newest task first
    bool isAnyProgressChanged = false;
};

enum class TaskChange { None, Progressed, Completed };
TaskChange ApplyFact(TaskModelBase& task, const TaskFact& fact); // only for a task that is not completed

// Applies the fact to all open tasks, from the last to the first. Tasks are not registered anywhere, so nothing has to
// be rebuilt when a player is loaded.
template <class Task> void ApplyFact(List<Owned<Task>>& tasks, const TaskFact& fact, TaskChanges<Task>& changes) {
    for (int i = tasks.Size() - 1; i >= 0; --i) {
        Owned<Task>& task = tasks[i];
        if (task.IsNull() || task->IsCompleted()) continue;
        const TaskChange change = ApplyFact(*task, fact);
        if (change == TaskChange::None) continue;
        changes.isAnyProgressChanged = true;
        if (change == TaskChange::Completed) changes.completed.push_back(task);
    }
}

} // namespace vettle
