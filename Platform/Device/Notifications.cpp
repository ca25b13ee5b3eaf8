#include "Platform/Device/Notifications.h"

#include "Platform/Engine/Core/Waits.h"

namespace vettle {

void Notifications::RegisterChannel(NotificationChannel channel) {
    std::erase_if(channels, [&](const NotificationChannel& old) { return old.id == channel.id; });
    channels.push_back(std::move(channel));
}

int Notifications::Schedule(Notification notification) {
    scheduled.emplace(++_lastNumber, std::move(notification));
    return _lastNumber;
}

Task<PermissionResult> Notifications::RequestPermissionAsync(std::string permission) {
    requested.push_back(permission);
    co_await NextFrameStart();
    hasPermission = answer == PermissionAnswer::Granted;
    co_return PermissionResult{permission, answer};
}

} // namespace vettle
