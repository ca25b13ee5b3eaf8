#include "Reserve/UI/UIInteractiveItem.h"

#include "Platform/Engine/UI/EventSystem.h"

namespace vettle {

UIInteractiveItem::UIInteractiveItem(Node& node) : Attachment(node) {
    PointerEvents& pointer = node.Pointer();
    Listen(pointer.enter, [this](const PointerEvent&) { onHovered.Raise(); });
    Listen(pointer.exit, [this](const PointerEvent&) { onSettled.Raise(); });
    Listen(pointer.down, [this](const PointerEvent& event) {
        _hold.End();
        _tappedLeft = false;
        if (event.button == 0) Press();
    });
    Listen(pointer.up, [this](const PointerEvent& event) {
        if (event.button == 0) Release();
    });
}

void UIInteractiveItem::Press() {
    _hold = Running(CallLater(tapDelay, [this] { _tappedLeft = true; }, Clock::Real));
    const auto tapAnyway = [this] {
        _hold.End();
        _tappedLeft = false;
        onTappedLeft.Raise();
    };
    _forcedTap = Running(CallLater(maxHold, tapAnyway, Clock::Real));
}

void UIInteractiveItem::Release() {
    _hold.End();
    _forcedTap.End();
    if (std::exchange(_tappedLeft, false)) onTappedLeft.Raise();
}

} // namespace vettle
