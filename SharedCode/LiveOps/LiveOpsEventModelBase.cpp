#include "SharedCode/LiveOps/LiveOpsEventModelBase.h"

#include "Platform/Records/Record.h"

namespace vettle {

void LiveOpsEventModelRoot::Describe(Record<LiveOpsEventModelRoot>& record) {
    record.Base<PlayerLiveOpsEventModel>();
    record.Member(1000, "EventLifecycle", &LiveOpsEventModelRoot::eventLifecycle);
}

} // namespace vettle
