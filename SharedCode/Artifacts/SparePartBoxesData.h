#pragma once

#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"

namespace vettle {

struct PlayerModel;
struct RewardSource;
struct SparePartBoxConfig;
struct SparePartBoxId;

struct SparePartBoxData {
    ConfigPtr<SparePartBoxConfig> boxConfig;
    int count = 0;

    static void Describe(Record<SparePartBoxData>& record);
};

// Boxes of spare parts, which upgrade artifacts. Each kind that the player has is one entry.
struct SparePartBoxesData {
    int GetSparePartBoxCount(const SparePartBoxId& boxId) const;

    void AddSparePartBoxes(PlayerModel& player, const SparePartBoxConfig& box, int count, const RewardSource& source);
    bool TrySpendSparePartBoxes(PlayerModel& player, const SparePartBoxId& boxId, int count,
                                const RewardSource& source);

    static void Describe(Record<SparePartBoxesData>& record);

private:
    int PositionOf(const SparePartBoxId& boxId) const; // -1 if there is none
    void Change(PlayerModel& player, int position, int change, const RewardSource& source);

    List<Owned<SparePartBoxData>> _sparePartBoxes = Empty;
};

} // namespace vettle
