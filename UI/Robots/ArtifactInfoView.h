#pragma once

#include "UI/Robots/ArtifactCharacteristics.h"
#include "UI/Robots/ItemMarks.h"
#include "UI/Robots/UIItemArtifactSetBonusBar.h"

namespace vettle {

class RobotContainer;
struct ArtifactSetStaticData;
struct ArtifactSlotStaticData;
struct PassiveAbilityStaticData;

// How an artifact, its set and its slot look. Null for what nobody has drawn.
struct ArtifactLook {
    explicit ArtifactLook(const ArtifactItem& artifact);

    std::string GetName() const; // "Sun Chip"
    std::string GetArt() const;  // its picture

    const ArtifactSetStaticData* set;
    const ArtifactSlotStaticData* slot;
    ArtifactSlotType slotType;
};

// An artifact is worth more on a robot of its own element.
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

// All about one artifact.
class ArtifactInfoView : public View {
public:
    // As it is on that robot, with gains and losses against another one.
    void ShowArtifact(const ArtifactItem& artifact, const RobotContainer& robot,
                      const ArtifactItem* compared = nullptr);
    void ShowDefaultArtifact(const ArtifactItem& artifact); // by itself

private:
    void Show(ShownArtifact shown, int equippedCount, int bonusLevel, ShownArtifact compared);

    Part<ArtifactInfoHeaderView> _header{this, "header"};
    Part<ArtifactCharacteristicsGroupView> _characteristicsGroup{this, "characteristicsGroup"};
    Part<UIItemArtifactSetBonusBar> _setBonusBar{this, "setBonusBar"};
};

} // namespace vettle
