#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Button.h"
#include "Services/Robots/RobotContainer.h"
#include "UI/Robots/ItemMarks.h"
#include "UI/Robots/RobotPortrait.h"
#include "UI/Robots/UIRankHandler.h"

namespace vettle {

// One of the player's modules in a list: what it is, and what the current robot would gain or lose by it.
class UIModuleCardItem : public Button {
public:
    using Module = std::shared_ptr<const ModuleContainer>;

    // For a new robot it shows the module's own power, and any robot that has it counts as using it.
    void Initialize(Module module, bool isCreatingRobot);

    const Module& GetModule() const { return _module; }
    int DifferencePower() const { return _differencePower; }

    void SetSelected(bool isSelected);
    void UpdateState();      // after a robot was changed
    bool IsUsed() const;     // by another robot
    bool IsEquipped() const; // on the current one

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

// What the robot would be with the module, for comparisons: a member of its squad if it is one.
std::shared_ptr<RobotContainer> PreviewWithModule(const RobotContainer& robot,
                                                  const std::shared_ptr<const ModuleContainer>& module);
// The module's share in the power that the robot would have with it, to be held against that of what he wears there:
// the difference is what he gains.
int GetPowerOn(const RobotContainer& robot, const std::shared_ptr<const ModuleContainer>& module,
               const LevelOverrides& overrides = {});

// Whom a new module is for: who of the squad gains most by it. Where nobody does, it is the robot in the workshop, but
// a frame is worth what it is alone.
struct ModuleGainer {
    std::shared_ptr<RobotContainer> robot; // null if it is for none
    int gain = 0;
};
ModuleGainer FindWhoGainsMost(const std::shared_ptr<const ModuleContainer>& module);

} // namespace vettle
