#include "Platform/Engine/Scene/Node.h"
#include "Platform/Engine/UI/LayoutGroup.h"

namespace vettle {

Vector2 Node::Size() const {
    const Vector2 stretched = anchorMax - anchorMin.Get();
    return _parent && stretched != Vector2() ? _parent->Size() * stretched + sizeDelta : sizeDelta;
}

Box Node::Rectangle() const {
    const Vector2 size = Size();
    return {size * pivot * -1, size * (Vector2{1, 1} - pivot)};
}

void Node::SetSize(Vector2 size) {
    const Vector2 parent = _parent ? _parent->Size() : Vector2();
    sizeDelta = size - parent * (anchorMax - anchorMin.Get());
}

void Node::Stretch(Vector2 lowerLeft, Vector2 upperRight) {
    anchorMin = Vector2{0, 0};
    anchorMax = Vector2{1, 1};
    SetOffsets(lowerLeft, upperRight * -1);
}

Vector2 Node::OffsetMin() const { return Vector2(anchoredPosition.Get()) - sizeDelta.Get() * pivot; }
Vector2 Node::OffsetMax() const { return OffsetMin() + sizeDelta; }

void Node::SetOffsets(Vector2 min, Vector2 max) {
    sizeDelta = max - min;
    anchoredPosition = Vector3(min + (max - min) * pivot, anchoredPosition->z);
}

void Node::SetInsetFromLeft(float inset, float width) {
    anchorMin = Vector2{0, anchorMin->y};
    anchorMax = Vector2{0, anchorMax->y};
    sizeDelta = Vector2{width, sizeDelta->y};
    anchoredPosition = Vector3(inset + width * pivot->x, anchoredPosition->y, anchoredPosition->z);
}

Vector2 Node::Anchor() const {
    if (!_parent) return {};
    const Box around = _parent->Rectangle();
    return around.min + around.Size() * (anchorMin + (anchorMax - anchorMin.Get()) * pivot);
}

Vector3 Node::LocalPosition() const { return anchoredPosition + Vector3(Anchor()); }
void Node::SetLocalPosition(Vector3 position) { anchoredPosition = position - Vector3(Anchor()); }

Vector3 Node::Position() const {
    const Vector3 local = LocalPosition();
    return _parent ? Vector3(_parent->ToWorld()(local), _parent->Position().z + local.z) : local;
}

void Node::SetPosition(Vector3 position) {
    if (!_parent) return SetLocalPosition(position);
    SetLocalPosition({_parent->ToWorld().Inverse()(position), position.z - _parent->Position().z});
}

Transform Node::ToParent() const { return Transform::Of(LocalPosition(), rotation, Vector2(scale.Get())); }
Transform Node::ToWorld() const { return _parent ? _parent->ToWorld() * ToParent() : ToParent(); }

std::array<Vector2, 4> Node::WorldCorners() const {
    const auto [min, max] = Rectangle();
    const Transform world = ToWorld();
    return {world(min), world({min.x, max.y}), world(max), world({max.x, min.y})};
}

Vector2 Node::PreferredSize(float maxWidth) { return _layoutGroup ? _layoutGroup->Measure(maxWidth) : Size(); }

} // namespace vettle
