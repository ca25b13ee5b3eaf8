// An ability in one line: either its icon and name, or its numbers.
#pragma once

#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"

namespace vettle {

struct AbilityStaticData;

class UIAbilityInfoContainer : public View {
public:
    void UpdateIcon(const std::string& sprite) { _iconImage->sprite = sprite; }
    void UpdateBonusIcon(const std::string& sprite); // if the layout has one
    void UpdateText(const std::string& name);        // the label grows with its text
    void UpdateTextColor(Color color) { _nameText->color = color; }
    void DisableName() { _nameText->SetActive(false); }

private:
    Setting<float> _widthPerCharacter{this, "widthPerCharacter", 20};
    Setting<bool> _isResizeSize{this, "isResizeSize", true};
    Part<Image> _iconImage{this, "iconImage"};
    Part<Image> _bonusIconImage{this, "bonusIconImage", Absent};
    Part<Label> _nameText{this, "nameText"};
};

class UIAbilityParameters : public View {
public:
    void UpdateParameters(const AbilityStaticData* ability); // null: all values are 0

private:
    void OnCreated() override { UpdateParameters(nullptr); }

    Part<Label> _targetText{this, "targetText"};
    Part<Label> _cooldownText{this, "cooldownText"};
    Part<Label> _robotTypeText{this, "robotTypeText"};
};

} // namespace vettle
