#include "Platform/Records/Record.h"
#include "SharedCode/CodedClasses.h"
#include "SharedCode/TimedChest/TLEChestEvent.h"

namespace vettle {

ClassesOfFeature EconomyClasses() {
    static constexpr CodedClass classes[]{
        Coded<TLEChestEventContent>(),
        Coded<TLEChestEventModel>(),
        Coded<TLEChestWidgetDataModulesSet>(),
        Coded<TLEChestWidgetDataSingleModule>(),
    };
    return classes;
}

} // namespace vettle
