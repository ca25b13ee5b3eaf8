// Shows a part of something larger, which follows the finger and glides on.
#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/UI/View.h"

namespace vettle {

struct ScrollViewport : Node {
    ScrollViewport();
};
struct ScrollContent : View { // a column as high as its children, unless arranged otherwise
    ScrollContent();
};

class ScrollView : public View {
public:
    ScrollView();

    Event<Vector2> moved; // with the new normalised position
    bool enabled = true;
    bool horizontal = false;
    bool vertical = true;
    bool showsBar = true; // while there is more than fits

    // Its position is 0 at the top left, grows as it moves up and shrinks as it moves to the left.
    Node& Content() const { return *_content; }
    Node& Viewport() const { return *_viewport; }

    Vector2 NormalizedPosition() const; // (0, 0) at the lower left end, (1, 1) at the upper right one
    void SetNormalizedPosition(Vector2 position);
    Vector2 Velocity() const { return _velocity; } // units a second
    void SetVelocity(Vector2 velocity) { _velocity = velocity; }
    void Stop() { _velocity = {}; }

    void Draw(Brush& brush) override;
    bool CatchesTouches() const override { return true; }
    Vector2 PreferredSize(float maxWidth) override;

protected:
    void OnBuilt() override;
    bool Set(const LayoutProperty& property) override;

private:
    class Glide;
    class Edges;

    Vector2 Overhang() const;    // how much larger the content is
    Vector2 MoveBy(Vector2 way); // what it cannot follow is left
    void Follow(Vector2 way);
    void KeepInside();

    Part<ScrollViewport> _viewport{this, "viewport"};
    Part<ScrollContent> _content{this, "content", Required, "viewport"};
    Vector2 _velocity;
    bool _isHeld = false;
};

} // namespace vettle
