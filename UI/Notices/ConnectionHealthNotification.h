#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Label.h"
#include "Services/Session/ConnectionHealthService.h"

namespace vettle {

class UICoreProvider;

// A banner that is visible while the server answers late. A lost connection has its own pop-up.
class ConnectionHealthNotification : public View {
public:
    void SetHealthy(bool isHealthy);
    Task<> ShowWhenFreeAsync(); // waits until other notices may show

private:
    void OnCreated() override;

    Part<Label> _text{this, "text"};
    Setting<float> _showDuration{this, "showDuration", 0.5f};
    Setting<float> _hideDuration{this, "hideDuration", 0.33f};
    LatestTween _fadeTween;
    bool _isHealthy = true;
};

void ShowConnectionHealth(ConnectionHealthService& connectionHealth, UICoreProvider& uiCore);

} // namespace vettle
