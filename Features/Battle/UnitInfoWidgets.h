// Parts of `UnitsInfoWindow`: the portraits and the abilities.
#pragma once

#include "Features/Battle/FighterTile.h"
#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"

namespace vettle {

class AbilityContainer;
class RobotContainer;

class UnitInfoIcon : public View {
public:
    void Initialize(std::shared_ptr<RobotContainer> robot, bool isPlayerRobot);
    const std::shared_ptr<RobotContainer>& GetRobot() const { return _robot; }
    void Highlight(bool isHighlighted);

    Event<> onClick;

private:
    void OnCreated() override {
        _button->OnClick([this] { onClick.Raise(); });
    }

    Part<Image> _highlightImage{this, "highlightImage"};
    Part<Button> _button{this, "button"};
    Part<FighterTile> _fighter{this, "fighter", Required, "button"};

    std::shared_ptr<RobotContainer> _robot;
    LatestTween _size, _fade;
};

class UIAbilityContainer : public View { // one ability
public:
    void UpdateInformation(std::shared_ptr<const AbilityContainer> ability);
    const std::shared_ptr<const AbilityContainer>& GetAbility() const { return _ability; }
    void SetHighlightActivation(bool isActive);

    Event<> onClick;

private:
    void OnCreated() override {
        _button->OnClick([this] { onClick.Raise(); });
    }

    Part<Image> _border{this, "border"};
    Part<Button> _button{this, "button"};
    Part<Image> _imageFrame{this, "imageFrame", Required, "button"};
    Part<Image> _image{this, "image", Required, "button"};
    Part<Image> _abilityTypeIcon{this, "abilityTypeIcon", Required, "button"};
    Part<Label> _levelText{this, "levelText", Required, "button"};
    Part<Label> _typeCaption{this, "typeCaption"}; // shown only for the selected ability

    std::shared_ptr<const AbilityContainer> _ability;
};

// The abilities of a robot. A tap on an ability explains it.
class UIUnitInfoAbilitiesComponent : public View {
public:
    void ShowSkills(const RobotContainer& robot);

private:
    void DisplayAbilityInfo(UIAbilityContainer& slot);

    Part<View> _slots{this, "slots"};
    Template<UIAbilityContainer> _abilityContainer{this, "abilityContainer"};
    std::vector<UIAbilityContainer*> _shown;
};

} // namespace vettle
