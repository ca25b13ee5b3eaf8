// Shows a part of larger content. The content follows the finger and continues to glide.
#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/UI/View.h"

namespace vettle {

struct ScrollViewport : Node {
    ScrollViewport();
};
struct ScrollContent : View { // by default a column with the height of its children
    ScrollContent();
};

class ScrollView : public View {
public:
    ScrollView();

    Event<Vector2> moved; // the new normalized position
    bool enabled = true;
    bool horizontal = false;
    bool vertical = true;
    bool showsBar = true; // only visible if the content does not fit

    // The content's `anchoredPosition` is 0 at the upper left end. y grows as it moves up, x becomes negative as it
    // moves left.
    Node& Content() const { return *_content; }
    Node& Viewport() const { return *_viewport; }

    Vector2 NormalizedPosition() const; // from (0, 0) at the lower left end to (1, 1) at the upper right end
    void SetNormalizedPosition(Vector2 position);
    void SetVelocity(Vector2 velocity) { _velocity = velocity; } // units per second
    void Stop() { _velocity = {}; }

    void Draw(Brush& brush) override;
    bool CatchesTouches() const override { return true; }
    Vector2 PreferredSize(float maxWidth) override;

protected:
    void OnBuilt() override;
    bool Set(const LayoutProperty& property) override;

private:
    class Glide;
    class ResizeListener;

    Vector2 Overhang() const;         // size of the content beyond the viewport
    Vector2 MoveBy(Vector2 distance); // returns the part of `distance` beyond the content's end
    void Follow(Vector2 distance);
    void KeepInside();

    Part<ScrollViewport> _viewport{this, "viewport"};
    Part<ScrollContent> _content{this, "content", Required, "viewport"};
    Vector2 _velocity;
    Vector2 _pulled; // by the finger, since the velocity was last updated
    bool _isHeld = false;
};

} // namespace vettle
