#include "UI/Robots/ArtifactNotifications.h"

#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactUpgrade.h"
#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/Artifacts/SparePartBoxesData.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerProgress.h"
#include "SharedCode/Robots/RobotSaveData.h"

namespace vettle {

ArtifactSlotState GetSlotState(const PlayerModel& player, const RobotSaveData& robot, const ArtifactSlotConfig& slot) {
    if (slot.unlockRequirement && !slot.unlockRequirement->IsMet(player.Config(), robot))
        return ArtifactSlotState::Locked;
    if (robot.TryGetEquippedArtifact(slot.slotType)) return ArtifactSlotState::Occupied;
    const auto isWorn = [&](const auto& other) { return other->TryGetEquippedArtifact(slot.slotType) != nullptr; };
    const bool isThere = player.Artifacts().TryGetArtifactOfSlotType(slot.slotType) ||
                         std::ranges::any_of(player.Robots().robots, isWorn);
    return isThere ? ArtifactSlotState::Available : ArtifactSlotState::Empty;
}

bool IsInstallAvailable(const PlayerModel& player, const RobotSaveData& robot, const ArtifactSlotConfig& slot) {
    return GetSlotState(player, robot, slot) == ArtifactSlotState::Available &&
           player.Artifacts().TryGetArtifactOfSlotType(slot.slotType);
}

// The value of the items that cover `remaining`. Only whole items are used, and none without a value.
static int GetSpentValue(int owned, int worth, int remaining) {
    if (worth <= 0 || remaining <= 0) return 0;
    return worth * std::min(owned, (worth + remaining - 1) / worth);
}

int GetQuickFillSpareParts(const PlayerModel& player, int needed) {
    struct Source {
        Rarity rarity;
        int owned, worth;
    };
    std::vector<Source> boxes, artifacts;
    for (const SparePartBoxConfig& box : player.Config().sparePartBoxesConfig)
        boxes.push_back({box.rarity, player.SparePartBoxes().GetSparePartBoxCount(box.boxId), box.sparePartsValue});
    for (const auto& [artifact, group] : player.Artifacts().ArtifactsGroups())
        artifacts.push_back(
            {artifact->rarityConfig->rarity, group->count, artifact->GetFuseSparePartsValue(player.Config())});
    int total = 0;
    for (std::vector<Source>* const sources : {&boxes, &artifacts}) {
        std::ranges::stable_sort(*sources, {}, &Source::rarity);
        for (const Source& source : *sources) {
            total += GetSpentValue(source.owned, source.worth, needed - total);
            if (total >= needed) return total;
        }
    }
    return total;
}

bool IsLevelUpAvailable(const PlayerModel& player, const RobotSaveData& robot, ArtifactSlotType slot) {
    const ArtifactItem* const artifact = robot.TryGetEquippedArtifact(slot);
    if (!artifact || artifact->IsMaxLevel()) return false;
    const int needed = artifact->GetSparePartsToLevel(artifact->level + 1, player.Config());
    const int available = GetQuickFillSpareParts(player, needed);
    if (available < needed) return false;
    const int cost = PreviewSparePartsAdded(*artifact, available, player.Config()).vettleCost;
    return player.Currencies().IsEnough(CurrenciesType::Vettle, cost);
}

bool IsNotificationNeededForSlot(const PlayerModel& player, const RobotSaveData& robot,
                                 const ArtifactSlotConfig& slot) {
    return IsInstallAvailable(player, robot, slot) || IsLevelUpAvailable(player, robot, slot.slotType);
}

bool IsNotificationNeededForArtifacts(const PlayerModel& player, const RobotSaveData& robot) {
    const auto& slots = player.Config().artifactSlotsConfig;
    return player.Artifacts().isUnlocked && std::ranges::any_of(slots, [&](const ArtifactSlotConfig& slot) {
               return IsNotificationNeededForSlot(player, robot, slot);
           });
}

} // namespace vettle
