// A button that is on or off.
#pragma once

#include "Platform/Engine/UI/Button.h"

namespace vettle {

class Toggle : public Button {
public:
    Toggle();

    Event<bool> changed;
    bool IsOn() const { return _isOn; }
    void SetOn(bool isOn); // raises `changed` if the state is new
    void SetWithoutEvent(bool isOn) { _isOn = isOn; }

    void Draw(Brush& brush) override;
    Vector2 PreferredSize(float maxWidth) override;

protected:
    void OnBuilt() override { SetDefaultCaption("Toggle"); }
    bool Set(const LayoutProperty& property) override;
    void OnPressed() override;

private:
    bool HasOwnLook() const { return box->color.a > 0 || !sprite->empty() || HasParts(); }

    Watched<bool> _isOn;
    TextCache _caption;
};

} // namespace vettle
