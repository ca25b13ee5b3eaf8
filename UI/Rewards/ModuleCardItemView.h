#pragma once

#include "Platform/Engine/UI/Label.h"
#include "UI/Items/ItemTile.h"
#include "UI/Rewards/RewardItemViewBase.h"
#include "UI/Robots/ItemMarks.h"
#include "UI/Robots/RobotPortrait.h"
#include "UI/Robots/UIRankHandler.h"

namespace vettle {

class ModuleContainer;

// A module with its level, its power and the energy that it gives or takes. One that the player does not own is shown
// at its first level.
class ModuleCardItemView : public RewardItemViewBase {
public:
    void Show(std::shared_ptr<ItemViewModel> item); // of a module
    void Show(std::shared_ptr<const ModuleContainer> module);
    const std::shared_ptr<const ModuleContainer>& GetModule() const { return _module; }

    void SetPowerByBasePower();  // by itself
    void SetPowerByModuleType(); // what it would add to who gains most by it; a skeleton's by itself
    void ShowOnlyName();         // in place of level and power: it is none that he gets
    void UpdateState();          // whether a robot wears it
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
    Part<Image> _usedMark{this, "usedMark"};         // by another robot
    Part<Image> _equippedMark{this, "equippedMark"}; // by the current one
};

} // namespace vettle
