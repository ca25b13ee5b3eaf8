#include "Architecture/Input/CollisionObserver.h"

#include "Platform/Engine/UI/EventSystem.h"

namespace vettle {

CollisionObserver::CollisionObserver(Node& node) : Collider(node) {
    node.Pointer().up.Add([this](const PointerEvent& event) {
        if (event.hit.Get() == &Owner()) onUpMouse.Raise();
    });
    node.Pointer().click.Add([this](const PointerEvent& event) {
        if (!event.isCovered) onPointerClicked.Raise();
    });
}

} // namespace vettle
