#include "Tests/App/RandomFinger.h"

#include "App/GameHost.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Platform/Engine/UI/Button.h"

namespace vettle {

std::vector<Button*> ActiveButtons(GameHost& game) {
    std::vector<Button*> buttons = game.engine.stage.Root().FindAllBelow<Button>();
    std::erase_if(buttons, [](const Button* button) { return !button->IsActive(); });
    return buttons;
}

std::vector<Button*> ButtonsInReach(GameHost& game) {
    std::vector<Button*> buttons = ActiveButtons(game);
    std::erase_if(buttons, [&](const Button* button) { return !game.IsInReach(*button); });
    return buttons;
}

std::vector<Button*> ButtonsOverWorkshop(GameHost& game) {
    std::vector<Button*> buttons = ButtonsInReach(game);
    std::erase_if(buttons, [](const Button* button) { return button->FindAbove<WorkshopHUD>() != nullptr; });
    return buttons;
}

Button* RandomFinger::PickButton(const std::vector<Button*>& buttons) {
    return buttons.empty() ? nullptr : buttons[random() % buttons.size()];
}

Button* RandomFinger::RarestOf(std::vector<Button*> buttons) {
    if (buttons.empty()) return nullptr;
    std::ranges::shuffle(buttons, random);
    const auto presses = [this](const Button* button) -> int& {
        return _presses[button->Parent()->name + "/" + button->name];
    };
    Button* const rarest = *std::ranges::min_element(buttons, {}, presses);
    ++presses(rarest);
    return rarest;
}

} // namespace vettle
