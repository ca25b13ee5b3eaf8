#include "SharedCode/Artifacts/SparePartBoxesData.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"

namespace vettle {

void SparePartBoxData::Describe(Record<SparePartBoxData>& record) {
    record.Member(1, "BoxConfig", &SparePartBoxData::boxConfig);
    record.Member(2, "Count", &SparePartBoxData::count);
}

void SparePartBoxesData::Describe(Record<SparePartBoxesData>& record) {
    record.Member(1, "_sparePartBoxes", &SparePartBoxesData::sparePartBoxes);
}

} // namespace vettle
