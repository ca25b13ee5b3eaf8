#include "Features/Shop/ShopOfferGroup.h"

namespace vettle {

void ShopOfferGroup::Show(const SpriteId& icon, const std::string& title) {
    _iconName = icon.String();
    _nameText->text = title;
    SetSelected(false);
}

void ShopOfferGroup::SetSelected(bool isSelected) {
    SetBox(isSelected ? "steel" : "quiet");
    if (_icon) _icon->sprite = _iconName.empty() ? "" : _iconName + (isSelected ? " edge" : " brass");
    _nameText->color = isSelected ? Color{0.055f, 0.07f, 0.125f, 1} : Color{0.957f, 0.945f, 0.91f, 1};
}

void ShopOfferGroup::SetDelimiterEnabled(bool isOn) {
    if (_delimiter) _delimiter->SetActive(isOn);
}

} // namespace vettle
