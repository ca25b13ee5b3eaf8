#include "Platform/Engine/Scene/Collider.h"

#include "Platform/Engine/UI/Screen.h"
#include "Platform/Values/List.h"

namespace vettle {

void Collider::OnEnabled() { Screen::Current().colliders.push_back(this); }
void Collider::OnDisabled() { std::erase(Screen::Current().colliders, this); }

bool Collider::Touches(const Collider& other) const {
    const Box own = Around(Owner().ToWorld(), Bounds());
    const Box its = Around(other.Owner().ToWorld(), other.Bounds());
    return own.min.x <= its.max.x && its.min.x <= own.max.x && own.min.y <= its.max.y && its.min.y <= own.max.y;
}

void Collider::OnFixedUpdate() {
    if (!triggerEntered.HasListeners() && !triggerLeft.HasListeners() && !collisionEntered.HasListeners()) return;
    std::vector<Handle<Collider>> touched;
    for (Collider* other : Screen::Current().colliders)
        if (other != this && IsActive() && other->IsActive() && Touches(*other)) touched.emplace_back(*other);
    const std::vector<Handle<Collider>> before = std::exchange(_touched, touched);
    for (const Handle<Collider>& other : before)
        if (!HasItem(touched, other)) triggerLeft.Raise(other);
    for (const Handle<Collider>& other : touched)
        if (!HasItem(before, other))
            (isTrigger || (other && other->isTrigger) ? triggerEntered : collisionEntered).Raise(other);
}

} // namespace vettle
