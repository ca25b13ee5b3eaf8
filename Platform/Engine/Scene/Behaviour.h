// The functions that the engine calls on nodes and attachments. Those of `Behaviour` do nothing. If another base class
// has its own, an override calls that first.
#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Engine/Core/Scope.h"

namespace vettle {

class Behaviour;
using Hook = void (Behaviour::*)();

// True if a class does not override the function. For a private override, the expression is invalid and the result
// false.
template <class T>
concept InheritsStart = std::same_as<decltype(&T::OnStart), Hook>;
template <class T>
concept InheritsFixedUpdate = std::same_as<decltype(&T::OnFixedUpdate), Hook>;
template <class T>
concept InheritsUpdate = std::same_as<decltype(&T::OnUpdate), Hook>;
template <class T>
concept InheritsLateUpdate = std::same_as<decltype(&T::OnLateUpdate), Hook>;
template <class T>
concept InheritsResized = std::same_as<decltype(&T::OnResized), Hook>;

// The functions that a class overrides. A frame only calls these, so other nodes cost it nothing.
struct FrameCalls {
    bool start = false;
    bool fixedUpdate = false;
    bool update = false;
    bool lateUpdate = false;
    bool resized = false;

    bool Any() const { return start || fixedUpdate || update || lateUpdate || resized; }
    template <class T> static constexpr FrameCalls Of() {
        return {!InheritsStart<T>, !InheritsFixedUpdate<T>, !InheritsUpdate<T>, !InheritsLateUpdate<T>,
                !InheritsResized<T>};
    }
};

class Node;

struct Life {         // the state of a node or an attachment that its handles share; may outlive both
    const Node* node; // null after the removal
    bool Exists() const;
};

class Behaviour : public FlowOwner {
public:
    Behaviour() = default;
    Behaviour(const Behaviour&) = delete;
    virtual ~Behaviour() { EndLife(); }

    // Listens until this object no longer exists: `Listen<&CurrencyBar::OnCurrencyUpdated>(Services().hub)`. If the
    // function has no parameter, name the message type as well: `Listen<NotificationsUpdatedMessage,
    // &ShopTab::Refresh>(hub)`.
    template <auto Member, class Source> void Listen(Source& source) {
        KeepListening(source.template Listen<Member>(Self<Member>()));
    }
    template <class Message, auto Member, class Source> void Listen(Source& source) {
        KeepListening(source.template Listen<Message, Member>(Self<Member>()));
    }
    template <class Source, class Function> void Listen(Source& source, Function function) {
        KeepListening(source.Listen(std::move(function)));
    }
    template <class Message, class Source, class Function> void Listen(Source& source, Function function) {
        KeepListening(source.template Listen<Message>(std::move(function)));
    }

    virtual void OnCreated() {}     // its children and settings exist; also called on inactive nodes
    virtual void OnEnabled() {}     // the node and all its ancestors are now active
    virtual void OnStart() {}       // before the first update
    virtual void OnFixedUpdate() {} // every 0.02 s of real time
    virtual void OnUpdate() {}      // once per frame, like `OnLateUpdate`
    virtual void OnLateUpdate() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}
    virtual void OnResized() {} // after the layout

protected:
    std::shared_ptr<const Life> LifeOn(const Node& node) {
        if (!_life) _life = std::make_shared<Life>(&node);
        return _life;
    }

private:
    friend class Node;
    friend class Builder;
    friend class Stage;

    void EndLife() {
        if (_life) _life->node = nullptr;
    }

    void KeepListening(Subscription subscription) {
        if (!_listening) _listening = std::make_unique<Scope>();
        _listening->Add(std::move(subscription));
    }
    template <auto Member> auto& Self() {
        return static_cast<std::remove_reference_t<decltype(ClassOf(Member))>&>(*this);
    }

    std::shared_ptr<Life> _life; // null until the first handle is created
    FrameCalls _frameCalls;
    std::unique_ptr<Scope> _listening; // null until the first `Listen`
};

// An object that belongs to a node, such as the controller of a window or a behaviour of a button.
class Attachment : public Behaviour {
public:
    explicit Attachment(Node& node) : _node(node) {}
    Node& Owner() const { return _node; }
    std::shared_ptr<const Life> GetLife() { return LifeOn(_node); }

private:
    Node& _node;
};

} // namespace vettle
