#include "Features/Robots/Artifacts/ArtifactUpgradeSources.h"

#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/Artifacts/SparePartBoxesData.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {
namespace {

using Source = ArtifactUpgradeSource;

// Artifacts with the same key give the same number of parts, and share a source.
auto KeyOf(const ArtifactItem& artifact) {
    return std::tuple(artifact.rarityConfig->rarity, artifact.SetId().String(), artifact.SlotType(), artifact.element,
                      artifact.level, artifact.upgradeProgress);
}
auto KeyOf(const Source& source) { return KeyOf(*source.groups.front().artifact); }

int DivideRoundingUp(int amount, int by) { return by < 1 ? 0 : (amount + by - 1) / by; }

std::vector<Source> CollectBoxes(const PlayerModel& player) {
    std::vector<Source> boxes;
    for (const SparePartBoxConfig& box : player.Config().sparePartBoxesConfig)
        if (const int count = player.SparePartBoxes().GetSparePartBoxCount(box.boxId); count > 0)
            boxes.push_back({box.rarity, count, box.sparePartsValue, box.boxId});
    std::ranges::stable_sort(boxes, {}, &Source::rarity);
    return boxes;
}

std::vector<Source> CollectArtifacts(const PlayerModel& player) {
    std::vector<Source> stacks;
    for (const auto& [artifact, group] : player.Artifacts().ArtifactsGroups()) {
        const auto key = KeyOf(*artifact);
        auto stack = std::ranges::find_if(stacks, [&](const Source& one) { return KeyOf(one) == key; });
        if (stack == stacks.end())
            stack = stacks.insert(stack, {.rarity = artifact->rarityConfig->rarity,
                                          .sparePartsPerItem = artifact->GetFuseSparePartsValue(player.Config())});
        stack->groups.push_back({artifact, group->count});
        stack->owned += group->count;
    }
    std::ranges::sort(stacks, {}, [](const Source& one) { return std::tuple(one.rarity, -one.owned, KeyOf(one)); });
    return stacks;
}

} // namespace

bool ArtifactUpgradeSource::IsSameAs(const ArtifactUpgradeSource& other) const {
    if (IsBox() != other.IsBox()) return false;
    return IsBox() ? boxId == other.boxId : KeyOf(*this) == KeyOf(other);
}

ArtifactUpgradeSources::ArtifactUpgradeSources(const PlayerModel& player) : all(CollectBoxes(player)) {
    std::ranges::move(CollectArtifacts(player), std::back_inserter(all));
}

int ArtifactUpgradeSources::SelectedSpareParts() const {
    int sum = 0;
    for (const Source& source : all) sum += source.SelectedSpareParts();
    return sum;
}

bool ArtifactUpgradeSources::IsAllSelected() const {
    return std::ranges::all_of(all, [](const Source& source) { return source.selected == source.owned; });
}

int ArtifactUpgradeSources::GetMaxSelectable(const Source& source, int sparePartsToMaxLevel) const {
    const int remaining = sparePartsToMaxLevel - (SelectedSpareParts() - source.SelectedSpareParts());
    if (remaining < 1) return source.selected; // the selection stays, but can't grow
    return std::min(source.owned, std::max(source.selected, DivideRoundingUp(remaining, source.sparePartsPerItem)));
}

void ArtifactUpgradeSources::RestoreSelection(const ArtifactUpgradeSources& previous, int sparePartsToMaxLevel) {
    for (Source& source : all) {
        const auto before = std::ranges::find_if(previous.all, [&](const Source& one) { return one.IsSameAs(source); });
        if (before != previous.all.end())
            source.SetSelected(std::min(before->selected, GetMaxSelectable(source, sparePartsToMaxLevel)));
    }
}

void ArtifactUpgradeSources::QuickFill(int spareParts) {
    for (Source& source : all) {
        if (spareParts < 1) return;
        const int taken =
            std::min(source.owned - source.selected, DivideRoundingUp(spareParts, source.sparePartsPerItem));
        source.SetSelected(source.selected + taken);
        spareParts -= taken * source.sparePartsPerItem;
    }
}

OrderedMap<Owned<ArtifactItem>, int> ArtifactUpgradeSources::GetSpentArtifacts() const {
    OrderedMap<Owned<ArtifactItem>, int> spent = Empty;
    for (const Source& source : all) {
        int left = source.selected;
        for (const Source::Group& group : source.groups) {
            if (left < 1) break;
            const int taken = std::min(group.count, left);
            spent.Add(group.artifact, taken);
            left -= taken;
        }
    }
    return spent;
}

OrderedMap<SparePartBoxId, int> ArtifactUpgradeSources::GetSpentBoxes() const {
    OrderedMap<SparePartBoxId, int> spent = Empty;
    for (const Source& source : all)
        if (source.IsBox() && source.selected > 0) spent.Add(source.boxId, source.selected);
    return spent;
}

} // namespace vettle
