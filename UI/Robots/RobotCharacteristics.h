// Views of a robot's name, power, energy and elements, and of how a module would change them.
#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "Services/Robots/RobotContainer.h"
#include "UI/Robots/AbilityItems.h"

namespace vettle {

// Shows used and available energy, such as "12/20". Values that the previewed module changes are coloured.
class UIItemRobotEnergy : public View {
public:
    void UpdateEnergy(const RobotContainer& robot);
    void UpdateEnergy(const RobotContainer& robot, const ModuleContainer* installed, const ModuleContainer& preview);
    bool IsExceeds() const { return _isExceeded; }

private:
    void Show(const std::string& used, const std::string& available, bool isExceeded);

    bool _isExceeded = false;
    Part<Image> _icon{this, "icon"};
    Part<Label> _robotEnergyText{this, "robotEnergyText"};
    Part<Image> _exceedsLimitMessage{this, "exceedsLimitMessage"};
};

// Shows a power, or counts to a new one while it changes its colour.
class PowerLabel : public Label {
public:
    void Show(int power);
    void CountTo(int power, int newPower); // green for a gain, red for a loss
    void CountTo(int power, int newPower, Color color);

private:
    LatestTween _counting, _coloring;
};

// One element of a robot: a mark for each module of this element, and the bonus for them.
class UiItemSingleElementBonusView : public Button {
public:
    void UpdateCount(ElementType element, int count); // hidden if `count` is 0
    void UpdateCountWithAnimation(ElementType element, int count, int previousCount);
    static int GetBonusLevel(int count); // from 0 to 2
    static int GetCountOfBestBonus();    // the number of modules for the highest bonus that a robot can reach

private:
    void OnCreated() override;
    void OpenHint();

    ElementType _element{};
    int _count = 0;
    Part<Image> _elementIcon{this, "elementIcon"};
    PartList<Image> _progressSlots{this, "progressSlots", 6};
    Part<Label> _bonusText{this, "bonusText"};
    LatestTween _popping;
};

// The panel above a robot.
class UIItemRobotBaseCharacteristics : public View {
public:
    void UpdateCharacteristicsWithoutPreview(const RobotContainer& robot);
    // Does not update the elements.
    void UpdateCharacteristicsWithModulePreview(const RobotContainer& robot,
                                                const std::shared_ptr<const ModuleContainer>& module);
    void ShowPowerChange(int difference) { _powerText->CountTo(_power, _power + difference); }

private:
    void OnCreated() override;
    void UpdateCharacteristics(const RobotContainer& robot);
    void ShowAbilities(const RobotContainer& robot);

    Text _robotId;
    int _power = 0;
    Part<Label> _nameText{this, "nameText"};
    Part<Button> _defenceIcon{this, "defenceIcon"};
    Part<View> _values{this, "values"};
    Part<Button> _powerHint{this, "powerHint", Required, "values"};
    Part<PowerLabel> _powerText{this, "powerText", Required, "powerHint"};
    Part<Button> _energyHint{this, "energyHint", Required, "values"};
    Part<UIItemRobotEnergy> _itemRobotEnergy{this, "itemRobotEnergy", Required, "energyHint"};
    PartList<UiItemSingleElementBonusView> _elements{this, "elements", 3, "values"};
    Part<View> _abilities{this, "abilities", Required, "values"};
    Template<UIAbilityItem> _ability{this, "ability"};
};

} // namespace vettle
