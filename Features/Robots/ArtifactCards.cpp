#include "Features/Robots/ArtifactCards.h"

#include "Services/Robots/RobotContainer.h"
#include "Services/StaticData/CommonStaticData.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Power/PowerCalculators.h"
#include "SharedCode/Power/RobotPowerData.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"
#include "UI/Controls/OverlayDimmer.h"
#include "UI/Controls/Translate.h"
#include "UI/Robots/ArtifactInfoView.h"

namespace vettle {
namespace {

// Calculates how an artifact would change the robot's power if it replaced the one in its slot.
class PowerComparison {
public:
    PowerComparison(const RobotContainer& robot, const PowerConstants& constants)
        : _robot(robot.CreatePowerData()), _constants(constants), _now(Round(_robot)) {}

    int GetDifference(const ArtifactItem& artifact) const {
        std::vector<const ArtifactItem*> artifacts = _robot.artifacts;
        std::erase_if(artifacts, [&](const auto* other) { return other->SlotType() == artifact.SlotType(); });
        artifacts.push_back(&artifact);
        return Round(RobotPowerData::Of(_robot.modules, artifacts, _robot.squadElementBonus, _constants)) - _now;
    }

private:
    int Round(const RobotPowerData& robot) const { return GetTotalRobotPower(robot, _constants).RoundToInt(); }

    const RobotPowerData _robot;
    const PowerConstants& _constants;
    const int _now;
};

bool HasSameLook(const ArtifactItem& a, const ArtifactItem& b) {
    return a.SetId() == b.SetId() && a.rarityConfig == b.rarityConfig && a.element == b.element && a.level == b.level &&
           a.upgradeProgress == b.upgradeProgress;
}

} // namespace

std::vector<ArtifactCardEntry> CollectArtifactCards(const PlayerModel& player, const RobotContainer& robot,
                                                    ArtifactSlotType slot) {
    using enum ArtifactEquipItemState;
    const PowerComparison power(robot, *player.Config().powerConstants);
    std::vector<ArtifactCardEntry> entries;
    if (const ArtifactItem* const equipped = robot.Data().TryGetEquippedArtifact(slot))
        entries.push_back({*equipped, EquippedOnCurrentRobot, 0, robot.Data().skeletonModuleId});

    for (const auto& [artifact, group] : player.Artifacts().ArtifactsGroups()) {
        if (artifact->SlotType() != slot || group->count < 1) continue;
        const ArtifactCardEntry entry{*artifact, Available, power.GetDifference(*artifact)};
        const auto same = std::ranges::find_if(entries, [&](const ArtifactCardEntry& other) {
            return other.state == Available && HasSameLook(other.artifact, *artifact);
        });
        if (same == entries.end())
            entries.push_back(entry);
        else if (entry.powerDifference > same->powerDifference)
            *same = entry;
    }
    for (const auto& other : player.Robots().robots)
        if (const ArtifactItem* const equipped = other->TryGetEquippedArtifact(slot);
            equipped && other->id != robot.Id())
            entries.push_back(
                {*equipped, EquippedOnOtherRobot, power.GetDifference(*equipped), other->skeletonModuleId});

    std::ranges::stable_sort(entries, std::greater(), [](const ArtifactCardEntry& entry) {
        return std::pair(entry.state == EquippedOnCurrentRobot, entry.powerDifference);
    });
    return entries;
}

void ArtifactEquipItemView::OnCreated() {
    _usedMark->SetActive(false);
    _usedMark->Attach<OverlayDimmer>(std::vector<Image*>(_dimmedGraphics.begin(), _dimmedGraphics.end()), _dimmedColor);
}

void ArtifactEquipItemView::Show(const ArtifactCardEntry& entry) {
    _usedMark->SetActive(false); // lets `OverlayDimmer` restore the colours before they change
    const ArtifactItem& artifact = entry.artifact;
    _rarityBackground->color = StaticData().colors->GetColorForRarity(artifact.rarityConfig->rarity).ToColor();
    const ArtifactLook look(artifact);
    _art->sprite = look.GetArt();
    _spinner->SetActive(!look.set);
    interactable = look.set != nullptr;
    _element->UpdateElementSprite(artifact.element);
    _levelText->text = Translate("common_lvl_value", artifact.DisplayLevel());
    _powerText->SetActive(entry.state != ArtifactEquipItemState::EquippedOnCurrentRobot);
    _powerText->text = "<sprite name=lightning-bolt> " + FormattedChange(entry.powerDifference);
    _powerText->color = StaticData().colors->GetStatsDifferenceColor(entry.powerDifference).ToColor();
    _usedMark->SetActive(entry.state == ArtifactEquipItemState::EquippedOnOtherRobot);
    _equippedMark->SetActive(entry.state == ArtifactEquipItemState::EquippedOnCurrentRobot);
    SetSelected(false);
}

} // namespace vettle
