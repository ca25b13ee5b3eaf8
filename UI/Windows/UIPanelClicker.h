#pragma once

#include "Platform/Engine/UI/Image.h"
#include "Services/Scene/MobileInput.h"

namespace vettle {

// The dimmed panel behind a window, for those that close when something beside them is touched.
class UIPanelClicker : public Image, public IDarkPanel {
public:
    Event<> onClick;

private:
    void OnCreated() override;
};

} // namespace vettle
