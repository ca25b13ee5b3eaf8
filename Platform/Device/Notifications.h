// Notifications that the device shows at a given time, even if the game is not running.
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

// A desktop shows no notifications. The scheduled ones are kept here for tests.
class Notifications : public Service {
public:
    void RegisterChannel(NotificationChannel channel);
    int Schedule(Notification notification); // returns the notification's number
    void CancelAll() { scheduled.clear(); }  // also removes those already shown

    bool HasPermission() const { return hasPermission; }
    Task<PermissionResult> RequestPermissionAsync(std::string permission);

    std::vector<NotificationChannel> channels;
    std::map<int, Notification> scheduled;
    std::vector<std::string> requested; // permissions that the player was asked for
    bool hasPermission = true;
    PermissionAnswer answer = PermissionAnswer::Granted; // the player's answer to a request

private:
    int _lastNumber = 0;
};

} // namespace vettle
