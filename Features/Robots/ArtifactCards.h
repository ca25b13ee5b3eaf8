// Lists the artifacts that fit into a slot of a robot, with the change of its power for each.
#pragma once

#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "Services/Scene/SpinnerAnimation.h"
#include "SharedCode/Artifacts/ArtifactItem.h"
#include "UI/Robots/ItemMarks.h"

namespace vettle {

class RobotContainer;
struct PlayerModel;

VETTLE_ENUM(ArtifactEquipItemState, EquippedOnCurrentRobot, Available, EquippedOnOtherRobot);

struct ArtifactCardEntry {
    ArtifactItem artifact;
    ArtifactEquipItemState state{};
    int powerDifference = 0;
    ModuleTemplateId ownerSkeletonId = {}; // null: the artifact is in the inventory
};

// The robot's own artifact comes first, then the greatest gain in power. Artifacts in the inventory that look alike
// share an entry, which contains the best of them.
std::vector<ArtifactCardEntry> CollectArtifactCards(const PlayerModel& player, const RobotContainer& robot,
                                                    ArtifactSlotType slot);

class ArtifactEquipItemView : public Button {
public:
    void Show(const ArtifactCardEntry& entry); // an artifact without a picture can't be selected
    void SetSelected(bool isSelected) { _selectedFrame->SetActive(isSelected); }

private:
    void OnCreated() override;

    Part<Image> _selectedFrame{this, "selectedFrame"};
    Part<Image> _rarityBackground{this, "rarityBackground"};
    Part<Image> _art{this, "art"};
    Part<SpinnerAnimation> _spinner{this, "spinner"};
    Part<UIItemElementTypeSprite> _element{this, "element"};
    Part<Label> _levelText{this, "levelText"};
    Part<Label> _powerText{this, "powerText"};
    Part<Image> _usedMark{this, "usedMark"};
    Part<Image> _equippedMark{this, "equippedMark"};
    Links<Image> _dimmedGraphics{this, "dimmedGraphics"}; // while another robot has the artifact
    Setting<Color> _dimmedColor{this, "dimmedColor", Color(0.45f, 0.45f, 0.55f, 1)};
};

} // namespace vettle
