#pragma once

#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"

namespace vettle {

struct SparePartBoxConfig;

struct SparePartBoxData {
    ConfigPtr<SparePartBoxConfig> boxConfig;
    int count = 0;

    static void Describe(Record<SparePartBoxData>& record);
};

struct SparePartBoxesData {
    List<Owned<SparePartBoxData>> sparePartBoxes = Empty;

    static void Describe(Record<SparePartBoxesData>& record);
};

} // namespace vettle
