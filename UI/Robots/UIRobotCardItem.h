#pragma once

#include "Platform/Engine/UI/Button.h"
#include "UI/Robots/ItemMarks.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

// One of the player's robots in a list. The card follows all changes of the robot.
class UIRobotCardItem : public Button {
public:
    using RobotPtr = std::shared_ptr<RobotContainer>;

    void Initialize(RobotPtr robot);
    const RobotPtr& GetRobotContainer() const { return _robot; }
    void SetSelectionState(bool isSelected);
    // call this when the squad's bonus changes, because it affects the power
    void UpdateCharacteristics();
    void UpdateDefenceState(); // call this when the league's defenders may have changed
    // shows the energy that the robot has for its modules
    void SetEnergyState(bool isShown) { _itemEnergy->SetActive(isShown); }

private:
    void OnCreated() override;
    void OnRobotUpdate(const RobotPtr& robot);

    RobotPtr _robot;
    Part<Image> _selectedFrame{this, "selectedFrame"};
    Part<Image> _rarityBackground{this, "rarityBackground"};
    Part<RobotPortrait> _portrait{this, "portrait"};
    Part<UIItemElementTypeSprite> _itemElementTypeSprite{this, "itemElementTypeSprite"};
    Part<UIItemEnergy> _itemEnergy{this, "itemEnergy"};
    Part<Image> _defenceHolder{this, "defenceHolder"};
    Part<Label> _nameText{this, "nameText"};
    Part<Label> _powerText{this, "powerText"};
    Part<Image> _selectedIcon{this, "selectedIcon"};
};

} // namespace vettle
