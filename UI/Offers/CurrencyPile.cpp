#include "UI/Offers/CurrencyPile.h"

#include "Platform/Engine/UI/Brush.h"

namespace vettle {
namespace {

struct Piece {
    float x, y; // of the middle, relative to the middle of the board below the pile
    float size;
    float turn = 0;
};
struct Pile {
    std::vector<Piece> pieces; // from back to front
    float crateWidth = 0, crateHeight = 0;
    bool hasWheels = false;
};

const std::array<Pile, 4>& Piles() {
    static const std::array<Pile, 4> piles{
        Pile{{{-34, 36, 76, 10}, {34, 36, 76, -8}}},
        Pile{{{-36, 88, 78, 10}, {38, 88, 78, -12}, {0, 100, 86}}, 160, 68},
        Pile{{{-58, 106, 82, 12}, {58, 106, 82, -12}, {-26, 126, 86, 6}, {30, 120, 90, -6}}, 200, 84},
        Pile{{{-74, 152, 88, 12}, {74, 152, 88, -12}, {-40, 180, 92, 7}, {40, 180, 92, -7}, {0, 160, 100}},
             240,
             104,
             true},
    };
    return piles;
}

// Lines that fill the body of a gem, because the gem's icon is only an outline. In the icon's 24 x 24 units: x, y, to
// x, to y, width.
constexpr std::array<std::array<float, 5>, 6> kGemBody{{{6.6f, 4, 17.4f, 4, 3.4f},
                                                        {4.4f, 7.8f, 19.6f, 7.8f, 4},
                                                        {4.4f, 8.2f, 12, 19.2f, 4},
                                                        {19.6f, 8.2f, 12, 19.2f, 4},
                                                        {9, 9, 15, 9, 6},
                                                        {12, 9, 12, 15, 6}}};

Color Mixed(Color color, Color other, float share) {
    return {std::lerp(color.r, other.r, share), std::lerp(color.g, other.g, share), std::lerp(color.b, other.b, share),
            color.a};
}

void DrawPiece(Brush& brush, const Piece& piece, const std::string& sprite) {
    const Brush::Turn place(brush, Transform::Of({piece.x, piece.y}, piece.turn, {piece.size / 24, piece.size / 24}));
    IconStyle icon = brush.GetLook().GetPicture(sprite);
    const Color shade = Mixed(icon.color, {0, 0, 0, 1}, 0.45f);
    if (sprite == "vuvo") {
        for (const auto& [x, y, toX, toY, width] : kGemBody)
            brush.DrawLine({x - 12, 12 - y}, {toX - 12, 12 - toY}, width, shade);
        icon.color = Mixed(icon.color, {1, 1, 1, 1}, 0.3f);
    } else {
        IconStyle behind = icon;
        behind.color = shade;
        brush.DrawIcon({{-12.6f, -13.6f}, {12.6f, 11.6f}}, behind);
    }
    brush.DrawIcon({{-12, -12}, {12, 12}}, icon);
}

void DrawCrate(Brush& brush, const Pile& pile, const std::string& mark) {
    const Look& look = brush.GetLook();
    const float width = pile.crateWidth, height = pile.crateHeight, lift = pile.hasWheels ? 26 : 0;
    const auto fill = [&](float bottom, float top, float corner, Color color) {
        brush.FillBox({{-width / 2, bottom}, {width / 2, top}}, corner, color);
    };
    fill(lift, lift + height, 16, look.GetColor("#b07a4f"));
    fill(lift + height - 16, lift + height, 8, look.GetColor("#c99163"));
    fill(lift, lift + 18, 10, {0, 0, 0, 0.15f});
    if (pile.hasWheels)
        for (const float x : {-76.0f, 76.0f})
            for (const auto& [radius, color] : {std::pair(24.0f, "#1b1326"), std::pair(9.0f, "#9a8f9c")})
                brush.FillBox({{x - radius, 22 - radius}, {x + radius, 22 + radius}}, radius, look.GetColor(color));
    if (mark.empty()) return;
    const TextBlock text(brush.GetLook(), mark, {Typeface::Title, 40, 0.5f, {}});
    brush.DrawText(text, {-text.Size().x / 2, lift + height / 2 - 2 + text.Size().y / 2}, look.GetColor("#3a2219"));
}

} // namespace

void CurrencyPile::Draw(Brush& brush) {
    View::Draw(brush);
    if (sprite->empty()) return;
    const Box box = Rectangle();
    const Brush::Turn board(brush, Transform::Of({box.Centre().x, box.min.y}, 0, {1, 1}));
    const int least = mark->empty() ? 0 : 1; // the mark needs a crate
    const Pile& pile = Piles()[static_cast<std::size_t>(std::clamp(rank.Get(), least, 3))];
    for (const Piece& piece : pile.pieces) DrawPiece(brush, piece, sprite);
    if (pile.crateWidth > 0) DrawCrate(brush, pile, mark);
}

} // namespace vettle
