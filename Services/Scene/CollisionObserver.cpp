#include "Services/Scene/CollisionObserver.h"

#include "Platform/Engine/UI/EventSystem.h"

namespace vettle {

CollisionObserver::CollisionObserver(Node& node) : Collider(node) {
    Listen(node.Pointer().click, [this](const PointerEvent& event) {
        if (!event.isCovered) onPointerClicked.Raise();
    });
}

} // namespace vettle
