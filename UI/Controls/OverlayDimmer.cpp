#include "UI/Controls/OverlayDimmer.h"

namespace vettle {

OverlayDimmer::OverlayDimmer(Node& overlay, const std::vector<Image*>& covered, Color dimmed)
    : Attachment(overlay), _dimmed(dimmed) {
    for (Image* const picture : covered) _covered.push_back({.picture = *picture, .own = {}});
}

void OverlayDimmer::OnEnabled() {
    if (std::exchange(_isDimmed, true)) return;
    for (Covered& covered : _covered) {
        if (!covered.picture) continue;
        covered.own = covered.picture->color;
        covered.picture->color = covered.own * _dimmed;
    }
}

void OverlayDimmer::OnDisabled() {
    if (!std::exchange(_isDimmed, false)) return;
    for (const Covered& covered : _covered)
        if (covered.picture) covered.picture->color = covered.own;
}

} // namespace vettle
