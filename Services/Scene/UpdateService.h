#pragma once

#include "Platform/Engine/Scene/Handle.h"
#include "Services/Session/ServicesBootstrapper.h"

namespace vettle {

// Raises an event in each frame for objects that are not scene nodes. The loading curtain pauses everything. The
// windows that show a battle's result pause only the game, so input still works. Nothing is raised before the first
// `Retain`.
class UpdateService : public Service, public IResourceUser {
public:
    void Pause() { _isWorking = _hasInput = false; }
    void PauseGame() { _isWorking = false; }
    void Resume() { _isWorking = _hasInput = true; } // one call is enough, even after several pauses

    void Retain(IAssetResourceContainer& resourceContainer) override;
    void Release() override {}

    Event<> onAlwaysUpdate; // first in each frame, also while paused
    Event<> onInput;        // second, also while only the game is paused
    Event<> onUpdate;       // third
    Event<> onFixedUpdate;
    Event<> onLateUpdate;
    Event<> onInputEnd; // last, in each frame with `onInput`

private:
    class UpdateHolder;

    Handle<Node> _holder;
    bool _isWorking = false;
    bool _hasInput = false;
};

} // namespace vettle
