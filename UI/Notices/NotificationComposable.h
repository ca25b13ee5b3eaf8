#pragma once

#include "UI/Notices/InGameNotification.h"

namespace vettle {

class LocalizationService;
class UICoreProvider;

// Shows completed tasks while the player does something else. Tasks that are completed at nearly the same time form one
// group. Groups are shown one after the other.
class NotificationComposable : public Service {
public:
    NotificationComposable(LocalizationService& localization, UICoreProvider& uiCore);

    void Push(const TaskModelBase& task, std::string taskName);
    void Discard(); // also hides the visible group; for a change of the scene
    // Notices wait while the caller keeps the returned pointer, for example while rewards fill the screen. The visible
    // group is hidden and, unless it has been read, shown again later.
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
