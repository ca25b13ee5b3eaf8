// Scene nodes: a tree of objects with a lifetime, a position and attachments.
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

// Settings of a node that also affect all nodes below it.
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
    std::vector<Node*> Children() const; // a copy, so that a loop can change the children; includes inactive ones
    int ChildCount() const { return static_cast<int>(_children.size()); }
    Node& Child(int index) const { return *_children.at(index); }
    int SiblingIndex() const;
    void SetSiblingIndex(int index); // an index beyond the end makes it the last child
    void SetParent(Node& parent, bool keepWorldPlace = false);
    bool IsBelow(const Node& other) const;
    std::string Path() const; // such as "Popup/PrivacyPolicyPopup/acceptButton"

    // Lifetime
    bool IsActiveSelf() const { return _isActive; }
    bool IsActive() const; // true if the node and all its ancestors are active
    void SetActive(bool isActive);
    bool Exists() const;
    void Destroy(); // ends its existence at once, but removes it at the end of the frame
    void DestroyAfter(Duration gameTime);
    void DestroyAtOnce(); // also removes it from the tree at once; the memory is freed at the end of the frame
    std::shared_ptr<const Life> GetLife() { return LifeOn(*this); }

    // Find by class: these look at nodes and their attachments
    template <class T> T* Find() const;
    template <class T> T* FindAbove() const; // the nearest one, starting with this node
    template <class T> T* FindBelow() const; // the first one in tree order, starting with this node
    template <class T> std::vector<T*> FindAllBelow() const;
    template <class T, class... Args> T& Attach(Args&&... args);
    void Detach(Attachment& attachment);

    // Finds nodes below this one by name: "rewards/1/amount". A path can leave out intermediate nodes.
    std::vector<Node*> FindNodes(std::string_view path) const;
    Node* FindNode(std::string_view path) const; // the first one, or null

    // Position in the parent's rectangle. A node in the world usually has no size.
    Watched<Vector2, Change::Layout> anchorMin{{0.5f, 0.5f}};
    Watched<Vector2, Change::Layout> anchorMax{{0.5f, 0.5f}};
    Watched<Vector2> pivot{{0.5f, 0.5f}};
    Watched<Vector3> anchoredPosition;
    Watched<Vector2, Change::Layout> sizeDelta; // size in addition to the distance between the anchors
    Watched<Vector3> scale{{1, 1, 1}};
    Watched<float> rotation; // degrees, counterclockwise

    Vector2 Size() const;
    Box Rectangle() const; // in the node's own coordinates, whose origin is the pivot
    void SetSize(Vector2 size);
    // Stretches the node over its parent, with these distances from its edges.
    void Stretch(Vector2 lowerLeft = {}, Vector2 upperRight = {});
    // From the lower left anchor to the node's lower left corner.
    Vector2 OffsetMin() const;
    Vector2 OffsetMax() const;
    void SetOffsets(Vector2 min, Vector2 max);
    void SetInsetFromLeft(float inset, float width);

    Vector2 Anchor() const;        // position of the pivot without `anchoredPosition`, relative to the parent's pivot
    Vector3 LocalPosition() const; // relative to the parent's pivot
    void SetLocalPosition(Vector3 position);
    Vector3 Position() const; // in the world
    void SetPosition(Vector3 position);
    Transform ToParent() const;
    Transform ToWorld() const;
    std::array<Vector2, 4> WorldCorners() const; // lower left, upper left, upper right, lower right

    Group group;
    Watched<bool> clipsChildren;
    Watched<bool, Change::Layout> ignoresLayout; // the parent's layout does not move this node
    Watched<Vector2, Change::Layout> layoutSize; // size in the parent's layout; 0: `PreferredSize`

    // Draws the node. The brush uses the node's own coordinates.
    virtual void Draw(Brush&) {}
    virtual bool CatchesTouches() const { return false; }
    // True if the content has a cream background. `isAround` is true if the node's surroundings have one.
    virtual bool IsCream(bool isAround) const { return isAround; }
    virtual Vector2 PreferredSize(float maxWidth); // the size that the content needs
    // The node's pointer events; created by the first call.
    PointerEvents& Pointer();
    const PointerEvents* FindPointer() const { return _pointer.get(); } // null if the node has no listeners
    // False if the group of the node or of an ancestor forbids it.
    bool IsInteractable() const;
    Sorting* GetSorting() const { return _sorting; }
    LayoutGroup* GetLayoutGroup() const { return _layoutGroup; }

private:
    friend class Stage;
    friend class Builder;
    friend class Sorting;
    friend class LayoutGroup;

    using Visitor = std::function<bool(Behaviour&)>; // returns true to stop the search
    bool VisitOwn(const Visitor& visit) const;
    bool VisitBelow(const Visitor& visit) const;
    void AddAttachment(std::unique_ptr<Attachment> attachment, FrameCalls calls);
    std::unique_ptr<Node> RemoveFromParent();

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
    bool _isEnabled = false; // the state that the hooks were last called for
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
    AddAttachment(std::move(attachment), FrameCalls::Of<T>());
    return attached;
}

} // namespace vettle
