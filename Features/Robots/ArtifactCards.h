// Which artifacts could go into a slot of a robot, and what each would do to its power.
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
    ModuleTemplateId ownerSkeletonId = {}; // null for one of the inventory
};

// What the robot wears comes first, then the greatest gain. Those of the inventory that look alike share an entry, that
// of the best.
std::vector<ArtifactCardEntry> CollectArtifactCards(PlayerModel& player, const RobotContainer& robot,
                                                    ArtifactSlotType slot);

class ArtifactEquipItemView : public Button {
public:
    void Show(const ArtifactCardEntry& entry); // one that nobody has drawn can't be chosen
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
    Links<Image> _dimmedGraphics{this, "dimmedGraphics"}; // while another robot wears it
    Setting<Color> _dimmedColor{this, "dimmedColor", Color(0.45f, 0.45f, 0.55f, 1)};
};

} // namespace vettle
