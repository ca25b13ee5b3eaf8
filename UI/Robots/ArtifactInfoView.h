#pragma once

#include "UI/Robots/ArtifactCharacteristics.h"
#include "UI/Robots/ItemMarks.h"
#include "UI/Robots/UIItemArtifactSetBonusBar.h"

namespace vettle {

class RobotContainer;
struct ArtifactSetStaticData;
struct ArtifactSlotStaticData;

// The look of an artifact. `set` and `slot` are null if the game has no data for them.
struct ArtifactLook {
    explicit ArtifactLook(const ArtifactItem& artifact);

    std::string GetName() const; // such as "Sun Chip"
    std::string GetArt() const;  // the sprite

    const ArtifactSetStaticData* set;
    const ArtifactSlotStaticData* slot;
    ArtifactSlotType slotType;
};

// The factor for the artifact's values on this robot. It is above 1 if both have the same element.
float GetElementMultiplier(const ArtifactItem& artifact, const RobotContainer& robot);

class ArtifactInfoHeaderView : public View {
public:
    void ShowArtifactHeader(const ArtifactItem& artifact, bool isElementBonusActive);

private:
    void OnCreated() override;
    void OnElementClicked();

    ElementType _element{};
    bool _isElementBonusActive = false;
    Part<Image> _backgroundRarityView{this, "backgroundRarityView"};
    Part<Image> _art{this, "art"};
    Part<Label> _labelRarityView{this, "labelRarityView"};
    Part<Label> _nameText{this, "nameText"};
    Part<Label> _levelText{this, "levelText"};
    Part<Button> _elementButton{this, "elementButton"};
    Part<Image> _elementActiveVfx{this, "elementActiveVfx", Required, "elementButton"};
    Part<UIItemElementTypeSprite> _elementIcon{this, "elementIcon", Required, "elementButton"};
};

// All information about one artifact.
class ArtifactInfoView : public View {
public:
    // Shows the artifact's values on the robot. Gains and losses against `compared` are coloured.
    void ShowArtifact(const ArtifactItem& artifact, const RobotContainer& robot,
                      const ArtifactItem* compared = nullptr);
    void ShowDefaultArtifact(const ArtifactItem& artifact); // without a robot

private:
    void Show(ShownArtifact shown, int equippedCount, int bonusLevel, ShownArtifact compared);

    Part<ArtifactInfoHeaderView> _header{this, "header"};
    Part<ArtifactCharacteristicsGroupView> _characteristicsGroup{this, "characteristicsGroup"};
    Part<UIItemArtifactSetBonusBar> _setBonusBar{this, "setBonusBar"};
};

} // namespace vettle
