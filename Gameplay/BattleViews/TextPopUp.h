#pragma once

#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"

namespace vettle {

struct TextPopUpPayload {
    std::string text;
    std::string additionalText = {}; // below the main text
    std::string amountText = {};     // number of turns, on the icon
    std::string icon = {};           // name of a sprite
    std::string kind = {};           // sprite for an ability's type, shown small on the icon
    Color kindColor = {1, 1, 1, 1};
};

// A text that rises above a fighter. Each kind has its own layout in Content/Layouts/PopUp.
class TextPopUp : public View {
public:
    void Initialize(const TextPopUpPayload& payload); // empty values keep the layout's text
    // Keeps the text between these heights. Hides it if there is no room.
    void LimitHeight(float floor, float ceiling);
    float Top() const;               // its upper edge, relative to its origin
    float GetNextTextHeight() const; // where the next text above it has room

private:
    void OnUpdate() override;
    void UpdatePosition();

    Part<Label> _text{this, "text"};
    Part<Label> _bottomText{this, "bottomText", Absent};
    Part<Image> _icon{this, "icon", Absent};
    Part<Label> _amountText{this, "amountText", Absent};
    Part<Image> _kind{this, "kind", Absent};
    Part<Image> _kindBorder{this, "kindBorder", Absent};
    Setting<float> _seconds{this, "seconds", 1}; // until it disappears
    Setting<float> _start{this, "start", 0};     // units above the usual start
    Setting<float> _rise{this, "rise", 90};      // in units
    Setting<float> _size{this, "growth", 1.25f}; // largest scale during the arrival
    Setting<float> _shake{this, "shake", 0};     // initial distance to both sides, in units

    float _time = 0, _height = 0, _alpha = 0; // before the limits are applied
    float _floor = -1e4, _ceiling = 1e4;
};

} // namespace vettle
