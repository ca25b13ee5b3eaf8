#include "SharedCode/Artifacts/SparePartBoxesData.h"

#include "Platform/Records/Record.h"
#include "Platform/Values/Wrapping.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactMessages.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

void SparePartBoxData::Describe(Record<SparePartBoxData>& record) {
    record.Member(1, "BoxConfig", &SparePartBoxData::boxConfig);
    record.Member(2, "Count", &SparePartBoxData::count);
}

void SparePartBoxesData::Describe(Record<SparePartBoxesData>& record) {
    record.Member(1, "_sparePartBoxes", &SparePartBoxesData::_sparePartBoxes);
}

} // namespace vettle
