#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Owned.h"

namespace vettle {

struct TaskConfigBase : Polymorphic {
    static void Describe(Record<TaskConfigBase>& record);
};

} // namespace vettle
