#pragma once

#include "Features/Hub/ShopBadge.h"

namespace vettle {

// The button of a section.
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

// The button of a tab within a section.
class ShopOfferTab : public ShopOfferGroup {};

// Selects at most one button of a row. There is no delimiter directly before the selected button, nor after the last
// one.
template <class Row, class IsChosen> void UpdateSelectedButton(const Row& row, const IsChosen& isChosen) {
    for (auto each = row.begin(); each != row.end(); ++each) {
        const auto next = std::next(each);
        each->button->SetSelected(isChosen(*each));
        each->button->SetDelimiterEnabled(next != row.end() && !isChosen(*next));
    }
}

} // namespace vettle
