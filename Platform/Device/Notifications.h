// Notifications that the device shows at their time, whether the game runs or not.
#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Engine/Core/WallClock.h"

namespace vettle {

struct NotificationChannel {
    std::string id, name, description;
    int importance = 3;
};

struct Notification {
    std::string title, text;
    std::string smallIcon = {}, largeIcon = {};
    LocalTime fireTime = {};
    std::string channel = {};
};

enum class PermissionAnswer { Granted, Denied, DeniedForGood };
struct PermissionResult {
    std::string permission;
    PermissionAnswer answer;
};

// A desktop shows none: what is scheduled is kept here to be looked at.
class Notifications : public Service {
public:
    void RegisterChannel(NotificationChannel channel);
    int Schedule(Notification notification); // its number, given by the device
    void CancelAll() { scheduled.clear(); }  // those already shown included

    bool HasPermission() const { return hasPermission; }
    Task<PermissionResult> RequestPermissionAsync(std::string permission);

    std::vector<NotificationChannel> channels;
    std::map<int, Notification> scheduled;
    std::vector<std::string> requested; // permissions that the player was asked for
    bool hasPermission = false;
    PermissionAnswer answer = PermissionAnswer::Granted; // of the player, when asked

private:
    int _lastNumber = 0;
};

} // namespace vettle
