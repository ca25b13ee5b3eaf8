// Small views of a module's values, for cards, slots and panels.
#pragma once

#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

class ModuleContainer;

std::string GetNameOf(const ModuleContainer& module); // in the player's language

// The number of blueprints that the player has for a module.
class BlueprintsCount : public Label {
public:
    void Show(const ModuleContainer& module);
};

class UIItemElementTypeSprite : public Image {
public:
    void UpdateElementSprite(ElementType element); // hidden for `None`
};

// The energy that a module gives to its robot. If the value is 0 or less, the module takes energy.
class UIItemEnergy : public View {
public:
    void UpdateEnergy(int energy);
    void UpdateEnergyTextColor(Color color) { _energyNumberText->color = color; }

private:
    Part<Image> _icon{this, "icon"};
    Part<Label> _energyNumberText{this, "energyNumberText"};
};

} // namespace vettle
