// The panel of a module: its level, power, energy, rank and ability, and the characteristics that it gives to its
// robot.
#pragma once

#include "UI/Robots/AbilityItems.h"
#include "UI/Robots/ItemMarks.h"
#include "UI/Robots/RobotPortrait.h"
#include "UI/Robots/UIRankHandler.h"

namespace vettle {

struct CharacteristicsIconName;

// One characteristic, and the change of its value. A press explains it.
class UIItemCharacteristicIconValue : public Button {
public:
    void Initialize(const CharacteristicsIconName& data, int value,
                    int bonusValue); // `bonusValue` is green for a gain and red for a loss
    void SetBonusStatsState(bool isShown) { _bonusValue->SetActive(isShown); }
    void SetValueColor(Color color) { _value->color = color; }

private:
    void OnCreated() override;

    LocalizationKey _fullName, _description;
    Part<Image> _icon{this, "icon"};
    Part<Label> _value{this, "value"};
    Part<Label> _bonusValue{this, "bonusValue"};
};

// The changes that the panel shows beside the values: none, those of the next level, or those of the robot if it wears
// the module.
enum class ModuleGains { None, NextLevel, OnRobot };

class UIItemModuleCharacteristics : public View {
public:
    using Module = std::shared_ptr<const ModuleContainer>;

    bool showsPowerOnRobot = false;         // true: the power is what the module adds to a robot, which the panel names
    std::shared_ptr<RobotContainer> wearer; // this robot; null: the current robot
    // the gain of the robot's total power; shown with the robot's name if above 0
    int gain = 0;

    void UpdateCharacteristics(const Module& module, ModuleGains gains = ModuleGains::NextLevel);

protected:
    virtual bool IsBesideRobot() const { return false; } // true: the panel does not name the robot

private:
    void OnCreated() override;
    std::shared_ptr<RobotContainer> FindWearer() const;
    void ShowPowerHint() const;
    void ShowPower(ModuleGains gains);
    void ShowStats(const ModuleContainer& module, ModuleGains gains);
    void ShowHint(Node& anchor, const char* title, std::string description) const;

    Module _module;
    Part<Image> _rarityBackground{this, "rarityBackground"};
    Part<RobotPortrait> _moduleImage{this, "moduleImage", Absent};
    Part<Label> _gainsLegend{this, "gainsLegend", Absent}; // explains the two numbers of a characteristic
    Part<Label> _rarityText{this, "rarityText"};
    Part<Label> _itemName{this, "itemName"};
    Part<UIRankHandler> _rankHandler{this, "rankHandler"};
    Part<BlueprintsCount> _blueprintsCounterText{this, "blueprintsCounterText"};
    Part<Button> _levelHint{this, "levelHint"};
    Part<Label> _levelText{this, "levelText", Required, "levelHint"};
    Part<Button> _powerHint{this, "powerHint"};
    Part<Label> _powerText{this, "powerText", Required, "powerHint"};
    // names the robot, or says that the power is the module's own
    Part<Label> _powerContext{this, "powerContext", Absent, "powerHint"};
    Part<Label> _nextLevelPowerText{this, "nextLevelPowerText", Required, "powerHint"};
    Part<Button> _energyHint{this, "energyHint"};
    Part<UIItemEnergy> _itemEnergy{this, "itemEnergy", Required, "energyHint"};
    Part<Button> _elementHint{this, "elementHint"};
    Part<UIItemElementTypeSprite> _itemElement{this, "itemElement", Required, "elementHint"};
    PartList<UIItemCharacteristicIconValue> _characteristics{this, "characteristics", 8};
    Part<UIAbilityItem> _ability{this, "ability"};
    Part<Label> _abilityHint{this, "abilityHint"};
};

// The same panel beside the robot, with the module's picture.
class ModulePanel : public UIItemModuleCharacteristics {
    bool IsBesideRobot() const override { return true; }
};

} // namespace vettle
