#pragma once

#include "Platform/Values/OrderedMap.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Artifacts/ArtifactItem.h"

namespace vettle {

struct PlayerModel;

// Boxes of one kind, or artifacts that are worth the same to another one. They may still differ in what they give.
struct ArtifactUpgradeSource {
    struct Group {
        Owned<ArtifactItem> artifact;
        int count;
    };

    Rarity rarity{};
    int owned = 0;
    int sparePartsPerItem = 0;
    SparePartBoxId boxId = {};
    std::vector<Group> groups = {}; // none: boxes
    int selected = 0;

    bool IsBox() const { return groups.empty(); }
    bool IsSameAs(const ArtifactUpgradeSource& other) const; // whatever the player has of it
    void SetSelected(int count) { selected = std::clamp(count, 0, owned); }
    int SelectedSpareParts() const { return sparePartsPerItem * selected; }
};

// What the player could feed to an artifact that a robot wears, and what he has chosen of it. Boxes stand first, then
// artifacts, each from the common to the rare: so they are also filled in.
class ArtifactUpgradeSources {
public:
    ArtifactUpgradeSources() = default;
    explicit ArtifactUpgradeSources(PlayerModel& player);

    std::vector<ArtifactUpgradeSource> all;

    int SelectedSpareParts() const;
    bool IsAllSelected() const;

    // Not more than the artifact can take up to its last level, but for the last item.
    int GetMaxSelectable(const ArtifactUpgradeSource& source, int sparePartsToMaxLevel) const;
    void RestoreSelection(const ArtifactUpgradeSources& previous, int sparePartsToMaxLevel);
    void QuickFill(int spareParts); // on top of what is chosen

    OrderedMap<Owned<ArtifactItem>, int> GetSpentArtifacts() const;
    OrderedMap<SparePartBoxId, int> GetSpentBoxes() const;
};

} // namespace vettle
