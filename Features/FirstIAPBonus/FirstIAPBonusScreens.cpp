#include "Features/FirstIAPBonus/FirstIAPBonusScreens.h"

#include "Features/Promotions/PromoPopupController.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/Analytics/AnalyticsSenderService.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/PaidFeatures/FirstIAPBonusActions.h"
#include "SharedCode/PaidFeatures/FirstIAPBonusConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Rewards/Claim.h"
#include "UI/Windows/IShopWindow.h"

namespace vettle {
namespace {

bool IsBonusOffered(const FirstIAPBonusData& bonus) { // only before the player's first purchase
    return bonus.activeConfig && !bonus.IsActive() && !bonus.IsAllStepsClaimed();
}

void MarkSeen(const FirstIAPBonusSetNotificationsDataAction& seen) { (void)Services().backend.ExecuteAction(seen); }

bool IsBonusSectionAvailable(const ShopSection&, const PlayerModel& player) {
    const FirstIAPBonusData& bonus = player.FirstIAPBonus();
    return bonus.activeConfig && !bonus.IsAllStepsClaimed();
}

ShopSectionNotificationType BadgeOfBonus(const ShopSection&, const PlayerModel& player) {
    const FirstIAPBonusData& bonus = player.FirstIAPBonus();
    if (bonus.IsActive() &&
        bonus.GetStepState(bonus.currentStepIndex, player.Now()) == FirstIAPBonusStepState::ReadyToClaim)
        return ShopSectionNotificationType::GiftBox;
    const bool isSeen = bonus.notificationsData && bonus.notificationsData->isShopSectionVisited;
    return isSeen ? ShopSectionNotificationType::None : ShopSectionNotificationType::Attention;
}

void ListenToBonus(Scope& scope, std::function<void()> again) {
    scope.Add(Services().hub.Listen<FirstIAPBonusProgressionMessage>(
        [again = std::move(again)](const FirstIAPBonusProgressionMessage&) { again(); }));
}

std::vector<PromoPopupCandidate> FindPromotedBonus(const PlayerModel& player) {
    const FirstIAPBonusData& bonus = player.FirstIAPBonus();
    if (!IsBonusOffered(bonus)) return {};
    const Owned<FirstIAPBonusPromoInfo>& promo = bonus.activeConfig->promoInfo;
    if (!promo || !promo->autoShow || !promo->autoShow->enabled) return {};
    return {{bonus.activeConfig->firstIAPBonusId.String(), &*promo->autoShow}};
}

std::vector<PromoCornerItem> GetBonusCornerItems(LocationId location) {
    const PlayerModel& player = Services().backend.Player();
    const FirstIAPBonusData& bonus = Services().backend.Player().FirstIAPBonus();
    if (!IsBonusOffered(bonus)) return {};
    const Owned<FirstIAPBonusPromoInfo>& promo = bonus.activeConfig->promoInfo;
    if (!promo || !promo->enabledPromoLocations.Contains(location)) return {};
    return {{promo->GetPriority(player), [](Node& parent) -> PromoCornerEntryViewBase* {
                 return &Build<FirstIAPBonusPromoEntryView>(parent, "FirstIAPBonus");
             }}};
}

Task<> ShowPromotionAsync(std::string /*id*/, PromoPopupAnalyticsContext context) {
    co_await Services().popups.EnqueueLast<FirstIAPBonusPromoPopupView>(context).AwaitClosed();
}

} // namespace

void RegisterFirstIAPBonus(ShopService& shop, PromoPopupController& promotions) {
    shop.Register({.kind = ShopSectionKind::FirstIap,
                   .isAvailable = IsBonusSectionAvailable,
                   .badge = BadgeOfBonus,
                   .listen = ListenToBonus});
    promotions.corner[PromoCornerSource::FirstIAPBonus] = {.items = GetBonusCornerItems, .listen = ListenToBonus};
    promotions.popups[PromoPopupType::FirstIAPBonus] = {.candidates = FindPromotedBonus,
                                                        .showAsync = ShowPromotionAsync};
}

void FirstIAPBonusGroupContent::Initialize(const ShopSection&, UICurrencyComponent&) {
    if (!_bonus->Show([this] { ClaimStepAsync(); })) return;
    MarkSeen(FirstIAPBonusSetNotificationsDataAction::CreateShopSectionVisited());
    _bonus->redirectionClicked.Add([this] {
        const Text section = Services().backend.Player().FirstIAPBonus().activeConfig->shopSectionRedirection.AsText();
        Services().analytics.HandleClick("first_iap_redirect", "FirstIAPBonus");
        sectionRedirected.Raise(section); // this destroys the section
    });
}

Task<> FirstIAPBonusGroupContent::ClaimStepAsync() {
    if (std::exchange(_isClaiming, true)) co_return;
    const auto claimed = ExecuteAndCatch<FirstIAPBonusProgressionMessage>(FirstIAPBonusClaimCurrentStepRewardAction());
    if (claimed) {
        Services().audio.PlaySound(GameSound::Claim);
        if (!claimed->rewards.IsEmpty()) co_await ShowRewardScreensAsync(claimed->rewards);
    }
    _isClaiming = false;
}

void FirstIAPBonusPromoPopupView::DoInitialize() {
    CloseOn(*_closeButton);
    _bonus->Show();
    _bonus->redirectionClicked.Add([this] {
        Services().audio.PlaySound(GameSound::ClickDefault);
        CloseAsync();
        if (const auto& config = Services().backend.Player().FirstIAPBonus().activeConfig)
            OpenShop({.source = "NotEnough", .sectionId = config->shopSectionRedirection.String()});
        else
            LogError("Failed to redirect to shop from First IAP Bonus popup - active config is null");
    });
    payload.Report("FIAB", "first_iap_popup");
}

void FirstIAPBonusPromoEntryView::OnCreated() {
    PromoCornerEntryViewBase::OnCreated();
    const auto& seen = Services().backend.Player().FirstIAPBonus().notificationsData;
    SetNotification(false, !seen || !seen->isPromoPopupVisited);
}

void FirstIAPBonusPromoEntryView::OnUpdate() {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    if (player && !IsBonusOffered(player->FirstIAPBonus())) OnEntryExpired();
}

void FirstIAPBonusPromoEntryView::OnEntryClicked() {
    Services().popups.EnqueueLast<FirstIAPBonusPromoPopupView>(Opening());
    SetNotification(false, false);
    const auto& seen = Services().backend.Player().FirstIAPBonus().notificationsData;
    if (!seen || !seen->isPromoPopupVisited)
        MarkSeen(FirstIAPBonusSetNotificationsDataAction::CreatePromoPopupVisited());
}

} // namespace vettle
