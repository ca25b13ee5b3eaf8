// Scenes are parts of the tree that are loaded and unloaded as a whole. Neither completes within the call.
#pragma once

#include "Platform/Engine/Scene/Node.h"

namespace vettle {

class Scenes : public Service {
public:
    explicit Scenes(Node& root) : _root(root) {}

    // Registers a scene. `fill` creates its content when the scene is loaded.
    void Add(std::string name, std::function<void(Node& scene)> fill) { _fills[std::move(name)] = std::move(fill); }

    Task<> LoadAsync(std::string name);   // other scenes stay loaded
    Task<> UnloadAsync(std::string name); // also succeeds if the scene is not loaded

    bool IsLoaded(std::string_view name) const { return Find(name) != nullptr; }
    void SetActive(std::string_view name);
    Node& Active() const;  // the parent for nodes that are created without one
    void Keep(Node& node); // the node stays when its scene is unloaded

private:
    Node* Find(std::string_view name) const;

    Node& _root;
    std::map<std::string, std::function<void(Node&)>, std::less<>> _fills;
    std::string _active;
};

} // namespace vettle
