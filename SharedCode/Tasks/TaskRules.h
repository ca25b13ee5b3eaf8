// The kinds of tasks. They differ only in data, so each is a row.
#pragma once

#include "Platform/Records/Families.h"
#include "SharedCode/Tasks/TaskConfigBase.h"
#include "SharedCode/Tasks/TaskFact.h"

namespace vettle {

struct TaskRule {
    enum class Counts { Amount, ReachedLevel, Effect }; // how much a fact adds

    TaskType type{};
    TaskFactKind fact;
    int mandatory = 0;       // its first modifiers, which belong to what is counted
    int mandatoryInCell = 0; // those that a designer has to name
    Counts counts = Counts::Amount;
    std::string_view keyword = {}; // in cells, where it is not the name of the type
    Poly<TaskConfigBase> (*make)() = nullptr;
    CodedClass config = {};

    std::string Keyword() const;   // in cells
    std::string ClassName() const; // in saved data and messages
};

std::span<const TaskRule> TaskRules();
const TaskRule& RuleOf(TaskType type);

} // namespace vettle
