#pragma once

#include "Features/Hub/ShopBadge.h"

namespace vettle {

// The button of a section, or of a tab.
class ShopOfferGroup : public Button {
public:
    void Show(const SpriteId& icon, const std::string& title);
    void ShowBadge(ShopSectionNotificationType notification) { _badge->Show(notification); }
    void SetSelected(bool isSelected);
    void SetDelimiterEnabled(bool isOn);

private:
    std::string _iconName;
    Part<Image> _icon{this, "icon", Optional};
    Part<Label> _nameText{this, "nameText"};
    Part<ShopBadge> _badge{this, "badge"};
    Part<Image> _delimiter{this, "delimiter", Optional};
};

// The same among the tabs of a section.
class ShopOfferTab : public ShopOfferGroup {};

} // namespace vettle
