#include "Reserve/UI/UIPopup.h"

namespace vettle {

void UIPopup::Show(Node& anchor, Side preferredSide) {
    _anchor = anchor;
    _currentSide = preferredSide;
    SetActive(true);
    Follow();
}

void UIPopup::Follow() {
    if (!_anchor) return;
    const Box explained = Around(Parent()->ToWorld().Inverse() * _anchor->ToWorld(), _anchor->Rectangle());
    const Vector2 margin{_parentPadding, _parentPadding}, half = Size() * 0.5f;
    const Box room{Parent()->Rectangle().min + margin + half, Parent()->Rectangle().max - margin - half};
    const auto middle = [&](Side side) {
        return side == Side::Left ? explained.min.x - _padding - half.x : explained.max.x + _padding + half.x;
    };
    const auto fits = [&](Side side) { return middle(side) >= room.min.x && middle(side) <= room.max.x; };
    const Side other = _currentSide == Side::Left ? Side::Right : Side::Left;
    if (!fits(_currentSide) && fits(other)) {
        _currentSide = other;
        onSideChanged.Raise(other);
    }
    // If the panel is too high for its parent, its upper end stays visible.
    const float height = std::min(std::max(explained.Centre().y, room.min.y), room.max.y);
    SetLocalPosition({middle(_currentSide), height});
}

} // namespace vettle
