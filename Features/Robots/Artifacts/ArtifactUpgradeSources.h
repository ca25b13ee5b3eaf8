#pragma once

#include "Platform/Values/OrderedMap.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Artifacts/ArtifactItem.h"

namespace vettle {

struct PlayerModel;

// A stack of equal boxes, or of artifacts that give the same number of parts. Such artifacts may still have different
// characteristics.
struct ArtifactUpgradeSource {
    struct Group {
        Owned<ArtifactItem> artifact;
        int count;
    };

    Rarity rarity{};
    int owned = 0;
    int sparePartsPerItem = 0;
    SparePartBoxId boxId = {};
    std::vector<Group> groups = {}; // empty for boxes
    int selected = 0;

    bool IsBox() const { return groups.empty(); }
    bool IsSameAs(const ArtifactUpgradeSource& other) const; // compares the kind, not the amount
    void SetSelected(int count) { selected = std::clamp(count, 0, owned); }
    int SelectedSpareParts() const { return sparePartsPerItem * selected; }
};

// The boxes and artifacts that can upgrade an artifact, and how many of each the player has selected. Boxes come first,
// then artifacts, each in order of rarity. `QuickFill` uses the same order.
class ArtifactUpgradeSources {
public:
    ArtifactUpgradeSources() = default;
    explicit ArtifactUpgradeSources(const PlayerModel& player);

    std::vector<ArtifactUpgradeSource> all;

    int SelectedSpareParts() const;
    bool IsAllSelected() const;

    // The largest useful amount. Only the last item may exceed the parts that the artifact can still take.
    int GetMaxSelectable(const ArtifactUpgradeSource& source, int sparePartsToMaxLevel) const;
    void RestoreSelection(const ArtifactUpgradeSources& previous, int sparePartsToMaxLevel);
    void QuickFill(int spareParts); // adds to the current selection

    OrderedMap<Owned<ArtifactItem>, int> GetSpentArtifacts() const;
    OrderedMap<SparePartBoxId, int> GetSpentBoxes() const;
};

} // namespace vettle
