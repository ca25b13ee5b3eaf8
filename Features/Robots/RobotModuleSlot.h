#pragma once

#include "Features/Robots/Modules/ModuleHandler.h"
#include "UI/Robots/RedDot.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

// A slot of a robot, with its module or a sign that the player could equip one.
class RobotModuleSlot : public Button {
public:
    using Module = std::shared_ptr<const ModuleContainer>;

    void UpdateSlot(ModuleType type, const Module& module);
    void SetSelectionState(bool isSelected) { _selectedFrame->SetActive(isSelected); }

    ModuleType SlotType() const { return _slotType; }
    const Module& GetModule() const { return _module; }
    ModuleSlotState CurrentState() const { return _currentState; }

protected:
    void OnPressed() override;

private:
    void OnCreated() override;
    void ShowModule();
    void ShowEmpty();

    ModuleType _slotType{};
    Module _module;
    ModuleSlotState _currentState{};
    Part<Image> _selectedFrame{this, "selectedFrame"};
    Part<Image> _ground{this, "ground"};
    Part<Image> _typeIcon{this, "typeIcon"};
    Part<RobotPortrait> _moduleImage{this, "moduleImage"};
    Part<UIItemElementTypeSprite> _element{this, "element"};
    Part<Label> _levelText{this, "levelText"};
    Part<Label> _powerText{this, "powerText"};
    Part<UIItemEnergy> _itemEnergy{this, "itemEnergy"};
    Part<UIRankHandler> _rankHandler{this, "rankHandler"};
    Part<Image> _plus{this, "plus"};
    Part<RedDot> _redDot{this, "redDot"};
};

} // namespace vettle
