#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Core/Flows.h"

namespace vettle {

class AnalyticsSenderService;
class BackendClient;
class ITutorialService;
class NotificationsService;
class ProgressionEventHub;
enum class TutorialType;
struct Device;
struct PlayerExperienceUpdatedMessage;
struct PurchaseClaimedMessage;

// Each level with what the player owns then, what he pays, and whether he may be reminded.
class PlayerTracker : public Service {
public:
    PlayerTracker(ProgressionEventHub& hub, BackendClient& backend, NotificationsService& notifications,
                  Device& device);

    struct Price {
        double amount = 0;
        std::string currency; // "EUR"
    };
    std::function<std::optional<Price>(const std::string& product)> priceOf; // as the store has it; none: not reported

private:
    void OnExperienceUpdated(const PlayerExperienceUpdatedMessage& message);
    void OnPurchaseClaimed(const PurchaseClaimedMessage& purchase);
    void ReportPermission(bool isGranted);

    BackendClient& _backend;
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
