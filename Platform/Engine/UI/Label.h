// A text. One that is too long for its place is broken into lines, or becomes smaller. It may carry colours, sizes,
// inline pictures and links; see Render/RichText.h.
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
    Watched<Vector2> align{{0.5f, 0.5f}};           // 0 left and below, 1 right and above
    Watched<Color> underlayColor{{0, 0, 0, 0.35f}}; // of that copy
    Watched<Color> outlineColor{{0, 0, 0, 1}};
    Watched<float> outlineWidth;
    Watched<float> shadow; // how much lower a dark copy stands
    Watched<bool> enabled{true};
    bool catchesTouches = false;

    void SetStyle(std::string_view role); // of the look: "title", "value", "line"
    float PreferredWidth() { return PreferredSize(std::numeric_limits<float>::max()).x; }

    // The id of the link there, in pixels from the screen's lower left corner. Without a point: the first link's.
    std::optional<std::string> FindLink(std::optional<Vector2> point = {});

    void Draw(Brush& brush) override;
    bool CatchesTouches() const override { return enabled && catchesTouches; }
    Vector2 PreferredSize(float maxWidth) override;

protected:
    bool Set(const LayoutProperty& property) override;

private:
    const TextBlock& GetBlock();
    Vector2 UpperLeft(const TextBlock& block) const;

    TextCache _drawn, _whole, _broken; // in its place; in one line; in several
};

} // namespace vettle
