#include "Reserve/UI/UIDropdown.h"

namespace vettle {

constexpr Color kHighlight{1, 0.92156863f, 0.015686275f, 1};

static std::string SpaceWords(std::string_view name) {
    std::string spaced;
    for (const char letter : name) {
        if (letter >= 'A' && letter <= 'Z') spaced += "  ";
        spaced += letter;
    }
    return spaced.substr(std::min(spaced.find_first_not_of(' '), spaced.size()));
}

static void SetInk(Button& button, Color ink) {
    BoxStyle box = button.box;
    box.ink = ink;
    button.box = box;
}

void UIDropdown::InitializeDropdown(const std::vector<std::string>& names) {
    std::vector<std::string> spaced;
    std::ranges::transform(names, std::back_inserter(spaced), SpaceWords);
    options = std::move(spaced);
    SetWithoutEvent(0);
}

void UIDropdown::UpdateText(std::string shown) {
    text = std::move(shown);
    SetHighlighted(true);
}

void UIDropdown::OnOpened() {
    SetHighlighted(true);
    if (const Node* const chosen = FindNode("options/" + std::to_string(Value())))
        SetInk(*chosen->Find<Button>(), kHighlight);
}

void UIDropdown::SetHighlighted(bool isOn) {
    SetBox(isOn ? _onBox.Get() : _offBox.Get());
    SetInk(*this, isOn ? kHighlight : Color());
    sprite = isOn ? _activeArrow.Get() : _inactiveArrow.Get();
}

} // namespace vettle
