#pragma once

#include "Platform/Engine/UI/Image.h"
#include "Services/Scene/MobileInput.h"

namespace vettle {

// The dark panel behind a window. For windows that close when the player touches the screen beside them.
class UIPanelClicker : public Image, public IDarkPanel {
public:
    Event<> onClick;

private:
    void OnCreated() override;
};

} // namespace vettle
