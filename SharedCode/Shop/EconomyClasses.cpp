#include "Platform/Records/Record.h"
#include "SharedCode/CodedClasses.h"
#include "SharedCode/TimedChest/TLEChestEvent.h"

namespace vettle {

ClassesOfFeature EconomyClasses() {
    static constexpr CodedClass kClasses[]{
        Coded<TLEChestEventContent>(),
        Coded<TLEChestEventModel>(),
        Coded<TLEChestWidgetDataModulesSet>(),
        Coded<TLEChestWidgetDataSingleModule>(),
    };
    return kClasses;
}

} // namespace vettle
