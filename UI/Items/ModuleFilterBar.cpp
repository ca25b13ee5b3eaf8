#include "UI/Items/ModuleFilterBar.h"

#include "Services/GameServices.h"
#include "Services/Sound/AudioService.h"

namespace vettle {

void ModuleFilterButton::SetSelectedAmount(int amount) {
    _notificationHolder->SetActive(amount > 0);
    _notificationText->text = std::to_string(amount);
}

void ModuleFilterBar::OnCreated() {
    for (ModuleFilterButton* button : _buttons) {
        button->SetSelectedAmount(0);
        button->OnClick([this, button] {
            if (button->IsInActiveState()) return;
            Services().audio.PlaySound(GameSound::ClickTab);
            SetFilter(button->GetModuleType());
            filterChanged.Raise(button->GetModuleType());
        });
    }
}

void ModuleFilterBar::SetFilter(ModuleType type) {
    for (ModuleFilterButton* button : _buttons) button->SetSubViewsState(button->GetModuleType() == type);
}

void ModuleFilterBar::SetSelectedAmounts(const std::map<ModuleType, int>& amounts) {
    for (ModuleFilterButton* button : _buttons) {
        const auto amount = amounts.find(button->GetModuleType());
        button->SetSelectedAmount(amount == amounts.end() ? 0 : amount->second);
    }
}

} // namespace vettle
