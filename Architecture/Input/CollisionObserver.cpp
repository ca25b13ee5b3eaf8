#include "Architecture/Input/CollisionObserver.h"

#include "Platform/Engine/UI/EventSystem.h"

namespace vettle {

CollisionObserver::CollisionObserver(Node& node) : Collider(node) {
    KeepListening(node.Pointer().up.Listen([this](const PointerEvent& event) {
        if (event.hit.Get() == &Owner()) onUpMouse.Raise();
    }));
    KeepListening(node.Pointer().click.Listen([this](const PointerEvent& event) {
        if (!event.isCovered) onPointerClicked.Raise();
    }));
}

} // namespace vettle
