#pragma once

#include "SharedCode/LiveOps/LiveOpsEventModelBase.h"
#include "SharedCode/Tasks/TaskFact.h"

namespace vettle {

// An event of the player that counts the facts reported to tasks.
struct FactCounter : LiveOpsEventModelRoot {
    explicit FactCounter(TaskFactKind kind) : kind(kind) {}
    void HandleTaskUpdateData(const TaskFact& fact, PlayerModel&) override { count += fact.kind == kind; }

    TaskFactKind kind;
    int count = 0;
};

} // namespace vettle
