#include "Platform/Engine/Scene/Node.h"

#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/Handle.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Engine/UI/EventSystem.h"

namespace vettle {

bool Life::Exists() const { return node && node->Exists(); }

Node::Node() = default;
Node::~Node() = default;

std::vector<Node*> Node::Children() const {
    std::vector<Node*> children;
    for (const auto& child : _children) children.push_back(child.get());
    return children;
}

int Node::SiblingIndex() const {
    if (!_parent) return 0;
    const auto self = std::ranges::find(_parent->_children, this, &std::unique_ptr<Node>::get);
    return static_cast<int>(self - _parent->_children.begin());
}

void Node::SetSiblingIndex(int index) {
    if (!_parent) return;
    auto& siblings = _parent->_children;
    const auto self = siblings.begin() + SiblingIndex();
    const auto place = siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size()) - 1);
    if (self < place)
        std::rotate(self, self + 1, place + 1);
    else
        std::rotate(place, self, self + 1);
    NoteChange(Change::Layout);
}

void Node::SetParent(Node& parent, bool keepWorldPlace) {
    if (&parent == this || parent.IsBelow(*this)) throw std::invalid_argument(name + " cannot stand below itself");
    const Vector3 place = keepWorldPlace ? Position() : Vector3();
    std::unique_ptr<Node> self = RemoveFromParent();
    _parent = &parent;
    parent._children.push_back(std::move(self));
    if (keepWorldPlace) SetPosition(place);
    UpdateEnabled(parent._isEnabled);
    NoteChange(Change::Layout);
}

std::unique_ptr<Node> Node::RemoveFromParent() {
    auto& siblings = _parent->_children;
    const auto place = siblings.begin() + SiblingIndex();
    std::unique_ptr<Node> self = std::move(*place);
    siblings.erase(place);
    _parent = nullptr;
    NoteChange(Change::Layout);
    return self;
}

bool Node::IsBelow(const Node& other) const { return _parent && (_parent == &other || _parent->IsBelow(other)); }

std::string Node::Path() const {
    const std::string own = name.substr(0, name.find("(Clone)"));
    return _parent && _parent->_parent ? _parent->Path() + "/" + own : own;
}

std::vector<Node*> Node::FindNodes(std::string_view path) const {
    const std::size_t slash = path.find('/');
    const std::string_view first = path.substr(0, slash);
    std::vector<Node*> found;
    for (const auto& child : _children) {
        const std::string_view own = std::string_view(child->name).substr(0, child->name.find("(Clone)"));
        if (own == first && slash == path.npos) found.push_back(child.get());
        const std::vector<Node*> below =
            child->FindNodes(own == first && slash != path.npos ? path.substr(slash + 1) : path);
        found.insert(found.end(), below.begin(), below.end());
    }
    return found;
}

Node* Node::FindNode(std::string_view path) const {
    const std::vector<Node*> found = FindNodes(path);
    return found.empty() ? nullptr : found.front();
}

bool Node::IsActive() const { return _isActive && (!_parent || _parent->IsActive()); }

void Node::SetActive(bool isActive) {
    if (_isActive == isActive) return;
    _isActive = isActive;
    NoteChange(Change::Layout);
    UpdateEnabled(!_parent || _parent->_isEnabled);
}

PointerEvents& Node::Pointer() {
    if (!_pointer) _pointer = std::make_unique<PointerEvents>();
    return *_pointer;
}

bool Node::IsInteractable() const {
    if (!group.enabled) return !_parent || _parent->IsInteractable();
    return group.interactable && (group.ignoresParents || !_parent || _parent->IsInteractable());
}

bool Node::Exists() const { return !_isDestroyed && (!_parent || _parent->Exists()); }

void Node::Destroy() {
    if (std::exchange(_isDestroyed, true)) return;
    EndListening();
    Stage::Current()._destroyed.push_back(this);
}

void Node::DestroyAfter(Duration gameTime) {
    CallLater(gameTime, [self = Handle<Node>(*this)] {
        if (self) self->Destroy();
    });
}

void Node::DestroyAtOnce() {
    if (!_parent) return;
    _isDestroyed = true;
    End();
    Stage::Current().KeepUntilFrameEnd(RemoveFromParent());
}

void Node::Detach(Attachment& attachment) {
    const auto place = std::ranges::find(_attachments, &attachment, &std::unique_ptr<Attachment>::get);
    if (place == _attachments.end()) return;
    std::unique_ptr<Attachment> detached = std::move(*place);
    _attachments.erase(place); // first, because the calls below may change the list
    attachment.EndLife();
    attachment._listening = nullptr;
    EndAll(attachment.flows);
    if (_isEnabled) CallHook(attachment, &Behaviour::OnDisabled);
    CallHook(attachment, &Behaviour::OnDestroyed);
    Stage::Current().KeepUntilFrameEnd(std::move(detached));
    NoteChange(Change::Layout);
}

void Node::AddAttachment(std::unique_ptr<Attachment> attachment, FrameCalls calls) {
    Attachment& adopted = *attachment;
    adopted._frameCalls = calls;
    _attachments.push_back(std::move(attachment));
    if (!_isCreated) return; // `Create` registers it together with the node
    Stage::Current().Register(adopted, *this);
    CallHook(adopted, &Behaviour::OnCreated);
    if (_isEnabled) CallHook(adopted, &Behaviour::OnEnabled);
}

bool Node::VisitOwn(const Visitor& visit) const {
    return visit(const_cast<Node&>(*this)) ||
           std::ranges::any_of(_attachments, [&](const auto& attachment) { return visit(*attachment); });
}

bool Node::VisitBelow(const Visitor& visit) const {
    return VisitOwn(visit) ||
           std::ranges::any_of(_children, [&](const auto& child) { return child->VisitBelow(visit); });
}

void Node::CallOwn(Hook hook) {
    // Uses an index, since a hook may add attachments.
    for (std::size_t i = 0; i < _attachments.size(); ++i) CallHook(*_attachments[i], hook);
    CallHook(*this, hook);
}

// Creates the children first, so that a view finds its parts ready.
void Node::Create() {
    if (_isCreated) return;
    for (Node* child : Children()) child->Create();
    _isCreated = true;
    VisitOwn([this](Behaviour& own) {
        Stage::Current().Register(own, *this);
        return false;
    });
    CallOwn(&Behaviour::OnCreated);
}

void Node::UpdateEnabled(bool isParentEnabled) {
    const bool isEnabled = isParentEnabled && _isActive && _isCreated;
    if (isEnabled == _isEnabled) return; // the nodes below are up to date, too
    _isEnabled = isEnabled;
    CallOwn(isEnabled ? &Behaviour::OnEnabled : &Behaviour::OnDisabled);
    for (Node* child : Children()) child->UpdateEnabled(_isEnabled);
}

void Node::EndListening() {
    _listening = nullptr;
    for (const auto& attachment : _attachments) attachment->_listening = nullptr;
    for (Node* child : Children()) child->EndListening();
}

// Flows end before the hooks run, since they may still use objects that the hooks release.
void Node::End() {
    EndListening();
    EndFlows();
    UpdateEnabled(false);
    CallDestroyed();
}

void Node::CallDestroyed() {
    if (!std::exchange(_isCreated, false)) return; // the node was destroyed before its parent
    for (Node* child : Children()) child->CallDestroyed();
    CallOwn(&Behaviour::OnDestroyed);
}

void Node::EndFlows() {
    for (Node* child : Children()) child->EndFlows();
    for (const auto& attachment : _attachments) EndAll(attachment->flows);
    EndAll(flows);
    Loop::Current().StopAllOf(this);
}

} // namespace vettle
