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

// Of a row of buttons one is chosen, or none. There is no delimiter right before it, nor after the last button.
template <class Row, class IsChosen> void ShowChosen(const Row& row, const IsChosen& isChosen) {
    for (auto each = row.begin(); each != row.end(); ++each) {
        const auto next = std::next(each);
        each->button->SetSelected(isChosen(*each));
        each->button->SetDelimiterEnabled(next != row.end() && !isChosen(*next));
    }
}

} // namespace vettle
