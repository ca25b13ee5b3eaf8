#pragma once

#include "Platform/Engine/Scene/Handle.h"
#include "Services/Session/ServicesBootstrapper.h"

namespace vettle {

// The frame for those who are no nodes. The loading curtain pauses it, and so do the windows that show a battle's
// result. Nobody is called before the service has got its resources for the first time.
class UpdateService : public Service, public IResourceUser {
public:
    void Pause() { _isWorking = false; }
    void Resume() { _isWorking = true; } // once, however often it was paused

    void Retain(IAssetResourceContainer& resourceContainer) override;
    void Release() override {}

    Event<> onAlwaysUpdate; // once a frame, also while paused
    Event<> onUpdate;       // then this
    Event<> onFixedUpdate;
    Event<> onLateUpdate;

private:
    class UpdateHolder;

    Handle<Node> _holder;
    bool _isWorking = false;
};

} // namespace vettle
