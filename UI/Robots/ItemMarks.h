// Small facts about a module, as cards, slots and panels show them.
#pragma once

#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

class ModuleContainer;

std::string GetNameOf(const ModuleContainer& module); // in the player's language

// How many blueprints the player has of a module.
class BlueprintsCount : public Label {
public:
    void Show(const ModuleContainer& module);
};

class UIItemElementTypeSprite : public Image {
public:
    void UpdateElementSprite(ElementType element); // without one it is not seen
};

// What a module gives to its robot, or takes from it if the energy is not above 0.
class UIItemEnergy : public View {
public:
    void UpdateEnergy(int energy);
    void UpdateEnergyTextColor(Color color) { _energyNumberText->color = color; }

private:
    Part<Image> _icon{this, "icon"};
    Part<Label> _energyNumberText{this, "energyNumberText"};
};

} // namespace vettle
