#include "SharedCode/Tasks/TaskConfigBase.h"

#include "Platform/Records/Record.h"

namespace vettle {

void TaskConfigBase::Describe(Record<TaskConfigBase>&) {}

} // namespace vettle
