// What a module is: its level, power, energy, rank, what it gives to its robot and the ability that comes with it.
#pragma once

#include "UI/Robots/AbilityItems.h"
#include "UI/Robots/ItemMarks.h"
#include "UI/Robots/RobotPortrait.h"
#include "UI/Robots/UIRankHandler.h"

namespace vettle {

struct CharacteristicsIconName;

// One characteristic, and by how much the next level raises it. A press explains it.
class UIItemCharacteristicIconValue : public Button {
public:
    void Initialize(const CharacteristicsIconName& data, int value,
                    int bonusValue); // in the colour of a gain or a loss
    void SetBonusStatsState(bool isShown) { _bonusValue->SetActive(isShown); }
    void SetValueColor(Color color) { _value->color = color; }

private:
    void OnCreated() override;

    LocalizationKey _fullName, _description;
    Part<Image> _icon{this, "icon"};
    Part<Label> _value{this, "value"};
    Part<Label> _bonusValue{this, "bonusValue"};
};

// What stands beside its numbers: nothing, what the next level brings, or what the robot gains and loses by wearing it.
enum class ModuleGains { None, NextLevel, OnRobot };

class UIItemModuleCharacteristics : public View {
public:
    using Module = std::shared_ptr<const ModuleContainer>;

    bool isTriedOn = false; // its power is what it brings to a robot, and so say the hint and his name there
    std::shared_ptr<RobotContainer> wearer; // who that is; without him the current one
    int gain = 0;                           // of his whole power, told with his name if there is any

    void UpdateCharacteristics(const Module& module, ModuleGains gains = ModuleGains::NextLevel);

protected:
    virtual bool IsBesideRobot() const { return false; } // nobody has to be told whose power it is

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
    Part<Label> _gainsLegend{this, "gainsLegend", Absent}; // what the two numbers of a characteristic are
    Part<Label> _rarityText{this, "rarityText"};
    Part<Label> _itemName{this, "itemName"};
    Part<UIRankHandler> _rankHandler{this, "rankHandler"};
    Part<BlueprintsCount> _blueprintsCounterText{this, "blueprintsCounterText"};
    Part<Button> _levelHint{this, "levelHint"};
    Part<Label> _levelText{this, "levelText", Required, "levelHint"};
    Part<Button> _powerHint{this, "powerHint"};
    Part<Label> _powerText{this, "powerText", Required, "powerHint"};
    Part<Label> _powerContext{this, "powerContext", Absent, "powerHint"}; // on whom, or alone
    Part<Label> _nextLevelPowerText{this, "nextLevelPowerText", Required, "powerHint"};
    Part<Button> _energyHint{this, "energyHint"};
    Part<UIItemEnergy> _itemEnergy{this, "itemEnergy", Required, "energyHint"};
    Part<Button> _elementHint{this, "elementHint"};
    Part<UIItemElementTypeSprite> _itemElement{this, "itemElement", Required, "elementHint"};
    PartList<UIItemCharacteristicIconValue> _characteristics{this, "characteristics", 8};
    Part<UIAbilityItem> _ability{this, "ability"};
    Part<Label> _abilityHint{this, "abilityHint"};
};

// The same beside the robot, with its picture.
class ModulePanel : public UIItemModuleCharacteristics {
    bool IsBesideRobot() const override { return true; }
};

} // namespace vettle
