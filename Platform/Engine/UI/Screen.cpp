#include "Platform/Engine/UI/Screen.h"

#include "Platform/Engine/Core/ThreadPool.h"
#include "Platform/Engine/Scene/Camera.h"
#include "Platform/Engine/Scene/Collider.h"
#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/UI/Brush.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/EventSystem.h"
#include "Platform/Engine/UI/LayoutGroup.h"
#include "Platform/Engine/UI/RobotFigure.h"

namespace vettle {

Screen::Screen(Stage& stage, Vector2 pixels) : _stage(stage), _pixels(pixels) { stage.screen = this; }
Screen::~Screen() { _stage.screen = nullptr; }

float Screen::CanvasScale() const {
    const Vector2 free = SafeArea().Size();
    const Vector2 minimum = _pixels * 0.5f; // half of the screen, in case the device reports a wrong safe area
    return std::min(std::max(free.x, minimum.x) / referenceSize.x, std::max(free.y, minimum.y) / referenceSize.y);
}

void Screen::Resize(Vector2 pixels) {
    _pixels = pixels;
    ResizeCanvases();
}

void Screen::SetCoveredEdges(const Box& edges) {
    _coveredEdges = edges;
    ResizeCanvases();
}

float Screen::ReservedHeight(float left, float right) const {
    float height = 0;
    for (const WindowHeader& header : _headers)
        if (left < header.reach && right > -header.reach) height = std::max(height, header.height);
    return height;
}

void Screen::ResizeCanvases() {
    for (Canvas* canvas : _stage.Root().FindAllBelow<Canvas>())
        if (canvas->IsRoot()) canvas->Owner().SetSize(CanvasSize());
    _stage.Note(Change::Layout);
}

Transform Screen::CanvasToPixels() const { return {{CanvasScale(), 0}, {0, -CanvasScale()}, _pixels * 0.5f}; }

Camera* Screen::MainCamera() const {
    const auto main = std::ranges::find(_cameras, Camera::mainTag, &Node::tag);
    return main == _cameras.end() ? nullptr : *main;
}

Transform Screen::WorldToPixels() const {
    const Camera* const camera = MainCamera();
    return camera ? camera->ToPixels(_pixels) : CanvasToPixels();
}

Transform Screen::ToPixels(const Node& node) const {
    return (Canvas::Nearest(node) ? CanvasToPixels() : WorldToPixels()) * node.ToWorld();
}

Vector2 Screen::ToLocal(const Node& node, Vector2 point) const {
    return ToPixels(node).Inverse()({point.x, _pixels.y - point.y});
}

Vector2 Screen::ToScreen(const Node& node, Vector2 local) const {
    const Vector2 pixel = ToPixels(node)(local);
    return {pixel.x, _pixels.y - pixel.y};
}

void Screen::Arrange() {
    // A layout can change a size that another one has already measured. Three rounds are enough.
    for (int round = 0; round < 3 && _stage.Changes(Change::Layout) != _arrangedChange; ++round) {
        _arrangedChange = _stage.Changes(Change::Layout);
        RebuildNow(_stage.Root());
        _stage.NotifyResized();
    }
    _arrangedChange = _stage.Changes(Change::Layout);
}

bool Screen::HasChanges() const {
    return _drawnChange != _stage.Changes(Change::Layout) + _stage.Changes(Change::Picture);
}

// If a clipped area ends at the edge of the safe area, extends it to the edge of the screen, so that a list continues
// below a notch. Both are in pixels from the upper left corner.
Box Screen::ExtendToScreenEdges(Box clip) const {
    const Box free{{_coveredEdges.min.x, _coveredEdges.max.y},
                   _pixels - Vector2{_coveredEdges.max.x, _coveredEdges.min.y}};
    const auto extend = [](float& end, float edge, float screen) {
        if (std::abs(end - edge) < 1) end = screen;
    };
    extend(clip.min.x, free.min.x, 0);
    extend(clip.min.y, free.min.y, 0);
    extend(clip.max.x, free.max.x, _pixels.x);
    extend(clip.max.y, free.max.y, _pixels.y);
    return clip;
}

void Screen::Collect(Node& node, const Shown& above) {
    constexpr float kSinkingDepth = 8; // canvas units; the edge of most buttons is as high
    if (!node.IsActiveSelf()) return;
    Shown shown = above;
    shown.node = &node;
    const Sorting* const sorting = node.GetSorting();
    const auto* const canvas = dynamic_cast<const Canvas*>(sorting);
    const bool isRootCanvas = canvas && !above.isOnCanvas;
    shown.toPixels = isRootCanvas ? CanvasToPixels() * node.ToWorld() : above.toPixels * node.ToParent();
    if (&node == _sunk) shown.toPixels.origin.y += std::round(kSinkingDepth * CanvasScale());
    shown.isOnCanvas = canvas || above.isOnCanvas;
    if (node.group.enabled) {
        shown.alpha = (node.group.ignoresParents ? 1 : above.alpha) * node.group.alpha;
        shown.catchesTouches = (node.group.ignoresParents || above.catchesTouches) && node.group.blocksTouches;
        if (node.group.ignoresParents) shown.fade = 1;
    }
    if (sorting && sorting->overridesSorting) {
        const bool isOverlay = above.depth[0] || (canvas && canvas->mode == CanvasMode::Overlay);
        shown.clip = {{}, _pixels}; // a list does not clip a node with its own position in the drawing order
        shown.whole = &node;
        shown.fade *= shown.alpha;
        shown.alpha = 1;
        shown.depth = sorting->isRelative
                          ? std::array{above.depth[0], above.depth[1], above.depth[2] + sorting->order}
                          : std::array{int(isOverlay), static_cast<int>(sorting->layer.Get()), sorting->order.Get()};
    }
    shown.isOnCream = node.IsCream(above.isOnCream);
    if (node.clipsChildren)
        shown.clip = Common(above.clip, ExtendToScreenEdges(Around(shown.toPixels, node.Rectangle())));
    _shown.push_back(shown);
    for (int i = 0; i < node.ChildCount(); ++i) Collect(node.Child(i), shown);
}

const std::vector<Screen::Shown>& Screen::GetShown(const Node* sunk) {
    const unsigned change = _stage.Changes(Change::Layout) + _stage.Changes(Change::Picture);
    if (_shownChange == change && _sunk == sunk) return _shown;
    _shownChange = change;
    _sunk = sunk;
    _shown.clear();
    const Shown all{nullptr, WorldToPixels(), 1, true, false, false, {{}, _pixels}, {}, nullptr, 1};
    Collect(_stage.Root(), all);
    std::ranges::stable_sort(_shown, {}, &Shown::depth);
    return _shown;
}

// While a group of nodes fades, its nodes must not shine through each other. They are therefore drawn as one layer.
void Screen::DrawLayer(DisplayList& shapes, std::span<const Shown> pieces) {
    const float fade = pieces.front().fade;
    if (fade <= 0) return;
    if (fade < 1) shapes.BeginLayer();
    for (const Shown& shown : pieces) {
        if (shown.alpha <= 0) continue;
        shapes.SetClip(shown.clip);
        Brush brush(shapes, _stage.look, shown.toPixels, shown.alpha, shown.isOnCream);
        shown.node->Draw(brush);
    }
    if (fade < 1) shapes.EndLayer(fade);
}

DisplayList Screen::CollectShapes(const Surface& surface) {
    Arrange(); // the end of the frame may have added or removed nodes
    _stage.look.fonts.ForgetUnused();
    DisplayList shapes(surface);
    Brush(shapes, _stage.look, {}, 1).FillBox({{}, _pixels}, 0, _stage.look.GetColor("night"));
    const auto* const held = dynamic_cast<const Button*>(events ? events->Held() : nullptr);
    const std::span<const Shown> all = GetShown(held ? held->FindSunkNode() : nullptr);
    for (std::size_t from = 0, to = 0; from < all.size(); from = to) {
        const auto isInOtherLayer = [&](const Shown& shown) {
            return shown.whole != all[from].whole || shown.fade != all[from].fade;
        };
        to = std::ranges::find_if(all.subspan(from), isInOtherLayer) - all.begin();
        DrawLayer(shapes, all.subspan(from, to - from));
    }
    _drawnChange = _stage.Changes(Change::Layout) + _stage.Changes(Change::Picture);
    return shapes;
}

void Screen::Draw(const Surface& surface) { CollectShapes(surface).Paint(); }

Box Screen::DrawChanges(const Surface& surface, ShownTiles& shown) {
    return CollectShapes(surface).Paint(shown, ThreadPool::Current());
}

// Returns false for a node without an area.
static bool Covers(const Transform& toPixels, const Box& box, Vector2 pixel) {
    const bool isFlat = toPixels.right.x * toPixels.up.y == toPixels.right.y * toPixels.up.x;
    return !isFlat && box.Contains(toPixels.Inverse()(pixel));
}

std::vector<Node*> Screen::NodesAt(Vector2 point) {
    const Vector2 pixel{point.x, _pixels.y - point.y};
    std::vector<Node*> hit;
    for (const Shown& shown : GetShown() | std::views::reverse)
        if (shown.catchesTouches && shown.clip.Contains(pixel) && shown.node->CatchesTouches() &&
            Covers(shown.toPixels, shown.node->Rectangle(), pixel))
            hit.push_back(shown.node);
    return hit;
}

Node* Screen::FindMissedButton(Vector2 point, const Node* hit) {
    constexpr float kThumb = 120; // canvas units; 7 mm on a phone
    const Vector2 pixel{point.x, _pixels.y - point.y};
    Node* nearest = nullptr;
    float leastDistance = std::numeric_limits<float>::max();
    for (const Shown& shown : GetShown() | std::views::reverse) {
        if (shown.node == hit) break;
        const PointerEvents* const events = shown.node->FindPointer();
        const bool isButton = events && events->click.HasListeners() && shown.isOnCanvas && shown.catchesTouches &&
                              shown.node->CatchesTouches();
        if (!isButton) continue;
        const Box box = shown.node->Rectangle();
        const Vector2 margin{std::max(0.0f, kThumb - box.Size().x) / 2, std::max(0.0f, kThumb - box.Size().y) / 2};
        const Vector2 centre = shown.toPixels(box.Centre());
        const bool isInReach = shown.clip.Contains(pixel) && shown.clip.Contains(centre) && // not scrolled out of sight
                               Covers(shown.toPixels, {box.min - margin, box.max + margin}, pixel);
        const float distance = (centre - pixel).Length();
        if (!isInReach || distance >= leastDistance) continue;
        leastDistance = distance;
        nearest = shown.node;
    }
    return nearest;
}

std::vector<Node*> Screen::CollidersAt(Vector2 point) {
    std::vector<Node*> hit;
    if (colliders.empty()) return hit;
    const Vector2 pixel{point.x, _pixels.y - point.y};
    for (const Shown& shown : GetShown() | std::views::reverse)
        for (const Collider* collider : colliders)
            if (&collider->Owner() == shown.node && collider->enabled &&
                Covers(shown.toPixels, collider->Bounds(), pixel))
                hit.push_back(shown.node);
    // The box around a figure also covers its neighbours, for example below its head.
    std::ranges::stable_partition(hit, [&](const Node* node) {
        const auto* const figure = node->Find<RobotFigure>();
        return !figure || figure->IsAt(ToLocal(*figure, point));
    });
    return hit;
}

} // namespace vettle
