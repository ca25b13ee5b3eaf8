// Shows a text. If the text does not fit, it is broken into lines or shrunk. It can contain colours, sizes, inline
// pictures and links; see Render/RichText.h.
#pragma once

#include "Platform/Engine/Render/TextBlock.h"
#include "Platform/Engine/UI/View.h"

namespace vettle {

class Label : public View {
public:
    Label();

    Watched<std::string, Change::Layout> text;
    Watched<Typeface, Change::Layout> font;
    Watched<float, Change::Layout> size;
    Watched<Color> color;
    Watched<Vector2> align{{0.5f, 0.5f}};           // 0: left or bottom, 1: right or top
    Watched<Color> underlayColor{{0, 0, 0, 0.35f}}; // colour of the shadow
    Watched<Color> outlineColor{{0, 0, 0, 1}};
    Watched<float> outlineWidth;
    Watched<float> shadow; // how far below the text its dark copy is drawn; 0: no shadow
    Watched<bool> enabled{true};
    bool catchesTouches = false;

    void SetStyle(std::string_view role); // a role in the look, such as "title", "value" or "line"
    float PreferredWidth() { return PreferredSize(std::numeric_limits<float>::max()).x; }

    // Returns the id of the link at `point`, in pixels from the screen's lower left corner, or null. Without a point,
    // returns the first link.
    std::optional<std::string> FindLink(std::optional<Vector2> point = {});

    void Draw(Brush& brush) override;
    bool CatchesTouches() const override { return enabled && catchesTouches; }
    Vector2 PreferredSize(float maxWidth) override;

protected:
    bool Set(const LayoutProperty& property) override;

private:
    const TextBlock& GetBlock();
    Vector2 UpperLeft(const TextBlock& block) const;

    TextCache _drawn, _singleLine, _wrapped; // in the label's size; in one line; in several lines
};

} // namespace vettle
