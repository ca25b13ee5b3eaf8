#include "Platform/Engine/Scene/Stage.h"

#include "Platform/Engine/Core/Log.h"

namespace vettle {

void NoteChange(Change change) {
    if (Loop::IsRunning() && Loop::Current().stage) Loop::Current().stage->Note(change);
}

void CallHook(Behaviour& behaviour, Hook hook) {
    try {
        (behaviour.*hook)();
    } catch (...) {
        LogException(std::current_exception());
    }
}

Stage::Stage(Loop& loop) : _loop(loop) {
    loop.stage = this;
    _root->_isCreated = _root->_isEnabled = true;
    loop.hooks.fixedUpdate = [this] { CallEach(&FrameCalls::fixedUpdate, &Behaviour::OnFixedUpdate); };
    loop.hooks.update = [this] {
        Start();
        CallEach(&FrameCalls::update, &Behaviour::OnUpdate);
    };
    loop.hooks.lateUpdate = [this] { CallEach(&FrameCalls::lateUpdate, &Behaviour::OnLateUpdate); };
    loop.hooks.removal = [this] { RemoveDestroyed(); };
}

Stage::~Stage() {
    Clear();
    _loop.hooks = {};
    _loop.stage = nullptr;
}

void Stage::Clear() {
    for (Node* child : _root->Children()) child->DestroyAtOnce();
    RemoveDestroyed();
}

Node* Stage::FindActive(std::string_view name) const {
    const std::vector<Node*> found = _root->FindNodes(name);
    const auto active = std::ranges::find_if(found, &Node::IsActive);
    return active == found.end() ? nullptr : *active;
}

void Stage::Register(Behaviour& behaviour, const Node& node) {
    if (behaviour._frameCalls.Any()) _called.push_back({&behaviour, &node, behaviour._frameCalls, node.Size()});
}

// Behaviours that are added during the calls are first called in the next frame.
void Stage::CallEach(bool FrameCalls::* call, Hook hook) {
    for (std::size_t i = 0, count = _called.size(); i < count; ++i) {
        const CalledBehaviour called = _called[i];
        if (called.calls.*call && called.node->_isEnabled && called.node->Exists()) CallHook(*called.behaviour, hook);
    }
}

void Stage::NotifyResized() {
    for (std::size_t i = 0, count = _called.size(); i < count; ++i) {
        const CalledBehaviour called = _called[i];
        if (!called.calls.resized || !called.node->_isEnabled || !called.node->Exists()) continue;
        if (called.node->Size() == called.size) continue;
        _called[i].size = called.node->Size();
        CallHook(*called.behaviour, &Behaviour::OnResized);
    }
}

void Stage::Start() {
    for (std::size_t i = 0; i < _called.size(); ++i) {
        const CalledBehaviour called = _called[i];
        if (!called.calls.start || !called.node->_isEnabled || !called.node->Exists()) continue;
        _called[i].calls.start = false;
        CallHook(*called.behaviour, &Behaviour::OnStart);
    }
}

void Stage::RemoveDestroyed() {
    while (!_destroyed.empty())
        for (Node* node : std::exchange(_destroyed, {})) node->DestroyAtOnce();
    if (_removedNodes.empty() && _removedAttachments.empty()) return;

    const auto gone = std::exchange(_removedNodes, {}); // freed at the end of this function, like `detached`
    const auto detached = std::exchange(_removedAttachments, {});
    for (const auto& node : gone) node->EndFlows(); // flows that were started after the removal
    for (const auto& attachment : detached) EndAll(attachment->flows);
    std::erase_if(_called, [&](const CalledBehaviour& called) {
        return !called.node->Exists() || std::ranges::any_of(detached, [&](const auto& attachment) {
            return attachment.get() == called.behaviour;
        });
    });
}

} // namespace vettle
