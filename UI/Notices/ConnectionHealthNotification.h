#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Label.h"
#include "Services/Session/ConnectionHealthService.h"

namespace vettle {

class UICoreProvider;

// A banner for as long as answers are late. A lost connection has a pop-up of its own.
class ConnectionHealthNotification : public View {
public:
    void SetHealthy(bool isHealthy);
    Task<> ShowWhenFreeAsync(); // no reward is being shown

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
