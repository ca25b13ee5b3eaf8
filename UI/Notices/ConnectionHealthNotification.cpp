#include "UI/Notices/ConnectionHealthNotification.h"

#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/GameServices.h"
#include "UI/Notices/NotificationComposable.h"
#include "UI/Windows/UICoreProvider.h"

namespace vettle {

void ConnectionHealthNotification::OnCreated() {
    group.alpha = 0;
    SetActive(false);
}

void ConnectionHealthNotification::SetHealthy(bool isHealthy) {
    if (std::exchange(_isHealthy, isHealthy) == isHealthy) return;
    const float target = isHealthy ? 0 : 1;
    const float remainingFade = std::abs(target - group.alpha); // a fade that is reversed half-way takes half the time
    const Duration length = Seconds((isHealthy ? _hideDuration : _showDuration) * remainingFade);
    if (!isHealthy) SetActive(true);
    _fadeTween.Start(FadeTo(*this, target, length), {.clock = Clock::Real, .onCompleted = [this] {
                                                         if (_isHealthy) SetActive(false);
                                                     }});
}

Task<> ConnectionHealthNotification::ShowWhenFreeAsync() {
    co_await Until([] { return !Services().notices.IsHeld(); });
    SetHealthy(false);
}

void ShowConnectionHealth(ConnectionHealthService& connectionHealth, UICoreProvider& uiCore) {
    auto& banner = Build<ConnectionHealthNotification>(uiCore.noticeCanvas, "ConnectionHealthNotification");
    const auto showing = std::make_shared<Latest>();
    banner.Listen(connectionHealth.onHealthChanged, [&banner, showing](ConnectionHealthType health) {
        showing->End();
        if (health == ConnectionHealthType::Unhealthy)
            showing->Start([&banner] { return banner.ShowWhenFreeAsync(); });
        else
            banner.SetHealthy(true);
    });
}

} // namespace vettle
