#include "Services/Analytics/PlayerTrackers.h"

#include "Platform/Device/Device.h"
#include "Services/Analytics/AnalyticsSenderService.h"
#include "Services/Device/NotificationsService.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Shop/IAPService.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"
#include "SharedCode/TrophyRoad/TrophyRoadMessages.h"

namespace vettle {

PlayerTracker::PlayerTracker(ProgressionEventHub& hub, BackendClient& backend, IAPService& iap,
                             NotificationsService& notifications, Device& device)
    : _backend(backend), _iap(iap), _device(device), _levelUp(hub.Listen<&PlayerTracker::OnExperienceUpdated>(*this)),
      _purchase(iap.onPurchased.Listen<&PlayerTracker::OnPurchased>(*this)) {
    notifications.onPushNotificationsPermissionGranted.Add([this] { ReportPermission(true); });
    notifications.onPushNotificationsPermissionDenied.Add([this] { ReportPermission(false); });
    notifications.ReportAuthorizationStatus();
}

void PlayerTracker::OnExperienceUpdated(const PlayerExperienceUpdatedMessage& message) {
    if (message.level <= message.previousLevel) return;
    const PlayerModel& player = _backend.Player();
    const auto amountOf = [&](CurrenciesType type) { return std::int64_t{player.Currencies().GetAmount(type)}; };
    _device.productAnalytics.SendWhenStarted({"level up",
                                              std::to_string(message.level),
                                              {{"Vuvo", amountOf(CurrenciesType::Vuvo)},
                                               {"Vettle", amountOf(CurrenciesType::Vettle)},
                                               {"XP", std::int64_t{player.TrophyRoad().currentPlayerExperience}},
                                               {"Didivar", amountOf(CurrenciesType::Didivar)},
                                               {"PrintKey", amountOf(CurrenciesType::PrintKey)}}});
}

void PlayerTracker::OnPurchased(const StorePurchased& purchase) {
    const StoreProduct* const product = _iap.TryGetStoreProductInfo(purchase.product);
    if (!product) return;
    const double price = std::round(product->amount.ToDouble() * 100) / 100; // `Fix64` has no exact 14.99
    _device.productAnalytics.SendWhenStarted(
        {"payment",
         purchase.transaction.String(),
         {{"price", price}, {"product", product->id}, {"currency", product->currency}}});
}

void PlayerTracker::ReportPermission(bool isGranted) {
    _device.productAnalytics.SendEvent("Users_preferences", {{"push_notifications", isGranted}});
}

TutorialTracker::TutorialTracker(ITutorialService& tutorial, AnalyticsSenderService& analytics, Device& device)
    : _tutorial(tutorial), _device(device) {
    tutorial.onSendAnalytic.Add([&analytics](const std::string& step, const std::string& appEvent) {
        analytics.SendTutorialStep(step, appEvent);
    });
    tutorial.onTutorialCompleted.Add<&TutorialTracker::OnTutorialCompleted>(*this);
}

// Also called when a tutorial was interrupted.
void TutorialTracker::OnTutorialCompleted(TutorialType type) {
    if (type < TutorialType::Tutorial_Phase_1 || type > TutorialType::Tutorial_Phase_7) return;
    if (!_tutorial.IsTutorialCompleted(type)) return;
    _device.attribution.SendEvent("af_tutorial_completion",
                                  {{"af_tutorial_id", std::to_string(static_cast<int>(type))}});
}

} // namespace vettle
