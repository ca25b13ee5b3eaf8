#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Button.h"
#include "Services/Robots/RobotContainer.h"
#include "UI/Robots/ItemMarks.h"
#include "UI/Robots/RobotPortrait.h"
#include "UI/Robots/UIRankHandler.h"

namespace vettle {

// One of the player's modules in a list, with the power that the current robot would gain or lose by it.
class UIModuleCardItem : public Button {
public:
    using Module = std::shared_ptr<const ModuleContainer>;

    // For a new robot, the card shows the module's own power, and a module on any robot counts as used.
    void Initialize(Module module, bool isCreatingRobot);

    const Module& GetModule() const { return _module; }
    int DifferencePower() const { return _differencePower; }

    void SetSelected(bool isSelected);
    void UpdateState();      // call this when a robot has changed
    bool IsUsed() const;     // by another robot
    bool IsEquipped() const; // by the current robot

private:
    int CalculatePowerDifference() const;
    void UpdatePowerDisplay();

    Module _module;
    bool _isCreatingRobot = false;
    int _differencePower = 0;

    Part<Image> _selectedFrame{this, "selectedFrame"};
    Part<Image> _rarityBackground{this, "rarityBackground"};
    Part<RobotPortrait> _moduleImage{this, "moduleImage"};
    Part<UIItemElementTypeSprite> _itemElementTypeSprite{this, "itemElementTypeSprite"};
    Part<UIItemEnergy> _itemEnergy{this, "itemEnergy"};
    Part<UIRankHandler> _rankHandler{this, "rankHandler"};
    Part<Label> _levelText{this, "levelText"};
    Part<BlueprintsCount> _blueprintAmount{this, "blueprintAmount", Absent};
    Part<Label> _powerText{this, "powerText"};
    Part<Image> _usedMark{this, "usedMark"};
    Part<Image> _equippedMark{this, "equippedMark"};
};

// A copy of the robot that wears the module, for comparisons. It belongs to the same squad as the robot.
std::shared_ptr<RobotContainer> PreviewWithModule(const RobotContainer& robot,
                                                  const std::shared_ptr<const ModuleContainer>& module);
// The module's share of the power that the robot would have with it. The robot's gain is the difference to the share of
// the module that it wears now.
int GetPowerOn(const RobotContainer& robot, const std::shared_ptr<const ModuleContainer>& module,
               const LevelOverrides& overrides = {});

// The robot that should get a new module: the one in the squad that gains most power. If none gains power, it is the
// current robot, or no robot for a skeleton.
struct BestWearer {
    std::shared_ptr<RobotContainer> robot; // null: no robot
    int gain = 0;
};
BestWearer FindBestWearer(const std::shared_ptr<const ModuleContainer>& module);

} // namespace vettle
