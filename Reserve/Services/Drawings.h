// Pictures, texts and lines without a layout, for experiments. In the world they are drawn above everything else.
#pragma once

#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"

namespace vettle {

// In the world:

struct WorldSprite {
    std::string sprite;     // one unit wide and high before scaling
    Node* parent = nullptr; // null: the scene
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
    float fontSize = 40; // in units
    Color color = {};
    Vector2 align = {0, 1}; // `localPosition` is the upper left corner
    int sortingOrder = 5000;
};
Label& CreateWorldText(WorldText look);

// An ellipse around `pos` in the plane that faces `forward`. `radiusY` is its radius along `up`.
void DrawEllipse(Vector3 pos, Vector3 forward, Vector3 up, float radiusX, float radiusY, int segments, Color color,
                 Duration duration = {});

// On a canvas:

Node* GetCanvasTransform(); // the node of the first canvas; null if there is none
constexpr Typeface GetDefaultFont() { return Typeface::Text; }

struct DrawnSprite {
    std::string sprite = {}; // empty: a plain rectangle
    Color color = {};
    std::string name = "Sprite";
};
Image& DrawSprite(Node& parent, Vector2 pos, Vector2 size, DrawnSprite look = {});

// The text starts at `anchoredPosition`. Without a parent it is added to the first canvas; throws if there is none.
Label& DrawTextUI(std::string text, Node* parent, Vector2 anchoredPosition, float fontSize,
                  Typeface font = GetDefaultFont());

} // namespace vettle
