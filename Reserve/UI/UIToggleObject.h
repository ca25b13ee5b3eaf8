#pragma once

#include "Platform/Engine/UI/Button.h"

namespace vettle {

// A button that opens a panel. A touch anywhere except on such a button closes the panel.
class UIToggleObject : public View {
private:
    void OnCreated() override;
    void OnUpdate() override;
    void Show(bool isVisible);

    bool _isVisible = false;
    Part<Button> _button{this, "button"};
    Part<View> _object{this, "object"};
};

} // namespace vettle
