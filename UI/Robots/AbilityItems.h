#pragma once

#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"

namespace vettle {

class AbilityContainer;
struct AbilityConfig;

// Sorts attacks before heals and buffs, and the highest level first within a kind.
std::vector<std::shared_ptr<AbilityContainer>> SortAbilities(std::vector<std::shared_ptr<AbilityContainer>> abilities);

// The sign for attack, heal or buff, with one target or several. Empty if this kind has none.
std::string GetKindSprite(const AbilityConfig& ability);

// A small tile with an ability's picture, kind and level. A press explains the ability.
class UIAbilityItem : public Button {
public:
    using Ability = std::shared_ptr<const AbilityContainer>;

    void Initialize(Ability ability, bool showNextLevel = false);
    const Ability& GetAbility() const { return _ability; }
    void SetSelected(bool isSelected) { _selectedOutline->SetActive(isSelected); }

    bool opensTooltip = true;
    bool showsTooltipOnTheLeft = false;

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
