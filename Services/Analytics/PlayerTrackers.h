#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Core/Flows.h"

namespace vettle {

class AnalyticsSenderService;
class BackendClient;
class IAPService;
class ITutorialService;
class NotificationsService;
class ProgressionEventHub;
enum class TutorialType;
struct Device;
struct PlayerExperienceUpdatedMessage;
struct StorePurchased;

// Reports each new level with the player's balances, each payment, and whether notifications are allowed.
class PlayerTracker : public Service {
public:
    PlayerTracker(ProgressionEventHub& hub, BackendClient& backend, IAPService& iap,
                  NotificationsService& notifications, Device& device);

private:
    void OnExperienceUpdated(const PlayerExperienceUpdatedMessage& message);
    void OnPurchased(const StorePurchased& purchase);
    void ReportPermission(bool isGranted);

    BackendClient& _backend;
    const IAPService& _iap;
    Device& _device;
    const Subscription _levelUp, _purchase;
};

// Reports each step of a tutorial, and the completion of the main tutorials.
class TutorialTracker : public Service {
public:
    TutorialTracker(ITutorialService& tutorial, AnalyticsSenderService& analytics, Device& device);

private:
    void OnTutorialCompleted(TutorialType type);

    const ITutorialService& _tutorial;
    Device& _device;
};

} // namespace vettle
