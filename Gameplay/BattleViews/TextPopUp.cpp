#include "Gameplay/BattleViews/TextPopUp.h"

#include "Platform/Engine/Core/Loop.h"

namespace vettle {

constexpr float kArrival = 0.16f; // in seconds
constexpr float kDeparture = 0.2f;

void TextPopUp::Initialize(const TextPopUpPayload& payload) {
    if (!payload.text.empty()) _text->text = payload.text;
    if (_bottomText) {
        if (!payload.additionalText.empty()) _bottomText->text = payload.additionalText;
        _bottomText->SetActive(!_bottomText->text->empty());
    }
    if (_amountText && !payload.amountText.empty()) _amountText->text = payload.amountText;
    if (_icon && !payload.icon.empty()) _icon->sprite = payload.icon;
    if (_kind) _kind->sprite = payload.kind;
    if (_kindBorder) _kindBorder->color = payload.kindColor;
    OnUpdate();
}

float TextPopUp::Top() const {
    const float text = Rectangle().max.y;
    return _icon && _icon->IsActiveSelf() ? std::max(text, _icon->LocalPosition().y + _icon->Rectangle().max.y) : text;
}

float TextPopUp::GetNextTextHeight() const { return anchoredPosition->y + Top() * scale->x; }

// Moves the text at once, because the limits may change after its movement in this frame.
void TextPopUp::LimitHeight(float floor, float ceiling) {
    _floor = floor;
    _ceiling = ceiling;
    UpdatePosition();
}

void TextPopUp::UpdatePosition() {
    constexpr float kOverlap = 12;
    const float lowest = _floor - Rectangle().min.y * scale->x;
    const float height = std::min(std::max(_height, lowest), _ceiling - Top() * scale->x);
    anchoredPosition = Vector3(anchoredPosition->x, height);
    group.alpha = height < lowest - kOverlap ? 0 : _alpha;
}

void TextPopUp::OnUpdate() {
    _time += Loop::Current().clocks.Delta();
    const float arrived = std::min(1.0f, _time / kArrival);
    const float share = std::min(1.0f, _time / _seconds);
    const float left = 1 - arrived;
    // Grows beyond its final size, then shrinks to it.
    const float size = arrived < 1 ? 0.4f + (_size - 0.4f) * arrived
                                   : std::lerp(_size.Get(), 1.0f, std::min(1.0f, (_time - kArrival) / 0.12f));
    scale = Vector3(size, size, 1);
    const float shaken = std::sin(_time * 70) * _shake * std::max(0.0f, 1 - _time / 0.35f);
    const float flown = 1 - (1 - share) * (1 - share);
    anchoredPosition = Vector3(shaken, 0);
    _height = _start + _rise * flown - left * 20;
    _alpha = std::clamp((_seconds - _time) / kDeparture, 0.0f, 1.0f);
    UpdatePosition();
    if (_time >= _seconds) Destroy();
}

} // namespace vettle
