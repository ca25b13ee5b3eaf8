#include "UI/Controls/SafeZoneComponent.h"

namespace vettle {

Box SafeAreaOf(const Node& node) {
    const Screen& screen = Screen::Current();
    return {screen.ToLocal(node, screen.SafeArea().min), screen.ToLocal(node, screen.SafeArea().max)};
}

Edges FitSafeZone(Vector2 screen, Box safeArea, float scale, const SafeZoneOptions& options, bool isTurnedLeft) {
    const Edges device{safeArea.min.x, screen.x - safeArea.max.x, screen.y - safeArea.max.y, safeArea.min.y};
    Edges edges{options.ignoresLeft ? 0 : device.left, options.ignoresRight ? 0 : device.right,
                options.ignoresTop ? 0 : device.top, options.ignoresBottom ? 0 : device.bottom};
    if (options.horizontal == SafeAreaHorizontalMode::NotchOnly && screen.x > screen.y)
        (isTurnedLeft ? edges.right : edges.left) = 0; // the notch is at the other end
    if (options.horizontal == SafeAreaHorizontalMode::Symmetrical)
        edges.left = edges.right = std::max(device.left, device.right);
    if (options.vertical == SafeAreaVerticalMode::Symmetrical)
        edges.top = edges.bottom = std::max(device.top, device.bottom);
    const auto fit = [scale](float edge, float padding) {
        return edge > std::min(padding, 0.0f) ? edge / scale : padding;
    };
    const Edges& padding = options.minPadding;
    return {fit(edges.left, padding.left), fit(edges.right, padding.right), fit(edges.top, padding.top),
            fit(edges.bottom, padding.bottom)};
}

void SafeZoneComponent::Refresh() {
    const Screen& screen = Screen::Current();
    const Edges edges =
        FitSafeZone(screen.Pixels(), screen.SafeArea(), screen.CanvasScale(), _options, screen.isTurnedLeft);
    if (_fitted == edges) return;
    _fitted = edges;
    Owner().Stretch({edges.left, edges.bottom}, {edges.right, edges.top});
}

void FullScreenView::OnUpdate() {
    const Screen& screen = Screen::Current();
    const Box whole = Around(screen.ToPixels(*Parent()).Inverse(), {{}, screen.Pixels()});
    SetSize(whole.Size());
    SetLocalPosition(whole.Centre());
}

void KeepInSafeZone(Node& view, const SafeZoneOptions& options) {
    const bool fillsScreen = view.anchorMin == Vector2{0, 0} && view.anchorMax == Vector2{1, 1};
    if (fillsScreen) view.Attach<SafeZoneComponent>(options);
}

} // namespace vettle
