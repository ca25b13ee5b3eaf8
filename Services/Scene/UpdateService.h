#pragma once

#include "Platform/Engine/Scene/Handle.h"
#include "Services/Session/ServicesBootstrapper.h"

namespace vettle {

// The frame for those who are no nodes. The loading curtain pauses it. The windows that show a battle's result pause
// only the game: the player's hands stay free. Nobody is called before the service has got its resources for the first
// time.
class UpdateService : public Service, public IResourceUser {
public:
    void Pause() { _isWorking = _hasInput = false; }
    void PauseGame() { _isWorking = false; }
    void Resume() { _isWorking = _hasInput = true; } // once, however often it was paused

    void Retain(IAssetResourceContainer& resourceContainer) override;
    void Release() override {}

    Event<> onAlwaysUpdate; // once a frame, also while paused
    Event<> onInput;        // then this, also while only the game is paused
    Event<> onUpdate;       // then this
    Event<> onFixedUpdate;
    Event<> onLateUpdate;
    Event<> onInputEnd; // after all of them, when there was `onInput`

private:
    class UpdateHolder;

    Handle<Node> _holder;
    bool _isWorking = false;
    bool _hasInput = false;
};

} // namespace vettle
