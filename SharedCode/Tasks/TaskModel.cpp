#include "SharedCode/Tasks/TaskModel.h"

#include "Platform/Records/Record.h"

namespace vettle {

void TaskTargetFlatAmount::Describe(Record<TaskTargetFlatAmount>& record) {
    record.Member(1, "TargetAmount", &TaskTargetFlatAmount::targetAmount);
}

void TaskModelBase::Describe(Record<TaskModelBase>& record) {
    record.Member(1, "ConfigSource", &TaskModelBase::configSource);
    record.Member(2, "Target", &TaskModelBase::target);
    record.Member(3, "Progress", &TaskModelBase::progress);
}

} // namespace vettle
