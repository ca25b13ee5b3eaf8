#include "UI/Windows/UIPanelClicker.h"

#include "Platform/Engine/UI/EventSystem.h"

namespace vettle {

void UIPanelClicker::OnCreated() {
    Pointer().click.Add([this](const PointerEvent&) { onClick.Raise(); });
}

} // namespace vettle
