// What the tree and the frame call on a node and on what is attached to it. An override calls no base.
#pragma once

#include "Platform/Engine/Core/Flows.h"

namespace vettle {

class Behaviour : public FlowOwner {
public:
    Behaviour() = default;
    Behaviour(const Behaviour&) = delete;
    virtual ~Behaviour() = default;

    virtual void OnCreated() {}     // its parts and settings are there. Inactive ones are created too
    virtual void OnEnabled() {}     // it and all above it are active now
    virtual void OnStart() {}       // before its first update
    virtual void OnFixedUpdate() {} // every 0.02 s of real time
    virtual void OnUpdate() {}      // once a frame, like the next
    virtual void OnLateUpdate() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}
    virtual void OnResized() {}
};

using Hook = void (Behaviour::*)();

// Which of the frame's calls a class has an override for: ten thousand idle nodes then cost a frame nothing.
struct FrameCalls {
    bool start = false;
    bool fixedUpdate = false;
    bool update = false;
    bool lateUpdate = false;

    bool Any() const { return start || fixedUpdate || update || lateUpdate; }
    template <class T> static constexpr FrameCalls Of() { // a private override is one that cannot be named here
        return {!requires {requires std::same_as<decltype(&T::OnStart), Hook>;
    }
    , !requires { requires std::same_as<decltype(&T::OnFixedUpdate), Hook>; }, !requires {
        requires std::same_as<decltype(&T::OnUpdate), Hook>;
    }, !requires { requires std::same_as<decltype(&T::OnLateUpdate), Hook>; }
};
} // namespace vettle
}
;

class Node;

// Belongs to a node without being one: a controller of a window, a behaviour added to a button.
class Attachment : public Behaviour {
public:
    explicit Attachment(Node& node) : _node(node) {}
    Node& Owner() const { return _node; }

private:
    Node& _node;
};

} // namespace vettle
