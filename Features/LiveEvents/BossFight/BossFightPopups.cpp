#include "Features/LiveEvents/BossFight/BossFightPopups.h"

#include "Features/LiveEvents/BossFight/BossFightRun.h"
#include "Features/LiveEvents/EventPopups.h"
#include "Gameplay/Battles/EnemyTeam.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/Analytics/AnalyticsSenderService.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Session/ILiveEventsService.h"
#include "SharedCode/BossFight/BossFightActions.h"
#include "SharedCode/BossFight/BossFightConfigs.h"
#include "SharedCode/BossFight/BossFightMessages.h"
#include "SharedCode/BossFight/BossFightRewards.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/LiveOps/LiveOpsPrices.h"
#include "SharedCode/Robots/NPCCharacteristics.h"
#include "UI/Controls/Translate.h"
#include "UI/Offers/OfferPurchase.h"
#include "UI/PopUps/PopupService.h"
#include "UI/PopUps/PremiumPopup.h"
#include "UI/PopUps/Refusal.h"
#include "UI/PopUps/WelcomePopup.h"
#include "UI/Rewards/Claim.h"
#include "UI/Shortage/Shortage.h"

namespace vettle {
namespace {

BossFightEventController* FindBoss(ModelGuid eventId) {
    return Services().liveEvents.GetEventHandler<BossFightEventHandler>().TryGetEventById(eventId);
}

Task<std::shared_ptr<RobotContainer>> LoadBossAsync(ModelGuid eventId) {
    const BossFightEventController* event = FindBoss(eventId);
    const SharedGameConfig& config = Services().backend.Player().Config();
    const NPCCharacteristics* const row = event ? config.npcs.Find(event->Content().bossNpcTemplateId) : nullptr;
    if (!row) co_return nullptr;
    const auto look = co_await Services().assetLoader.LoadAsync<EnemyStaticData>(GetStaticDataKey(*row).value.String());
    event = FindBoss(eventId);
    if (!look || !event) co_return nullptr;
    co_return CreateEnemyRobot(CreateBossOfWave(look.Asset(), event->Content(), BossFightEventContent::FirstWave),
                               Services().backend.Player().Config());
}

// The premium rewards

const MetaResourcePrice* GetPremiumPrice(const BossFightEventController& event) {
    const auto* const price = event.Content().premiumPrice.As<LiveOpsResourcePriceConfig>();
    return price && price->price && price->price->resource && price->price->amount >= 1 ? &*price->price : nullptr;
}

PremiumContent DescribePremium(const BossFightEventController& event) {
    const BossFightEventModel& boss = event.Model();
    PremiumContent content{.title = Translate("boss_fight_premium_title"),
                           .sprite = event.Bundle().icon.String(),
                           .mark = "boss_fight_premium_once",
                           .place = "Events/CaveFactory",
                           .price = *GetPremiumPrice(event)};
    if (boss.schedule) content.end = boss.schedule->EnabledEndTime();
    if (const BossFightRewardsConfig* const config = boss.FindRewardsConfig(Services().backend.Player())) {
        // Before the first milestone there is nothing to show as an immediate reward. The first half of the milestones
        // is shown in its place.
        const int all = config->milestones.Size(), reached = boss.highestReachedMilestoneIndex + 1;
        const int first = reached > 0 ? reached : (all + 1) / 2;
        for (int i = 0; i < all; ++i)
            for (const auto& reward : config->milestones[i]->premiumRewards)
                (i < first ? content.now : content.later).Add(reward);
        if (reached == 0) content.nowText = Translate("boss_fight_premium_later", first);
        content.laterText = Translate("boss_fight_premium_later", all);
    }
    const int tickets = event.Content().premiumPassBonusTicketAmount;
    if (tickets > 0 && event.GetFreeTicketReadyTime()) { // none comes free in the event's last hours
        content.bonusSprite = event.GetRewardStaticData().sprite.String();
        content.bonusText = Translate("boss_fight_premium_tickets", tickets);
        content.bonusHint = Translate("boss_fight_premium_tickets_hint");
    }
    return content;
}

// `claimed` has the rewards of the reached milestones. It has no value if the purchase failed or the event is gone.
struct PremiumPurchase {
    std::optional<List<Poly<PlayerReward>>> claimed = {};
    bool hasLeftScreen = false; // the player went to another screen for the missing currency
};

Task<PremiumPurchase> BuyPremiumAsync(ModelGuid eventId) {
    const BossFightEventController* const event = FindBoss(eventId);
    const MetaResourcePrice* const price = event ? GetPremiumPrice(*event) : nullptr;
    if (!price || event->Model().isPremiumUnlocked) co_return PremiumPurchase{};
    // the premium grants the rewards for reached milestones at once
    const bool hasEarned = event->Model().highestReachedMilestoneIndex >= 0;
    if (!hasEarned && ShowErrorIfTooLateToEarn()) co_return PremiumPurchase{};
    if (!price->IsEnough(Services().backend.Player())) {
        const Subject subject = hasEarned ? SubjectOfEvent(eventId) : SubjectOfBossRewards();
        const auto answer = co_await AskForMissingAsync(*price, "BossFightWindow",
                                                        {.isRewardScreenRequired = false, .subject = subject});
        if (answer == NotEnoughCurrencyFeedbackType::Redirect) co_return PremiumPurchase{.hasLeftScreen = true};
        if (answer != NotEnoughCurrencyFeedbackType::Success) co_return PremiumPurchase{};
    }
    const auto bought =
        ExecuteAndCatch<BossFightPremiumUpdatedMessage>(PlayerBuyBossFightPremiumForResourceAction(eventId));
    if (bought) co_return PremiumPurchase{.claimed = bought->claimedRewards};
    ShowRefusal(bought.outcome);
    co_return PremiumPurchase{};
}

// Returns no value if the purchase contains no premium, and an empty id if the premium's event is gone.
std::optional<ModelGuid> EventOfPremiumIn(const BackendPurchaseContent& content) {
    for (const Poly<PlayerRewardRoot>& reward : content.PurchaseRewards()) {
        if (const auto* const premium = reward.As<BossFightPremiumReward>()) return premium->eventId;
        if (const auto* const premium = reward.As<BossFightPremiumRewardByKey>()) {
            const auto* const event = FindBossFightEvent(Services().backend.Player(), premium->eventMatchingKey);
            return event ? event->id : ModelGuid();
        }
    }
    return {};
}

// The event may be over by the time the player sees this.
Task<> ShowBossPremiumAsync(News payment) {
    EventInfoPayload info{Translate("boss_fight_premium_title"), "crown legendary",
                          Translate("event_premium_was_bought")};
    const BossFightEventController* const event = FindBoss(*EventOfPremiumIn(*payment.content));
    if (event && event->Model().isPremiumUnlocked && GetPremiumPrice(*event)) {
        const PremiumContent content = DescribePremium(*event);
        info.sprite = content.sprite;
        info.text = content.bonusText.empty()
                        ? Translate("common_unlock_desc_boss_fight_premium")
                        : Translate("boss_fight_premium_bought", content.bonusText, content.bonusHint);
    }
    co_await ShowPremiumPurchaseAsync(std::move(info), std::move(payment.granted));
}

} // namespace

NewsService::PurchasePresenter MakeBossFightPremiumPresenter() {
    return {[](const BackendPurchaseContent& content) { return EventOfPremiumIn(content).has_value(); },
            ShowBossPremiumAsync};
}

Task<> WelcomeToBossFightAsync(ModelGuid eventId) {
    const ActionOutcome begun = Services().backend.ExecuteAction(BossFightSetWelcomePopupShownAction(eventId));
    if (begun != ActionResult::Success) co_return;
    const std::shared_ptr<RobotContainer> boss = co_await LoadBossAsync(eventId);
    const BossFightEventController* const event = FindBoss(eventId);
    if (!event) co_return;
    Services().analytics.HandleScreenShow("boss_fight_start_popup", "workshop");
    const auto& schedule = event->Model().schedule;
    const auto welcome = Services().popups.EnqueueLast<WelcomePopup>(
        {.title = Translate(event->Content().eventNameLocalized),
         .sign = Translate("event_welcome_sign"),
         .buttonText = Translate("boss_fight_welcome_button"),
         .landmark = boss ? "" : event->Bundle().landmark.String(),
         .host = boss,
         .endingSoonStart = schedule ? schedule->StartOf(LiveOpsEventPhase::EndingSoon) : std::nullopt,
         .end = schedule ? std::optional(schedule->EnabledEndTime()) : std::nullopt});
    const PopupCloseResult<bool> answer = co_await welcome.About(SubjectOfEvent(eventId)).AwaitClosed();
    if (answer.output) GoToBossFight(eventId, "boss_fight_start_popup");
}

// The server has already granted the rewards at the event's end. This only shows them.
std::optional<Task<>> TryEndBossFight(ModelGuid eventId) {
    const BossFightEventController* const event = FindBoss(eventId);
    if (!event) return {};
    EventEndPayload payload{.title = Translate(event->Content().eventNameLocalized),
                            .landmark = event->Bundle().landmark.String(),
                            .rewards = event->Model().GetClaimedMilestoneRewards(Services().backend.Player()),
                            .isReview = true};
    const std::string damage = FormatBossDamage(event->Model().totalDealtDamage);
    const std::int64_t chests = event->Model().CountEndlessChests(Services().backend.Player());
    if (!payload.rewards.IsEmpty())
        payload.text = chests > 0 ? Translate("boss_fight_end_chests", damage, chests)
                                  : Translate("boss_fight_end_rewards", damage);
    const ActionOutcome ended = Services().backend.ExecuteAction(BossFightSetEndPopupShownAction(eventId));
    if (ended != ActionResult::Success) return {}; // refused: the event is gone
    Services().analytics.HandleScreenShow("boss_fight_end_popup", "workshop");
    return ShowEventEndAsync(std::move(payload));
}

void ShowBossFightInfo(bool isFirst) {
    const BossFightEventController* const event = BossFights().GetCurrentEvent();
    if (!event) return;
    Services().analytics.HandleScreenShow("boss_fight_info", "boss_fight");
    const std::string name = Translate(event->Content().eventNameLocalized);
    const EventInfoPayload payload{
        name, event->GetRewardStaticData().sprite.String(),
        Translate("txt_htp_boss_fight_step_0", Translate("feature_boss_fight_name_ticket_brackets", name))};
    if (isFirst)
        Services().popups.EnqueueFirst<EventInfoPopup>(payload);
    else
        Services().popups.EnqueueLast<EventInfoPopup>(payload);
}

bool CanBuyBossFightPremium() {
    const BossFightEventController* const event = BossFights().GetCurrentEvent();
    return event && event->Model().IsInActivePhase() && !event->Model().isPremiumUnlocked && GetPremiumPrice(*event);
}

List<Poly<PlayerReward>> GetWaitingPremiumRewards() {
    const BossFightEventController* const event = CanBuyBossFightPremium() ? BossFights().GetCurrentEvent() : nullptr;
    const bool hasEarned = event && event->Model().highestReachedMilestoneIndex >= 0;
    return hasEarned ? DescribePremium(*event).now : List<Poly<PlayerReward>>(Empty);
}

Task<> OfferBossFightPremiumAsync(std::string previousScreen) {
    const BossFightEventController* const event = BossFights().GetCurrentEvent();
    if (!event || !CanBuyBossFightPremium() || !Services().input.GetInputState()) co_return;
    const ModelGuid id = event->id;
    Services().analytics.HandleScreenShow("boss_fight_premium_pass_popup", previousScreen);
    const auto pressed = std::make_shared<Completion<>>();
    const auto read = []() -> std::optional<PremiumContent> {
        if (!CanBuyBossFightPremium()) return {};
        return DescribePremium(*BossFights().GetCurrentEvent());
    };
    const auto isOwned = [id] {
        const BossFightEventController* const now = FindBoss(id);
        return now && now->Model().isPremiumUnlocked;
    };
    const auto offer = Services().popups.EnqueueLast<PremiumPopup>(
        {.isOwned = isOwned, .read = read, .buy = [pressed] { pressed->Complete(); }});
    offer.About(SubjectOfEvent(id));
    PremiumPurchase purchase;
    while (!purchase.claimed && !purchase.hasLeftScreen) {
        co_await Until([pressed, offer] { return offer.IsAnswered() || !pressed->IsOpen(); });
        if (offer.IsAnswered()) co_return;
        purchase = co_await BuyPremiumAsync(id);
        *pressed = Completion<>();
    }
    offer.Close();
    if (!purchase.claimed) co_return;
    co_await ShowNewsAsync(Services().news.Add(
        {.content = BossFightPremiumPurchaseContent(id), .granted = {*std::move(purchase.claimed)}}));
}

} // namespace vettle
