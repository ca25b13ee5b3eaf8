#pragma once

#include "Platform/Engine/UI/Label.h"
#include "SharedCode/Config/GameEnums.h"
#include "UI/Controls/TwoStatesButton.h"

namespace vettle {

class ModuleFilterButton : public TwoStatesButton {
public:
    ModuleType GetModuleType() const { return _moduleType; }
    void SetSelectedAmount(int amount); // 0 hides the number

private:
    Setting<ModuleType> _moduleType{this, "moduleType"};
    Part<Image> _notificationHolder{this, "notificationHolder"};
    Part<Label> _notificationText{this, "notificationText", Required, "notificationHolder"};
};

// Selects one type of modules, or all. Each button shows how many modules of its type are selected.
class ModuleFilterBar : public View {
public:
    Event<ModuleType> filterChanged; // raised when the player changes it

    void SetFilter(ModuleType type);
    void SetSelectedAmounts(const std::map<ModuleType, int>& amounts);

private:
    void OnCreated() override;

    PartList<ModuleFilterButton> _buttons{this, "buttons", 7};
};

} // namespace vettle
