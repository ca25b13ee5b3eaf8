// Scenes: parts of the tree that come and go as one. Loading and unloading never end within the call.
#pragma once

#include "Platform/Engine/Scene/Node.h"

namespace vettle {

class Scenes : public Service {
public:
    explicit Scenes(Node& root) : _root(root) {}

    // What the scene holds when it has been loaded.
    void Add(std::string name, std::function<void(Node& scene)> fill) { _fills[std::move(name)] = std::move(fill); }

    Task<> LoadAsync(std::string name);   // beside those that are there
    Task<> UnloadAsync(std::string name); // of one that is not loaded: succeeds, too

    bool IsLoaded(std::string_view name) const { return Find(name) != nullptr; }
    void SetActive(std::string_view name);
    Node& Active() const;  // where things stand that were made without a parent
    void Keep(Node& node); // when its scene is unloaded

private:
    Node* Find(std::string_view name) const;

    Node& _root;
    std::map<std::string, std::function<void(Node&)>, std::less<>> _fills;
    std::string _active;
};

} // namespace vettle
