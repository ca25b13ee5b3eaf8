#include "UI/Offers/OfferPurchase.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Records/Bytes.h"
#include "Platform/Values/PcgRandom.h"
#include "Services/Player/MetaRewardService.h"
#include "Services/Shop/IAPService.h"
#include "Services/Sound/AudioService.h"
#include "Services/StaticData/LookData.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Offers/ShopOfferGroupsModel.h"
#include "SharedCode/Player/PersistentRandom.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/LiveEventRewards.h"
#include "SharedCode/Rewards/RewardChecks.h"
#include "SharedCode/Shop/ShopActions.h"
#include "UI/Controls/Translate.h"
#include "UI/PopUps/ErrorPopUp.h"
#include "UI/PopUps/ModalChoicePopup.h"
#include "UI/Rewards/Claim.h"
#include "UI/Rewards/RewardLists.h"
#include "UI/Shortage/Shortage.h"
#include "UI/Windows/UIService.h"

namespace vettle {

Subject SubjectOfOffer(OfferInGroup offer) {
    const auto isForSale = [offer] {
        const PlayerModel& player = Services().backend.Player();
        return player.OfferGroups().StatusOf(*offer.group, *offer.offer, player).isPurchasable &&
               CanBeGranted(offer.offer->rewards, player);
    };
    return {isForSale, "shop_not_for_sale"};
}

namespace {

struct PaymentMessage {
    PaymentEnd end;
    const char* title;
    const char* text;
};
constexpr std::array kPaymentMessages{
    PaymentMessage{PaymentEnd::Declined, "feature_error_popup_title", "store_declined"},
    PaymentMessage{PaymentEnd::NoStore, "feature_error_popup_title", "store_not_there"},
    PaymentMessage{PaymentEnd::UnknownProduct, "feature_error_popup_title", "store_unknown_product"},
    PaymentMessage{PaymentEnd::NotForSale, "feature_error_popup_title", "shop_not_for_sale"},
    PaymentMessage{PaymentEnd::WaitsForApproval, "store_on_its_way_title", "store_waits_for_approval"},
    PaymentMessage{PaymentEnd::Late, "store_on_its_way_title", "store_late"},
    PaymentMessage{PaymentEnd::Kept, "store_on_its_way_title", "store_kept"},
};

PurchaseEnd ToPurchaseEnd(PaymentEnd end) {
    if (end == PaymentEnd::Delivered) return PurchaseEnd::Bought;
    if (end == PaymentEnd::Cancelled) return PurchaseEnd::Cancelled;
    const bool isPending = end == PaymentEnd::WaitsForApproval || end == PaymentEnd::Late || end == PaymentEnd::Kept;
    return isPending ? PurchaseEnd::Pending : PurchaseEnd::Refused;
}

// Draws random rewards before the player pays, so that a late delivery brings the same rewards. Rewards that depend on
// an event are chosen at delivery. The function works on a copy of the player, because the model's random generators
// must stay equal to the server's.
List<Poly<PlayerRewardRoot>> DrawRewards(const ShopOfferInfo& offer, const PlayerModel& player) {
    PlayerModel copy = player;
    copy.Random().Initialize(player.Now());
    copy.Artifacts().random = PcgRandom(player.Now());
    List<Poly<PlayerRewardRoot>> drawn = Empty;
    for (const Poly<PlayerReward>& reward : offer.rewards) {
        const auto* const chance = reward.As<EventRewardContainer>() ? nullptr : reward.As<IResolvableMetaReward>();
        if (!chance) {
            if (reward) drawn.Add(Poly<PlayerRewardRoot>(reward));
            continue;
        }
        for (const Poly<PlayerReward>& one : chance->ResolveRewardsForPurchase(copy)) {
            const auto* const key = one.As<TLEChestKeyReward>(); // the chest may be gone at delivery
            drawn.Add(key ? Poly<PlayerRewardRoot>(TLEChestKeyRewardContainer(*key)) : Poly<PlayerRewardRoot>(one));
        }
    }
    return drawn;
}

OfferPurchaseContent ContentOf(const OfferInGroup& offer) {
    OfferPurchaseContent content;
    content.groupId = offer.group->groupId;
    content.offerId = offer.offer->offerId;
    content.placementId = offer.group->placement;
    content.rewards = Empty;
    return content;
}

// A card from an earlier session may show another price or other rewards.
bool IsSoldAsShown(const ShopOfferInfo& shown) {
    const ShopOfferInfo* const now = Services().backend.Player().Config().offers.Find(shown.offerId);
    return now && ToBytes(now->metaResourcePrice) == ToBytes(shown.metaResourcePrice) &&
           ToBytes(now->rewards) == ToBytes(shown.rewards);
}

Task<Purchase> BuyForResourceAsync(OfferInGroup offer, PurchaseSettings settings) {
    const MetaResourcePrice price = *offer.offer->metaResourcePrice;
    const bool isFree = price.IsFree();
    const Subject subject = SubjectOfOffer(offer);
    if (!price.IsEnough(Services().backend.Player())) {
        Services().audio.PlaySound(GameSound::ClickTab);
        const auto answer = co_await AskForMissingAsync(price, settings.missingSource, {.subject = subject});
        const bool hasLeft = answer == NotEnoughCurrencyFeedbackType::Redirect;
        co_return Purchase{hasLeft ? PurchaseEnd::Left : PurchaseEnd::NotEnough};
    }
    const std::string name = Translate(LocalizationKey(offer.offer->displayName.String()));
    if (!co_await ConfirmLargePurchaseAsync(price, name, subject)) co_return Purchase{PurchaseEnd::Cancelled};
    std::optional<SoftOfferPurchasedMessage> bought;
    if (IsSoldAsShown(*offer.offer)) {
        const InputBlock block = Services().ui.BlockInputWhileProcessing();
        bought = ExecuteAndCatch<SoftOfferPurchasedMessage>(
            PurchaseSoftOfferAction(offer.group->groupId, offer.offer->offerId, settings.source));
    }
    if (!bought) {
        LogError(Format("Offer {0} could not be bought", offer.offer->offerId));
        ShowAnswerPopup({}, Translate("shop_not_for_sale"));
        co_return Purchase{PurchaseEnd::Refused};
    }
    Services().audio.PlaySound(isFree ? GameSound::FreeOfferClaim : GameSound::CurrencyPurchaseSuccessful);
    if (!bought->grantedRewards.IsEmpty()) {
        OfferPurchaseContent content = ContentOf(offer);
        for (const Poly<PlayerReward>& reward : offer.offer->rewards)
            content.rewards.Add(Poly<PlayerRewardRoot>(reward));
        ShowNewsAsync(Services().news.Add(
            {.content = Poly<BackendPurchaseContent>(std::move(content)), .granted = {bought->grantedRewards}}));
    }
    co_return Purchase{PurchaseEnd::Bought, bought->grantedRewards};
}

} // namespace

Task<bool> ConfirmLargePurchaseAsync(MetaResourcePrice price, std::string name, Subject subject) {
    const int owned = price.resource->GetOwned(Services().backend.Player());
    if (price.IsFree() || price.amount * 2 <= owned || !price.resource.As<CurrencyMetaResource>()) co_return true;
    const CurrencyStaticData* const look = Services().metaRewards.GetStaticDataByResource(*price.resource);
    const auto amount = [&](int number) {
        return Format("<sprite name={0}>\u00a0{1}", look ? look->sprite.AsText() : Text(), FormattedAmount(number));
    };
    const ModalChoicePayload question{.header = Translate("shop_question_title", amount(price.amount)),
                                      .description =
                                          Translate("shop_question_text", amount(owned - price.amount), name),
                                      .confirmText = Translate("shop_btn_buy"),
                                      .rejectText = Translate("store_btn_cancel")};
    Services().audio.PlaySound(GameSound::ClickTab);
    const auto asked = Services().popups.EnqueueFirst<ModalChoicePopup>(question).About(std::move(subject));
    // A new session may bring another price.
    const auto hasSameTables = [tables = &Services().backend.Player().Config()] {
        return &Services().backend.Player().Config() == tables;
    };
    co_return (co_await asked.About({hasSameTables}).AwaitClosed()).output;
}

Task<Purchase> BuyOfferAsync(OfferInGroup offer, PurchaseSettings settings) {
    const ShopOfferInfo& info = *offer.offer;
    if (info.metaResourcePrice) co_return co_await BuyForResourceAsync(offer, std::move(settings));
    if (!info.storeProduct) {
        LogError(Format("Price is null for offer {0}", info.offerId));
        co_return Purchase{PurchaseEnd::Refused};
    }
    if (!SubjectOfOffer(offer).isThere()) {
        ShowAnswerPopup({}, Translate("shop_not_for_sale"));
        co_return Purchase{PurchaseEnd::Refused};
    }
    OfferPurchaseContent content = ContentOf(offer);
    content.rewards = DrawRewards(info, Services().backend.Player());
    co_return co_await BuyForMoneyAsync(info.storeProduct->productId, Poly<BackendPurchaseContent>(std::move(content)));
}

static Task<> ShowGrantedNewsAsync(News news) {
    if (const NewsService::ShowAsync showAsync = Services().news.FindPresenter(news))
        co_await showAsync(std::move(news));
    else if (HasRewardScreen(news.granted.rewards))
        co_await ShowRewardScreensAsync(std::move(news.granted), {.isPurchase = true, .keepsBlueprints = true});
    else
        co_await ShowErrorPopup(Translate("store_arrived_title"), Translate("store_arrived")).AwaitClosed();
}

static Task<> ShowPaymentProblemAsync(Text newsId, PaymentEnd end) {
    const PaymentMessage& word = *std::ranges::find(kPaymentMessages, end, &PaymentMessage::end);
    const Subject untilItArrives{[newsId, end] { return !Services().news.HasChanged(newsId, end); }};
    co_await Services()
        .popups.EnqueueFirst<ErrorPopUp>({Translate(word.title), Translate(word.text)})
        .About(untilItArrives)
        .AwaitClosed();
}

Task<> ShowNewsAsync(News news) {
    if (news.end == PaymentEnd::Delivered)
        co_await ShowGrantedNewsAsync(news);
    else
        co_await ShowPaymentProblemAsync(news.id, news.end);
    Services().news.MarkSeen(news);
}

static Task<> ShowWaitingNewsAsync() {
    while (true) {
        co_await Services().ui.rewardScreens.WaitForAll(); // the last pop-up may have opened reward screens
        if (!Services().news.HasNews()) co_return;
        co_await ShowNewsAsync(Services().news.TakeNews());
    }
}

std::optional<Task<>> ShowWaitingNews() {
    NewsService& news = Services().news;
    if (news.presentation.IsRunning() || !news.HasNews()) return {};
    Task<> telling = ShowWaitingNewsAsync();
    news.presentation = Running(telling);
    return telling;
}

Task<Purchase> BuyForMoneyAsync(StoreProductId product, Poly<BackendPurchaseContent> content) {
    const Payment payment = co_await Services().iap.PayAsync(std::move(product), std::move(content));
    if (payment.end == PaymentEnd::Delivered) Services().audio.PlaySound(GameSound::PurchaseSuccessful);
    if (payment.end != PaymentEnd::Cancelled) ShowNewsAsync(payment);
    co_return Purchase{ToPurchaseEnd(payment.end), payment.granted.rewards};
}

static Task<bool> AskToPayAsync(ByWaiter, StoreProduct product) {
    const ModalChoicePayload question{.header = Translate("store_question_title", FormattedMoney(product)),
                                      .description = Translate("store_question_text"),
                                      .confirmText = Translate("shop_btn_buy"),
                                      .rejectText = Translate("store_btn_cancel")};
    co_return (co_await Services().popups.EnqueueFirst<ModalChoicePopup>(question).AwaitClosed()).output;
}

void InstallStoreDialog(Store& store) { store.confirmPurchase = std::bind_front(AskToPayAsync, ByWaiter{}); }

} // namespace vettle
