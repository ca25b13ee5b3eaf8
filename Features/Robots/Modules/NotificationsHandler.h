#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"

namespace vettle {

class NotificationLabel : public View {
    Part<Image> _icon{this, "icon"};
    Part<Label> _text{this, "text"};
};

// Short messages that disappear by themselves. Several can be visible at once.
class NotificationsHandler : public View {
public:
    void ShowLastRobotNotification() { RestartShow(*_lastRobotNotification); }
    void ShowPvPLastRobotNotification() { RestartShow(*_lastPvPRobotNotification); }
    void ShowOneRobotRequiredNotification() { RestartShow(*_oneRobotRequiredNotification); }
    void ShowSquadCompletedNotification() { RestartShow(*_squadCompletedNotification); }
    void ShowRobotCreatedNotification() { RestartShow(*_robotCreatedNotification); }
    void ShowEnergyExceedsNotification() { RestartShow(*_energyExceedsNotification); }
    void ShowBestModulesInstalledNotification() { RestartShow(*_bestModulesInstalledNotification); }
    void ShowElementLostNotification() { RestartShow(*_elementLostNotification); }
    void ShowHealingLostNotification() { RestartShow(*_healingLostNotification); }
    void ShowNoModulesToInstallNotification() { RestartShow(*_noModulesToInstallNotification); }
    void HideAboutRobot(); // keeps the message about the squad

private:
    void OnCreated() override;
    void RestartShow(Node& notification);

    Setting<float> _fadeDuration{this, "fadeDuration", 0.2f}; // in seconds, like the next two
    Setting<float> _scaleDuration{this, "scaleDuration", 0.25f};
    Setting<float> _showDuration{this, "showDuration", 2};
    Setting<float> _startScale{this, "startScale", 0.8f};
    Setting<float> _targetScale{this, "targetScale", 1};
    Part<NotificationLabel> _lastRobotNotification{this, "lastRobotNotification"};
    Part<NotificationLabel> _lastPvPRobotNotification{this, "lastPvPRobotNotification"};
    Part<NotificationLabel> _oneRobotRequiredNotification{this, "oneRobotRequiredNotification"};
    Part<NotificationLabel> _squadCompletedNotification{this, "squadCompletedNotification"};
    Part<NotificationLabel> _robotCreatedNotification{this, "robotCreatedNotification"};
    Part<NotificationLabel> _energyExceedsNotification{this, "energyExceedsNotification"};
    Part<NotificationLabel> _bestModulesInstalledNotification{this, "bestModulesInstalledNotification"};
    Part<NotificationLabel> _elementLostNotification{this, "elementLostNotification"};
    Part<NotificationLabel> _healingLostNotification{this, "healingLostNotification"};
    Part<NotificationLabel> _noModulesToInstallNotification{this, "noModulesToInstallNotification"};
};

} // namespace vettle
