// What the player sees of the tree, and what a finger touches there.
#pragma once

#include "Platform/Engine/Render/Painter.h"
#include "Platform/Engine/Scene/Stage.h"

namespace vettle {

class Camera;
class Collider;
class EventSystem;

enum class Orientation { Portrait, Landscape };

// A part of a window at the upper edge of the screen, in units of the canvas.
struct WindowHeader {
    float height;                                    // from the upper edge of the window
    float reach = std::numeric_limits<float>::max(); // from the middle to both sides
};

class Screen {
public:
    static constexpr Vector2 referenceSize{1920, 1080}; // that is free at least; a wider or higher screen has more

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
    // Pixels at the left and lower edge, then at the right and upper one, under a notch or bar.
    void Cover(const Box& edges);
    Box SafeArea() const { return {_covered.min, _pixels - _covered.max}; }
    bool isTurnedLeft = true; // in landscape the device's upper edge lies on the left
    // A window over a scene reserves its headers, and the scene shows its own texts and bars below them. They stay
    // reserved until another window replaces them, so nothing in the scene moves when the window closes.
    void Reserve(std::vector<WindowHeader> headers) { _headers = std::move(headers); }
    float ReservedHeight(float left, float right) const; // between these places, which are counted from the middle

    // From the node's own units to pixels from the upper left corner.
    Transform ToPixels(const Node& node) const;
    // From pixels counted from the lower left corner, as pointers are, to the node's own units and back.
    Vector2 ToLocal(const Node& node, Vector2 point) const;
    Vector2 ToScreen(const Node& node, Vector2 local) const;

    void Arrange();       // if anything has changed since the last time
    bool HasNews() const; // since the last picture
    void Draw(const Surface& surface);

    EventSystem* events = nullptr; // of its fingers

    Camera* MainCamera() const; // the active one with that tag

    // Who is touched there, topmost first. Points are counted from the lower left corner.
    std::vector<Node*> NodesAt(Vector2 point);
    std::vector<Node*> CollidersAt(Vector2 point);
    std::vector<Collider*> colliders; // that are active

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
        const Node* whole;        // that it belongs to: what has a place of its own fades as one picture
        float fade;               // of that whole
    };

    Transform CanvasToPixels() const;
    Transform WorldToPixels() const;
    void Collect(Node& node, const Shown& above);
    const std::vector<Shown>& GetShown();
    void DrawWhole(Painter& painter, std::span<const Shown> pieces);

    void ResizeCanvases();
    Box UpToEdges(Box clip) const;

    Stage& _stage;
    Vector2 _pixels;
    Box _covered;
    std::vector<WindowHeader> _headers;
    std::vector<Camera*> _cameras; // that are active
    std::vector<Shown> _shown;     // from the back
    std::vector<Pixel> _below;     // what fades now
    unsigned _shownChange = 0;     // up to which the list is true
    unsigned _drawnChange = 0;
    unsigned _arrangedChange = 0;
};

// Lays out the node and all below it, within the call.
void RebuildNow(Node& node);

} // namespace vettle
