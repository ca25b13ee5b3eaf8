#pragma once

#include "Platform/Engine/UI/Dropdown.h"

namespace vettle {

// A dropdown that is highlighted while its list is open.
class UIDropdown : public Dropdown {
public:
    void InitializeDropdown(const std::vector<std::string>& names); // "BattleSpeed" is shown as "Battle  Speed"
    void UpdateText(std::string shown);                             // replaces the text of the selected option

private:
    void OnCreated() override { SetHighlighted(false); }
    void OnOpened() override;
    void OnClosed() override { SetHighlighted(false); }
    void SetHighlighted(bool isOn);

    Setting<std::string> _onBox{this, "onBox", "corner"};
    Setting<std::string> _offBox{this, "offBox", "quiet"};
    Setting<std::string> _activeArrow{this, "activeArrow", "chevron-up"};
    Setting<std::string> _inactiveArrow{this, "inactiveArrow", "chevron-down"};
};

} // namespace vettle
