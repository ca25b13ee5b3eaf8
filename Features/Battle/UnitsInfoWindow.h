#pragma once

#include "Features/Battle/UnitCharacteristics.h"
#include "Features/Battle/UnitInfoWidgets.h"
#include "UI/Items/DataColors.h"
#include "UI/Robots/RobotPortrait.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

struct UnitsInfoWindowParams {
    std::vector<std::shared_ptr<RobotContainer>> units; // the first one is selected
};

// Shows the characteristics and abilities of robots from both teams.
class UnitsInfoWindow : public WindowBase {
public:
    const std::shared_ptr<RobotContainer>& CurrentRobotContainer() const { return _currentRobotContainer; }

private:
    void OnStateOpening() override;
    void CreateIcons(const std::vector<std::shared_ptr<RobotContainer>>& units);
    void ShowUnit(const std::shared_ptr<RobotContainer>& robot);
    void PlaceRobot(const RobotContainer& robot);
    void ShowRarity(const RobotContainer& robot);
    void UpdateElement(const RobotContainer& robot);

    Part<View> _iconsParent{this, "iconsParent"};
    Template<UnitInfoIcon> _unitInfoIcon{this, "unitInfoIcon"};
    Part<RobotPortrait> _robotObject{this, "robotObject"};
    Part<Label> _nameText{this, "nameText"};
    Part<View> _robotDescription{this, "robotDescription"};                        // only for the player's robots
    Part<Image> _rarityBorder{this, "rarityBorder", Required, "robotDescription"}; // only if the rarity has one
    Part<Image> _rarityGround{this, "rarityGround", Required, "robotDescription"};
    Part<UIRarityColorText> _rarityText{this, "rarityText", Required, "robotDescription"};
    Part<View> _powerHolder{this, "powerHolder"};
    Part<Label> _powerAttributeText{this, "powerAttributeText", Required, "powerHolder"};
    Part<View> _attributes{this, "attributes"};
    Part<Label> _attackAttributeText{this, "attackAttributeText", Required, "attributes"};
    Part<Label> _hpAttributeText{this, "hpAttributeText", Required, "attributes"};
    Part<Label> _armorAttributeText{this, "armorAttributeText", Required, "attributes"};
    Part<Label> _initiativeAttributeText{this, "initiativeAttributeText", Required, "attributes"};
    Part<Button> _infoCharacteristicsButton{this, "infoCharacteristicsButton"};
    Part<View> _elementHolder{this, "elementHolder"};
    Part<UIItemElementTypeSprite> _elementIcon{this, "elementIcon", Required, "elementHolder"};
    Part<Label> _elementName{this, "elementName", Required, "elementHolder"};
    Part<Label> _elementBonusAttack{this, "elementBonusAttack", Required, "elementHolder"};
    Part<Label> _elementBonusDefence{this, "elementBonusDefence", Required, "elementHolder"};
    Part<UIUnitInfoAbilitiesComponent> _robotAbilities{this, "robotAbilities"};
    Part<UIUnitCharacteristics> _unitCharacteristics{this, "unitCharacteristics"}; // covers the rest of the window

    std::shared_ptr<RobotContainer> _currentRobotContainer;
    Vector3 _robotPlace; // default position, from the layout
    Vector2 _robotSize;
    Color _nameColor;
    std::vector<UnitInfoIcon*> _createdIcons;
};

// The bonus that a robot gets in battle for modules of the same element, in percent: more damage to the weaker element,
// and less damage from it.
struct ElementSetBonus {
    int attack = 0;
    int defence = 0;

    static ElementSetBonus Of(const RobotContainer& robot);
};

} // namespace vettle
