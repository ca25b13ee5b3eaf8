// Pictures, texts and lines without a layout, for who tries something. In the world they lie over all that stands
// there.
#pragma once

#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"

namespace vettle {

// In the world

struct WorldSprite {
    std::string sprite;     // one unit wide and high, before it is scaled
    Node* parent = nullptr; // none: the scene
    Vector3 localPosition = {};
    Vector3 localScale = {1, 1, 1};
    int sortingOrder = 0;
    Color color = {};
};
Image& CreateWorldSprite(std::string name, WorldSprite look);

struct WorldText {
    std::string text;
    Node* parent = nullptr;
    Vector3 localPosition = {};
    float fontSize = 40; // units
    Color color = {};
    Vector2 align = {0, 1}; // the place is its left and upper end
    int sortingOrder = 5000;
};
Label& CreateWorldText(WorldText look);

// Around a place, in the plane that looks forward, with `radiusY` along its own upward axis.
void DrawEllipse(Vector3 pos, Vector3 forward, Vector3 up, float radiusX, float radiusY, int segments, Color color,
                 Duration duration = {});

// On a canvas

Node* GetCanvasTransform(); // of the first one there is; null without any
constexpr Typeface GetDefaultFont() { return Typeface::Text; }

struct DrawnSprite {
    std::string sprite = {}; // none: a plain rectangle
    Color color = {};
    std::string name = "Sprite";
};
Image& DrawSprite(Node& parent, Vector2 pos, Vector2 size, DrawnSprite look = {});

// It begins at that place. Without a parent it stands on the first canvas, which there has to be.
Label& DrawTextUI(std::string text, Node* parent, Vector2 anchoredPosition, float fontSize,
                  Typeface font = GetDefaultFont());

} // namespace vettle
