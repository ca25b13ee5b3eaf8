#include "Reserve/UI/GridHeightScaler.h"

#include "Platform/Engine/UI/LayoutGroup.h"

namespace vettle {

void GridHeightScaler::FitToViewport() {
    Node& grid = Owner();
    const LayoutGroup* const layout = grid.GetLayoutGroup();
    const float height = _viewport ? _viewport->Size().y : 0;
    if (!layout || height <= 0 || std::abs(height - _fittedViewportHeight) < 0.01f) return;
    _fittedViewportHeight = height;
    const auto rows = static_cast<float>(_rows);
    const float content = rows * layout->cell->y + 2 * layout->padding->y + layout->spacing->y * (rows - 1);
    const float share = std::min(1.0f, height / content);
    grid.scale = Vector3(share, share, 1);
    grid.sizeDelta = Vector2{grid.sizeDelta->x, height / share - height}; // so that it fills the view
}

} // namespace vettle
