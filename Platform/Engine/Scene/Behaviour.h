// What the tree and the frame call on a node and on what is attached to it. An override calls no base.
#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Engine/Core/Scope.h"

namespace vettle {

class Behaviour;
using Hook = void (Behaviour::*)();

// Whether a class leaves a call to the base. An override that is private cannot even be named here.
template <class T>
concept LeavesStart = std::same_as<decltype(&T::OnStart), Hook>;
template <class T>
concept LeavesFixedUpdate = std::same_as<decltype(&T::OnFixedUpdate), Hook>;
template <class T>
concept LeavesUpdate = std::same_as<decltype(&T::OnUpdate), Hook>;
template <class T>
concept LeavesLateUpdate = std::same_as<decltype(&T::OnLateUpdate), Hook>;
template <class T>
concept LeavesResized = std::same_as<decltype(&T::OnResized), Hook>;

// What a frame has to call: ten thousand nodes without an override cost it nothing.
struct FrameCalls {
    bool start = false;
    bool fixedUpdate = false;
    bool update = false;
    bool lateUpdate = false;
    bool resized = false;

    bool Any() const { return start || fixedUpdate || update || lateUpdate || resized; }
    template <class T> static constexpr FrameCalls Of() {
        return {!LeavesStart<T>, !LeavesFixedUpdate<T>, !LeavesUpdate<T>, !LeavesLateUpdate<T>, !LeavesResized<T>};
    }
};

class Node;

struct Life {         // of a node or an attachment, as handles know it; they outlive both
    const Node* node; // none when it has been removed
    bool Exists() const;
};

class Behaviour : public FlowOwner {
public:
    Behaviour() = default;
    Behaviour(const Behaviour&) = delete;
    virtual ~Behaviour() { EndLife(); }

    // Until it no longer exists: `Listen<&CurrencyBar::OnCurrencyUpdated>(Services().hub)`. A source of messages also
    // takes their type, for a function that does not: `Listen<NotificationsUpdatedMessage, &ShopTab::Refresh>(hub)`.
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

    virtual void OnCreated() {}     // its parts and settings are there. Inactive ones are created too
    virtual void OnEnabled() {}     // it and all above it are active now
    virtual void OnStart() {}       // before its first update
    virtual void OnFixedUpdate() {} // every 0.02 s of real time
    virtual void OnUpdate() {}      // once a frame, like the next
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

    std::shared_ptr<Life> _life; // none until somebody has a handle
    FrameCalls _frameCalls;
    std::unique_ptr<Scope> _listening; // none until it listens to somebody
};

// Belongs to a node without being one: a controller of a window, a behaviour added to a button.
class Attachment : public Behaviour {
public:
    explicit Attachment(Node& node) : _node(node) {}
    Node& Owner() const { return _node; }
    std::shared_ptr<const Life> GetLife() { return LifeOn(_node); }

private:
    Node& _node;
};

} // namespace vettle
