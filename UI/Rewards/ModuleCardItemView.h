#pragma once

#include "Platform/Engine/UI/Label.h"
#include "UI/Items/ItemTile.h"
#include "UI/Rewards/RewardItemViewBase.h"
#include "UI/Robots/ItemMarks.h"
#include "UI/Robots/RobotPortrait.h"
#include "UI/Robots/UIRankHandler.h"

namespace vettle {

class ModuleContainer;

// Shows a module with its level, its power and the energy that it gives or takes. A module that the player does not own
// is shown at its first level.
class ModuleCardItemView : public RewardItemViewBase {
public:
    void Show(std::shared_ptr<ItemViewModel> item); // the item must be a module or a blueprint
    void Show(std::shared_ptr<const ModuleContainer> module);
    const std::shared_ptr<const ModuleContainer>& GetModule() const { return _module; }

    void SetPowerByBasePower(); // the power of the module alone
    // the power that the module would add to the robot that gains most; for a skeleton, its own power
    void SetPowerByModuleType();
    void ShowOnlyName(); // replaces level and power, for modules that the player does not get
    void UpdateState();  // updates the mark for modules in use
    void SetSelectedState(bool isSelected, bool withShine = false);

private:
    Node& GetItemRectForHint() override { return *_picture; }
    void ShowPower(int power);

    std::shared_ptr<const ModuleContainer> _module;
    Part<ItemTile> _picture{this, "picture"};
    Part<RobotPortrait> _moduleImage{this, "moduleImage"};
    Part<UIItemElementTypeSprite> _element{this, "element"};
    Part<UIItemEnergy> _energy{this, "energy"};
    Part<UIRankHandler> _rank{this, "rank"};
    Part<Label> _level{this, "level"};
    Part<Image> _powerIcon{this, "powerIcon"};
    Part<Label> _power{this, "power"};
    Part<Label> _name{this, "name"};
    Part<Image> _usedMark{this, "usedMark"}; // a robot uses it
};

} // namespace vettle
