#pragma once

#include "Gameplay/Battles/BattlePresentation.h"
#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

class RobotSkills;

// A lasting effect on a fighter, with its remaining turns.
class SkillEffectIcon : public View {
public:
    void Show(const SkillEffect& effect);
    void Activate(); // highlights an effect that has just worked
    const SkillEffect* Effect() const { return _effect; }

private:
    Part<Image> _imagePreview{this, "imagePreview"};
    Part<Label> _textTurn{this, "textTurn"};
    const SkillEffect* _effect = nullptr; // only compared, never dereferenced
    LatestTween _activation;
};

// The element of a fighter, and a mark if the chosen attack is strong against it.
class UnitElement : public View {
public:
    void UpdateElement(ElementType element);
    void UpdateWeaknessState(bool isWeak) { _weakness->SetActive(isWeak && _element->IsActiveSelf()); }

private:
    Part<Image> _element{this, "element"};
    Part<Image> _weakness{this, "weakness"};
};

// Hit points, element and effects above a fighter. For a boss, a bar at the top of the screen shows them instead.
class UnitInformationBar : public View {
public:
    void Initialize(Team team, std::function<void()> onEffectsClicked);
    void UpdateHp(float current, float maximum, HpChange kind, Duration delay = {});
    void UpdateElement(ElementType element) { _elementType->UpdateElement(element); }
    void UpdateElementWeakness(bool isWeak) { _elementType->UpdateWeaknessState(isWeak); }
    void UpdateEffects(const RobotSkills& skills);
    void ActivateEffect(const SkillEffect& effect);
    void SetEffectsAlpha(float alpha) { _effectsButton->group.alpha = alpha; }
    void SetProgressBarAndEffectsActive(bool state); // false if another bar shows them
    // Upper edges, relative to the middle of the bar.
    float HpTextTop() const { return TopOf(*_hpText); }
    float EffectsTop() const { return TopOf(*_effectsButton); }

    void Show();
    void Hide();

private:
    static float TopOf(const Node& part) { return part.LocalPosition().y + part.Rectangle().max.y; }
    void Fade(float alpha);

    Part<View> _progressBarParent{this, "progressBarParent"};
    Part<Image> _preview{this, "hpPreviewProgressbar", Required, "progressBarParent"}; // the part that was just lost
    Part<Image> _actual{this, "hpActualProgressbar", Required, "progressBarParent"};
    Part<Label> _hpText{this, "progressbarHPText", Required, "progressBarParent"};
    Part<UnitElement> _elementType{this, "elementType"};
    Part<Button> _effectsButton{this, "skillEffectsButton"};
    Part<View> _effectsHolder{this, "skillEffectsHolder", Required, "skillEffectsButton"};
    Template<SkillEffectIcon> _effectIcon{this, "skillEffect"};

    float _savedHp = 0; // the displayed number
    LatestTween _filling, _counting, _previewing, _fading;
};

// The name of a fighter, shown while the player chooses robots.
class UnitNameBar : public Image {
public:
    void Initialize(Team team, const std::string& name, ElementType element,
                    std::function<void()> onRemoveClicked = {}); // empty: the robot can't be removed
    void SetRemoveButtonActive(bool state);

private:
    Part<UnitElement> _element{this, "elementType"};
    Part<Label> _name{this, "nameText"};
    Part<Image> _swapIcon{this, "swapIcon"}; // another robot can replace this one
    bool _isOurs = false;
    Part<Button> _removeButton{this, "removeButton"};
};

} // namespace vettle
