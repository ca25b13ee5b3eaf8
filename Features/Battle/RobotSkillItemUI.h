#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "UI/Controls/Gestures.h"

namespace vettle {

class AbilityContainer;

// An ability of the robot whose turn it is. During a cooldown, a number shows the turns that are left.
class RobotSkillItemUI : public View {
public:
    void Initialize(std::shared_ptr<AbilityContainer> ability);
    const std::shared_ptr<AbilityContainer>& GetAbility() const { return _ability; }

    bool IsSelected() const { return _isSelected; }
    void Select(bool isSelected = true);
    void PopIn();
    void ConfirmTap();

    float NameWidth() { return _nameText->PreferredWidth(); }
    // scales the text so that all names in the row have the same size; `widest` is the widest name's width
    void FitName(float widest);

    Event<> onClick, onLongClick;

private:
    void OnCreated() override;
    void OnUpdateCooldown(int cooldown);
    void ShowCooldown(int cooldown);
    void PulseCooldown(int cooldown);

    Part<Image> _selectedImage{this, "selectedImage"};
    Part<Button> _button{this, "button"};
    Part<Image> _borderImage{this, "borderImage", Required, "button"};
    Part<Image> _image{this, "image", Required, "button"};
    Part<Label> _nameText{this, "nameText", Required, "button"};
    Part<Image> _abilityTypeBorderImage{this, "abilityTypeBorderImage", Required, "button"};
    Part<Image> _abilityTypeImage{this, "abilityTypeImage", Required, "button"};
    Part<Image> _cooldownProgressbarImage{this, "cooldownProgressbarImage", Required, "button"};
    Part<Label> _cooldownText{this, "cooldownText", Required, "button"};
    Setting<float> _selectedScale{this, "selectedScale", 1.2f};

    std::shared_ptr<AbilityContainer> _ability;
    bool _isSelected = false;
    LatestTween _size, _frame, _pulse;
};

} // namespace vettle
