#pragma once

#include "Platform/Engine/UI/Button.h"

namespace vettle {

// A button that shows a panel. A touch anywhere else but on such a button hides it.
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
