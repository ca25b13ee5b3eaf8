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

// Each level with what the player owns then, what he pays, and whether he may be reminded.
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

// How far the lessons get, step by step, and which of the main ones are completed.
class TutorialTracker : public Service {
public:
    TutorialTracker(ITutorialService& tutorial, AnalyticsSenderService& analytics, Device& device);

private:
    void OnTutorialCompleted(TutorialType type);

    const ITutorialService& _tutorial;
    Device& _device;
};

} // namespace vettle
