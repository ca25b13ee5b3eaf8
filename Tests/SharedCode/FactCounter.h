#pragma once

#include "SharedCode/LiveOps/LiveOpsEventModelBase.h"
#include "SharedCode/Tasks/TaskFact.h"

namespace vettle {

// Stands among a player's events and counts what tasks are told.
struct FactCounter : LiveOpsEventModelRoot {
    explicit FactCounter(TaskFactKind kind) : kind(kind) {}
    void HandleTaskUpdateData(const TaskFact& fact, PlayerModel&) override { count += fact.kind == kind; }

    TaskFactKind kind;
    int count = 0;
};

} // namespace vettle
