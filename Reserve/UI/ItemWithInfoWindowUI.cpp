#include "Reserve/UI/ItemWithInfoWindowUI.h"

#include "Platform/Engine/UI/EventSystem.h"

namespace vettle {

ItemWithInfoWindowUI::ItemWithInfoWindowUI(Node& node) : Attachment(node) {
    PointerEvents& pointer = node.Pointer();
    Listen(pointer.enter, [this](const PointerEvent&) {
        _resting = Running(CallLater(delayTime, [this] { onShowWindow.Raise(false); }, Clock::Real));
    });
    Listen(pointer.exit, [this](const PointerEvent&) { RefreshTween(); });
    Listen(pointer.down, [this](const PointerEvent&) { OnDown(); });
}

void ItemWithInfoWindowUI::OnDown() {
    _clicking.End();
    if (std::exchange(_waitingOnSecondClick, !_waitingOnSecondClick)) return RefreshTween();
    _clicking = Running(CallLater(doubleClickDelay, [this] {
        _waitingOnSecondClick = false;
        RefreshTween();
        onShowWindow.Raise(true);
    }));
}

} // namespace vettle
