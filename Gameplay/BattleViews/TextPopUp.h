#pragma once

#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"

namespace vettle {

struct TextPopUpPayload {
    std::string text;
    std::string additionalText = {}; // below it
    std::string amountText = {};     // turns, on the icon
    std::string icon = {};           // by its sprite's name
    std::string kind = {};           // of an ability, a small sprite on the icon
    Color kindColor = {1, 1, 1, 1};
};

// A text that flies up from a fighter. Each kind has a layout of its own, in Content/Layouts/PopUp.
class TextPopUp : public View {
public:
    void Initialize(const TextPopUpPayload& payload); // what is empty keeps what the layout says
    // Above the place where others begin. Who finds no room between them gives way.
    void StayBetween(float floor, float ceiling);
    float Top() const;   // of what it shows, from its middle
    float Above() const; // where the next one has room

private:
    void OnUpdate() override;
    void Place();

    Part<Label> _text{this, "text"};
    Part<Label> _bottomText{this, "bottomText", Absent};
    Part<Image> _icon{this, "icon", Absent};
    Part<Label> _amountText{this, "amountText", Absent};
    Part<Image> _kind{this, "kind", Absent};
    Part<Image> _kindBorder{this, "kindBorder", Absent};
    Setting<float> _seconds{this, "seconds", 1}; // until it is gone
    Setting<float> _start{this, "start", 0};     // units above the place where others begin
    Setting<float> _rise{this, "rise", 90};      // units that it flies
    Setting<float> _size{this, "growth", 1.25f}; // with which it begins
    Setting<float> _shake{this, "shake", 0};     // units to both sides at first

    float _time = 0, _height = 0, _alpha = 0; // without the others
    float _floor = -1e4, _ceiling = 1e4;
};

} // namespace vettle
