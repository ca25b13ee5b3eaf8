#pragma once

#include "UI/Notices/InGameNotification.h"

namespace vettle {

class LocalizationService;
class UICoreProvider;

// Tells of completed tasks while the player does something else. Those that come close together are one group, and one
// group follows the other.
class NotificationComposable : public Service {
public:
    NotificationComposable(LocalizationService& localization, UICoreProvider& uiCore);

    void Push(const TaskModelBase& task, std::string taskName);
    void Discard(); // those on the screen too: the scene goes
    // They wait for as long as somebody keeps this: a great moment has the whole screen. What is just being told steps
    // aside, and is told again.
    [[nodiscard]] std::shared_ptr<const void> Hold();
    bool IsHeld() const { return !_hold.expired(); }

private:
    Task<> ShowGroupsAsync();

    LocalizationService& _localization;
    InGameNotification& _panel;
    NotificationGroup _pending, _shown;
    std::weak_ptr<const void> _hold;
    Running _showing;
};

} // namespace vettle
