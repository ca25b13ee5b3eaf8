#include "UI/Controls/OverlayDimmer.h"

namespace vettle {

OverlayDimmer::OverlayDimmer(Node& overlay, const std::vector<Image*>& covered, Color dimmed)
    : Attachment(overlay), _dimmed(dimmed) {
    for (Image* const picture : covered) _covered.push_back({.picture = *picture, .ownColor = {}});
}

void OverlayDimmer::OnEnabled() {
    if (std::exchange(_isDimmed, true)) return;
    for (Covered& covered : _covered) {
        if (!covered.picture) continue;
        covered.ownColor = covered.picture->color;
        covered.picture->color = covered.ownColor * _dimmed;
    }
}

void OverlayDimmer::OnDisabled() {
    if (!std::exchange(_isDimmed, false)) return;
    for (const Covered& covered : _covered)
        if (covered.picture) covered.picture->color = covered.ownColor;
}

} // namespace vettle
