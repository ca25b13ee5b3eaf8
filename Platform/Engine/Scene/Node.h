// Scene objects: a tree of nodes with their life, their place and what is attached to them.
#pragma once

#include "Platform/Engine/Scene/Behaviour.h"
#include "Platform/Engine/Scene/Transform.h"
#include "Platform/Engine/Scene/Watched.h"

namespace vettle {

class Brush;
class LayoutGroup;
class Node;
class Sorting;
struct PointerEvents;

// What a node does to all below it.
struct Group {
    Watched<float> alpha{1.0f};
    Watched<bool> interactable{true};
    Watched<bool> blocksTouches{true};
    Watched<bool> ignoresParents{false};
    Watched<bool> enabled{true};
};

class Node : public Behaviour {
public:
    Node();
    ~Node() override;

    std::string name;
    std::string tag;

    // The tree
    Node* Parent() const { return _parent; }
    std::vector<Node*> Children() const; // a copy, so that a loop may change them; inactive ones too
    int ChildCount() const { return static_cast<int>(_children.size()); }
    Node& Child(int index) const { return *_children.at(index); }
    int SiblingIndex() const;
    void SetSiblingIndex(int index); // beyond the last one: last
    void SetParent(Node& parent, bool keepWorldPlace = false);
    bool IsBelow(const Node& other) const;
    std::string Path() const; // "Popup/PrivacyPolicyPopup/acceptButton"

    // Life
    bool IsActiveSelf() const { return _isActive; }
    bool IsActive() const; // with all above it
    void SetActive(bool isActive);
    bool Exists() const;
    void Destroy(); // at the end of the frame; it no longer exists at once
    void DestroyAfter(Duration gameTime);
    void DestroyAtOnce(); // leaves the tree within the call; the memory stays to the end of the frame
    std::shared_ptr<const Life> GetLife() { return LifeOn(*this); }

    // By class: the node itself or what is attached to it
    template <class T> T* Find() const;
    template <class T> T* FindAbove() const; // the nearest, the node itself first
    template <class T> T* FindBelow() const; // the first in the order of the tree, the node itself included
    template <class T> std::vector<T*> FindAllBelow() const;
    template <class T, class... Args> T& Attach(Args&&... args);
    void Detach(Attachment& attachment);

    // By name, anywhere below: "rewards/1/amount". What stands between the named ones need not be told.
    std::vector<Node*> FindNodes(std::string_view path) const;
    Node* FindNode(std::string_view path) const; // the first

    // Place in the parent's rectangle. A node of the world has no size and stands at its position.
    Watched<Vector2, Change::Layout> anchorMin{{0.5f, 0.5f}};
    Watched<Vector2, Change::Layout> anchorMax{{0.5f, 0.5f}};
    Watched<Vector2> pivot{{0.5f, 0.5f}};
    Watched<Vector3> anchoredPosition;
    Watched<Vector2, Change::Layout> sizeDelta; // beyond the anchors
    Watched<Vector3> scale{{1, 1, 1}};
    Watched<float> rotation; // degrees to the left

    Vector2 Size() const;
    Box Rectangle() const; // around the pivot, which is the node's own zero
    void SetSize(Vector2 size);
    void Stretch(Vector2 lowerLeft = {}, Vector2 upperRight = {}); // over the parent, this far from its edges
    Vector2 OffsetMin() const;                                     // of the lower left corner from its anchor
    Vector2 OffsetMax() const;
    void SetOffsets(Vector2 min, Vector2 max);
    void SetInsetFromLeft(float inset, float width);

    Vector2 Anchor() const;        // where its anchors hold the pivot, from the parent's pivot
    Vector3 LocalPosition() const; // from the parent's pivot
    void SetLocalPosition(Vector3 position);
    Vector3 Position() const; // in the world
    void SetPosition(Vector3 position);
    Transform ToParent() const;
    Transform ToWorld() const;
    std::array<Vector2, 4> WorldCorners() const; // lower left, upper left, upper right, lower right

    Group group;
    Watched<bool> clipsChildren;
    Watched<bool, Change::Layout> ignoresLayout; // of its parent: it stands where it was put
    Watched<Vector2, Change::Layout> layoutSize; // in its parent's layout; 0: what its content wants

    // What a widget looks like. The brush works in the node's own units.
    virtual void Draw(Brush&) {}
    virtual bool CatchesTouches() const { return false; }
    virtual bool IsCream(bool isAround) const { return isAround; }       // what it and its children stand on
    virtual Vector2 PreferredSize(float maxWidth);                       // what its content wants
    PointerEvents& Pointer();                                            // what fingers and the mouse do to it
    const PointerEvents* PointerIfAny() const { return _pointer.get(); } // none until somebody asked for them
    bool IsInteractable() const;                                         // as far as the groups say
    Sorting* GetSorting() const { return _sorting; }
    LayoutGroup* GetLayoutGroup() const { return _layoutGroup; }

private:
    friend class Stage;
    friend class Builder;
    friend class Sorting;
    friend class LayoutGroup;

    using Visitor = std::function<bool(Behaviour&)>; // true: that was the one
    bool VisitOwn(const Visitor& visit) const;
    bool VisitBelow(const Visitor& visit) const;
    void Adopt(std::unique_ptr<Attachment> attachment, FrameCalls calls);
    std::unique_ptr<Node> Leave(); // the parent

    void Create();
    void UpdateEnabled(bool isParentEnabled);
    void End();
    void EndListening();
    void EndFlows();
    void CallDestroyed();
    void CallOwn(Hook hook);

    Node* _parent = nullptr;
    std::vector<std::unique_ptr<Node>> _children;
    std::vector<std::unique_ptr<Attachment>> _attachments;
    std::unique_ptr<PointerEvents> _pointer;
    Sorting* _sorting = nullptr;
    LayoutGroup* _layoutGroup = nullptr;
    bool _isActive = true;
    bool _isCreated = false;
    bool _isEnabled = false; // as its hooks know it
    bool _isDestroyed = false;
};

template <class T> T* Node::Find() const {
    T* found = nullptr;
    VisitOwn([&](Behaviour& own) { return (found = dynamic_cast<T*>(&own)) != nullptr; });
    return found;
}

template <class T> T* Node::FindAbove() const {
    T* const found = Find<T>();
    return found || !_parent ? found : _parent->FindAbove<T>();
}

template <class T> T* Node::FindBelow() const {
    T* found = nullptr;
    VisitBelow([&](Behaviour& own) { return (found = dynamic_cast<T*>(&own)) != nullptr; });
    return found;
}

template <class T> std::vector<T*> Node::FindAllBelow() const {
    std::vector<T*> all;
    VisitBelow([&](Behaviour& own) {
        if (T* const found = dynamic_cast<T*>(&own)) all.push_back(found);
        return false;
    });
    return all;
}

template <class T, class... Args> T& Node::Attach(Args&&... args) {
    auto attachment = std::make_unique<T>(*this, std::forward<Args>(args)...);
    T& attached = *attachment;
    Adopt(std::move(attachment), FrameCalls::Of<T>());
    return attached;
}

} // namespace vettle
