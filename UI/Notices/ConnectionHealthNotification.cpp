#include "UI/Notices/ConnectionHealthNotification.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "UI/Windows/UICoreProvider.h"

namespace vettle {

void ConnectionHealthNotification::OnCreated() {
    group.alpha = 0;
    SetActive(false);
}

void ConnectionHealthNotification::SetHealthy(bool isHealthy) {
    if (std::exchange(_isHealthy, isHealthy) == isHealthy) return;
    const float target = isHealthy ? 0 : 1;
    const float way = std::abs(target - group.alpha); // a fade that turns back half-way takes half the time
    const Duration length = Seconds((isHealthy ? _hideDuration : _showDuration) * way);
    if (!isHealthy) SetActive(true);
    _fadeTween.Start(FadeTo(*this, target, length), {.clock = Clock::Real, .onCompleted = [this] {
                                                         if (_isHealthy) SetActive(false);
                                                     }});
}

void ShowConnectionHealth(ConnectionHealthService& connectionHealth, UICoreProvider& uiCore) {
    auto& banner = Build<ConnectionHealthNotification>(uiCore.noticeCanvas, "ConnectionHealthNotification");
    banner.Listen(connectionHealth.onHealthChanged, [&banner](ConnectionHealthType health) {
        banner.SetHealthy(health != ConnectionHealthType::Unhealthy);
    });
}

} // namespace vettle
