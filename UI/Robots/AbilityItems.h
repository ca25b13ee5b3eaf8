#pragma once

#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"

namespace vettle {

class AbilityContainer;

// Attacks first, then heals and buffs; the strongest of a kind first.
std::vector<std::shared_ptr<AbilityContainer>> InOrderOfUse(std::vector<std::shared_ptr<AbilityContainer>> abilities);

// An ability as a small tile: its picture, what kind it is and its level. A press tells what it does.
class UIAbilityItem : public Button {
public:
    using Ability = std::shared_ptr<const AbilityContainer>;

    void Initialize(Ability ability, bool showNextLevel = false);
    const Ability& GetAbility() const { return _ability; }
    void SetSelected(bool isSelected) { _selectedOutline->SetActive(isSelected); }

    bool opensTooltip = true;
    bool explainsToTheLeft = false;

protected:
    void OnPressed() override;

private:
    Ability _ability;
    bool _showNextLevel = false;
    Part<Image> _selectedOutline{this, "selectedOutline"};
    Part<Image> _frameImage{this, "frameImage"};
    Part<Image> _icon{this, "icon"};
    Part<Image> _abilityTypeIcon{this, "abilityTypeIcon"};
    Part<Label> _levelText{this, "levelText"};
};

} // namespace vettle
