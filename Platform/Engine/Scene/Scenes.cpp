#include "Platform/Engine/Scene/Scenes.h"

#include "Platform/Engine/UI/View.h"

namespace vettle {

constexpr std::string_view kKeptNodes = "Kept"; // name of the node that contains kept nodes

Node* Scenes::Find(std::string_view name) const {
    for (int i = 0; i < _root.ChildCount(); ++i)
        if (_root.Child(i).name == name && _root.Child(i).Exists()) return &_root.Child(i);
    return nullptr;
}

Task<> Scenes::LoadAsync(std::string name) {
    const auto fill = _fills.find(name);
    if (fill == _fills.end()) throw std::invalid_argument("there is no scene " + name);
    co_await Loop::Current().NextFrameStart();
    Node& scene = Build(_root, name);
    if (_active.empty()) _active = name;
    fill->second(scene);
}

Task<> Scenes::UnloadAsync(std::string name) {
    co_await Loop::Current().NextFrameStart();
    if (Node* const scene = Find(name)) scene->DestroyAtOnce(); // the caller may release what the scene's flows use
    if (_active == name) _active.clear();
}

void Scenes::SetActive(std::string_view name) {
    if (!IsLoaded(name)) throw std::invalid_argument("the scene " + std::string(name) + " is not loaded");
    _active = name;
}

Node& Scenes::Active() const {
    Node* const active = Find(_active);
    return active ? *active : _root;
}

void Scenes::Keep(Node& node) {
    Node* const kept = Find(kKeptNodes);
    node.SetParent(kept ? *kept : Build(_root, std::string(kKeptNodes)), true);
}

} // namespace vettle
