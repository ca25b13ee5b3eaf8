// All kinds of tasks. They differ only in data, so each kind is a row of a table.
#pragma once

#include "Platform/Records/Families.h"
#include "SharedCode/Tasks/TaskConfigBase.h"
#include "SharedCode/Tasks/TaskFact.h"

namespace vettle {

struct TaskRule {
    enum class Counts { Amount, ReachedLevel, Effect }; // how much a fact adds

    TaskType type{};
    TaskFactKind fact;
    int mandatory = 0;       // the number of first modifiers that are part of what is counted
    int mandatoryInCell = 0; // the number of first modifiers that a designer must set
    Counts counts = Counts::Amount;
    std::string_view keyword = {}; // in cells of tables, if it is not the name of the type
    Poly<TaskConfigBase> (*make)() = nullptr;
    CodedClass config = {};

    std::string Keyword() const;   // in cells of tables
    std::string ClassName() const; // in saved data and messages
};

std::span<const TaskRule> TaskRules();
const TaskRule& RuleOf(TaskType type);

} // namespace vettle
