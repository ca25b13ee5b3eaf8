// A box in the world that detects other colliders and pointer events. Its node receives the pointer events.
#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Scene/Handle.h"

namespace vettle {

class Collider : public Attachment {
public:
    explicit Collider(Node& node) : Attachment(node) {}

    bool enabled = true;
    bool isTrigger = true;
    Vector2 size{1, 1};
    Vector2 offset;

    Event<Handle<Collider>> triggerEntered, triggerLeft; // at least one of the two colliders is a trigger
    Event<Handle<Collider>> collisionEntered;            // neither of them is a trigger

    Box Bounds() const { return {offset - size * 0.5f, offset + size * 0.5f}; }
    bool IsActive() const { return enabled && Owner().IsActive() && Owner().Exists(); }

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnFixedUpdate() override;
    bool Touches(const Collider& other) const;

    std::vector<Handle<Collider>> _touched;
};

} // namespace vettle
