#include "SharedCode/Artifacts/SparePartBoxesData.h"

#include "Platform/Records/Record.h"
#include "Platform/Values/Wrapping.h"
#include "SharedCode/Analytics/EconomyTransaction.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactMessages.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

int SparePartBoxesData::PositionOf(const SparePartBoxId& boxId) const {
    const auto found =
        std::ranges::find_if(_sparePartBoxes, [&](const auto& boxes) { return boxes->boxConfig->boxId == boxId; });
    return found == _sparePartBoxes.end() ? -1 : static_cast<int>(found - _sparePartBoxes.begin());
}

int SparePartBoxesData::GetSparePartBoxCount(const SparePartBoxId& boxId) const {
    const int position = PositionOf(boxId);
    return position < 0 ? 0 : _sparePartBoxes[position]->count;
}

void SparePartBoxesData::AddSparePartBoxes(PlayerModel& player, const SparePartBoxConfig& box, int count,
                                           const RewardSource& source) {
    int position = PositionOf(box.boxId);
    if (position < 0) {
        position = _sparePartBoxes.Size();
        _sparePartBoxes.Add(SparePartBoxData{&box});
    }
    Change(player, position, count, source);
}

bool SparePartBoxesData::TrySpendSparePartBoxes(PlayerModel& player, const SparePartBoxId& boxId, int count,
                                                const RewardSource& source) {
    const int position = PositionOf(boxId);
    if (position < 0 || _sparePartBoxes[position]->count < count) return false;
    Change(player, position, -count, source);
    return true;
}

void SparePartBoxesData::Change(PlayerModel& player, int position, int change, const RewardSource& source) {
    SparePartBoxData& boxes = *_sparePartBoxes[position];
    const SparePartBoxConfig& config = *boxes.boxConfig;
    const int balance = boxes.count = WrappingAdd(boxes.count, change);
    if (balance == 0) _sparePartBoxes.RemoveAt(position);
    ReportTransaction(player,
                      {.itemId = config.boxId.AsText(),
                       .category = ItemCategory::Currency,
                       .amount = change,
                       .balance = balance,
                       .rarity = config.rarity},
                      source);
    player.Publish(SparePartBoxesChangedMessage());
}

void SparePartBoxData::Describe(Record<SparePartBoxData>& record) {
    record.Member(1, "BoxConfig", &SparePartBoxData::boxConfig);
    record.Member(2, "Count", &SparePartBoxData::count);
}

void SparePartBoxesData::Describe(Record<SparePartBoxesData>& record) {
    record.Member(1, "_sparePartBoxes", &SparePartBoxesData::_sparePartBoxes);
}

} // namespace vettle
