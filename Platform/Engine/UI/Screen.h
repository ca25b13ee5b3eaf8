// Draws the node tree, and finds the nodes that the player touches.
#pragma once

#include "Platform/Engine/Render/DisplayList.h"
#include "Platform/Engine/Scene/Stage.h"

namespace vettle {

class Camera;
class Collider;
class EventSystem;

enum class Orientation { Portrait, Landscape };

// The part of a window at the upper edge of the screen, in canvas units.
struct WindowHeader {
    // Distance from the window's upper edge to the lower edge of the header.
    float height;
    float reach = std::numeric_limits<float>::max(); // distance from the screen's centre to both ends of the header
};

class Screen {
public:
    // Minimum size of a canvas; it is larger on a wider or higher screen.
    static constexpr Vector2 referenceSize{1920, 1080};

    explicit Screen(Stage& stage, Vector2 pixels = referenceSize);
    ~Screen();
    static Screen& Current() { return *Stage::Current().screen; }

    Vector2 Pixels() const { return _pixels; }
    void Resize(Vector2 pixels);
    float CanvasScale() const;
    Vector2 CanvasSize() const { return _pixels * (1 / CanvasScale()); }
    Orientation GetOrientation() const {
        return _pixels.x < _pixels.y ? Orientation::Portrait : Orientation::Landscape;
    }
    // Sets the edges that a notch or bar covers, in pixels: left and lower edge in `min`, right and upper edge in
    // `max`.
    void SetCoveredEdges(const Box& edges);
    Box SafeArea() const { return {_coveredEdges.min, _pixels - _coveredEdges.max}; }
    bool isTurnedLeft = true; // in landscape, the device's upper edge is on the left
    // A window over a scene reserves its headers, and the scene shows its own texts and bars below them. They stay
    // reserved until another window replaces them, so nothing in the scene moves when the window closes.
    void Reserve(std::vector<WindowHeader> headers) { _headers = std::move(headers); }
    float ReservedHeight(float left, float right) const; // between two x positions relative to the screen's centre

    // Converts from the node's own coordinates to pixels from the upper left corner.
    Transform ToPixels(const Node& node) const;
    // These convert between the node's own coordinates and pixels from the lower left corner, which pointers use.
    Vector2 ToLocal(const Node& node, Vector2 point) const;
    Vector2 ToScreen(const Node& node, Vector2 local) const;

    void Arrange();          // updates the layout if a node has changed
    bool HasChanges() const; // true if a node has changed since the last `Draw`
    void Draw(const Surface& surface);
    // Draws only what differs from `shown`, on several threads. Returns the box around all changes; it is empty if
    // there are none.
    Box DrawChanges(const Surface& surface, ShownTiles& shown);

    EventSystem* events = nullptr; // sends the pointer events on this screen

    Camera* MainCamera() const; // the active camera with the tag `Camera::mainTag`, or null

    // These return the touched nodes, topmost first. `point` is in pixels from the lower left corner.
    std::vector<Node*> NodesAt(Vector2 point);
    std::vector<Node*> CollidersAt(Vector2 point); // figures of which only the box is touched come last
    // Returns the nearest small button that a thumb has just missed, or null. Only buttons on a canvas and in front of
    // `hit` count.
    Node* FindMissedButton(Vector2 point, const Node* hit);
    std::vector<Collider*> colliders; // all active colliders

private:
    friend class Camera;

    struct Shown {
        Node* node;
        Transform toPixels;
        float alpha;
        bool catchesTouches;
        bool isOnCream;
        bool isOnCanvas;
        Box clip;
        std::array<int, 3> depth; // overlay or not, layer, order
        const Node* whole;        // the ancestor that set the drawing order; its nodes fade as one layer
        float fade;               // opacity of this layer
    };

    Transform CanvasToPixels() const;
    Transform WorldToPixels() const;
    void Collect(Node& node, const Shown& above);
    // `sunk` is lower by the depth of a pressed button. Touches need the places without it.
    const std::vector<Shown>& GetShown(const Node* sunk = nullptr);
    void DrawLayer(DisplayList& shapes, std::span<const Shown> pieces);
    DisplayList CollectShapes(const Surface& surface);

    void ResizeCanvases();
    Box ExtendToScreenEdges(Box clip) const;

    Stage& _stage;
    Vector2 _pixels;
    Box _coveredEdges;
    std::vector<WindowHeader> _headers;
    std::vector<Camera*> _cameras; // all active cameras
    std::vector<Shown> _shown;     // from back to front
    unsigned _shownChange = 0;     // the number of changes for which `_shown` is valid
    const Node* _sunk = nullptr;   // the node for which `_shown` is valid
    unsigned _drawnChange = 0;
    unsigned _arrangedChange = 0;
};

// Arranges the node and all nodes below it at once.
void RebuildNow(Node& node);

} // namespace vettle
