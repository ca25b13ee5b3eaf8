#include "UI/Offers/ShopOfferView.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "Services/Assets/AssetLoaderService.h"
#include "Services/Offers/OfferLook.h"
#include "Services/Offers/OfferService.h"
#include "Services/Player/MetaRewardService.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Session/ILiveEventsService.h"
#include "Services/Sound/AudioService.h"
#include "Services/StaticData/LookData.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Offers/ModulesSetWidgetData.h"
#include "SharedCode/Offers/ShopOfferGroupsModel.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/LiveEventRewards.h"
#include "SharedCode/Rewards/RewardAggregator.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "UI/Controls/Translate.h"
#include "UI/Rewards/ItemInfo.h"
#include "UI/Rewards/ModuleSets.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/RewardLists.h"
#include "UI/Robots/RobotModuleSetBuilder.h"

namespace vettle {

constexpr int kBundleSetRewards = 6;

// --- labels

static void ShowSticker(Part<OfferSticker>& sticker, const std::string& text) {
    if (!sticker) return;
    sticker->SetActive(!text.empty());
    sticker->Show(text);
}

// Such as "×1.25"; empty if the offer has no such label.
static std::string GetXValueText(const OfferLabels& labels) {
    if (labels.xValue.IsEmpty()) return "";
    return Translate("common_discount_label_value", FormattedDecimal(labels.xValue.String()));
}

void ShopOfferLabelsView::Show(const ShopOfferInfo& offer) {
    std::string bonus;
    for (const Poly<PlayerReward>& reward : offer.rewards) {
        const auto* const once = reward.As<OneTimeReward>();
        if (!once) continue;
        if (!once->IsConsumed(Services().backend.Player()))
            bonus = Translate("shop_bonus_once", JoinNames({*once->reward})); // "+40 Vuvo once"
        break;
    }
    ShowSticker(_bonus, bonus);
    const OfferLabels labels = offer.offerLabels ? *offer.offerLabels : OfferLabels();
    ShowSticker(_xValue, GetXValueText(labels));
    ShowSticker(_discount, labels.discountValue.IsEmpty()
                               ? ""
                               : Translate("common_discount_label_value_percent_off", labels.discountValue));
    ShowSticker(_mostPopular, labels.mostPopularEnabled ? Translate("shop_most_popular") : "");
}

// --- time limit

// The time from which the timer shows that the group ends soon. Null if the configuration sets none.
static std::optional<EpochTime> EndingSoonOf(const ShopOfferGroupInfo& group, const OfferGroupVisibility& visibility,
                                             const PlayerModel& player) {
    if (visibility.endingSoonStartedAt) return visibility.endingSoonStartedAt;
    const BackendOfferGroupModel* const state = player.offerGroups->TryGetState(group.groupId);
    if (!state || !state->latestActivation) return std::nullopt;
    if (group.activableParams && group.activableParams->schedule) return state->latestActivation->endingSoonAt;
    if (group.lifetimeEndingSoon <= 0) return std::nullopt;
    const ModelDuration whole = *visibility.visibleUntil - state->latestActivation->startedAt;
    const double last = static_cast<double>(group.lifetimeEndingSoon) / 100 * static_cast<double>(whole.milliseconds);
    return *visibility.visibleUntil - ModelDuration(static_cast<std::int64_t>(last));
}

void OfferViewDurationComponent::Initialize(const ShopOfferGroupInfo& group) {
    const PlayerModel& player = Services().backend.Player();
    const auto visibility = player.offerGroups->VisibilityOf(group, player);
    SetActive(visibility && visibility->visibleUntil);
    if (IsActiveSelf()) SetEndTime(EndingSoonOf(group, *visibility, player), *visibility->visibleUntil);
}

// --- card

static OfferStatus StatusOf(const OfferInGroup& offer) {
    const PlayerModel& player = Services().backend.Player();
    return player.offerGroups->StatusOf(*offer.group, *offer.offer, player);
}

bool ShopOfferView::IsSoldOut() const { return !StatusOf(_offer).isPurchasable; }

void ShopOfferView::Show(OfferInGroup offer, const OfferLook& look) {
    _offer = offer;
    const ShopOfferInfo& info = *offer.offer;
    if (_titleText) _titleText->text = Translate(LocalizationKey(info.displayName.String()));
    const SpriteId& background = look.BackgroundFor(info.rewards.Size());
    if (_background) {
        _background->SetActive(!background.IsNull());
        if (!background.IsNull()) _background->sprite = background.String();
    }
    if (_timer) _timer->Initialize(*offer.group);
    _buyButton->Show(info);
    _buyButton->OnClick([this] {
        if (!_offer.offer->metaResourcePrice) Services().audio.PlaySound(GameSound::ClickTab);
        purchaseClicked.Raise();
    });
    if (_infoButton)
        _infoButton->OnClick([this] {
            const auto item = std::make_shared<ItemViewModel>(ItemViewModel{.item = ShownRewards().First()});
            ShowItemInfo(std::make_shared<ItemInfoGroup>(ItemInfoGroup{item}), 0);
        });
    const auto isUpToEvents = [](const auto& reward) { return reward.template As<EventRewardContainer>(); };
    if (std::ranges::any_of(info.rewards, isUpToEvents))
        Listen(Services().liveEvents.onEventsChanged, [this] { RefreshRewards(); });
    Refresh();
}

void ShopOfferView::RefreshRewards() {
    if (const OfferLook* const look = Services().offers.FindLook(*_offer.offer)) ShowRewards(*look);
}

// Leaves out one-time rewards if the card has a label for them.
List<Poly<PlayerReward>> ShopOfferView::ShownRewards() const {
    List<Poly<PlayerReward>> rewards = _offer.offer->rewards;
    if (_labels && _labels->HasBonusLabel())
        rewards.RemoveIf([](const Poly<PlayerReward>& reward) { return reward.As<OneTimeReward>() != nullptr; });
    return AggregateAll(GetResolvedRewardsToView(rewards, Services().backend.Player()));
}

void ShopOfferView::Refresh() {
    RefreshRewards();
    if (_labels) _labels->Show(*_offer.offer);
    const bool isSoldOut = IsSoldOut();
    _buyButton->SetSoldOut(isSoldOut);
    if (_soldOut) _soldOut->SetActive(isSoldOut);
    for (Node* object : _purchaseObjects) object->SetActive(!isSoldOut);
    ShowItemsLeft();
}

void ShopOfferView::ShowItemsLeft() {
    if (!_itemsLeftText) return;
    const ShopOfferInfo& info = *_offer.offer;
    const int left = StatusOf(_offer).purchasesRemaining.value_or(0);
    const int limit = info.maxPurchasesPerActivation
                          ? *info.maxPurchasesPerActivation
                          : info.maxPurchasesPerPlayer.value_or(info.maxPurchasesPerOfferGroup.value_or(0));
    _itemsLeftText->SetActive(left > 0);
    _itemsLeftText->text = Translate("common_available_value_text", left, limit);
}

void ShopOfferView::ShowRewards(const OfferLook& look) {
    const List<Poly<PlayerReward>> rewards = ShownRewards();
    const auto* const currency = rewards.IsEmpty() ? nullptr : rewards[0].As<ICurrencyStaticDataLinkedReward>();
    if (!currency) return LogError(Format("Offer rewards is empty or it has a wrong type {0}", _offer.offer->offerId));
    const CurrencyStaticData* const data = Services().metaRewards.GetStaticDataByMetaReward(*currency);
    if (_pile) {
        _pile->sprite = !look.currencyIcon.IsNull() ? look.currencyIcon.String() : data ? data->sprite.String() : "";
        const OfferLabels labels = _offer.offer->offerLabels ? *_offer.offer->offerLabels : OfferLabels();
        _pile->mark = GetXValueText(labels);
    }
    if (_amountText) _amountText->text = FormattedAmount(currency->amount);
}

void ShopOfferView::SetRank(int rank) {
    if (_pile) _pile->rank = std::max(rank, _pile->mark->empty() ? 0 : 1); // the mark is on a crate
}

// Removes the card when the offer is no longer available: its group has ended, or the last one was bought.
void ShopOfferView::OnUpdate() {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    if (!_offer || !player || IsOfferAvailable(_offer, *player)) return;
    LogInfo(Format("Offer {0} is no longer purchasable", _offer.offer->offerId));
    Destroy();
}

void ShopOfferDynamicRewardView::ShowRewards(const OfferLook&) {
    const RewardCellOptions options{.tooltipAnchorPosition = TooltipAnchorPosition::MiddleBottom};
    const List<Poly<PlayerReward>> rewards = ShownRewards();
    if (_rewardsLine) return ShowSmallRewards(rewards, *_rewardsLine, *_rewards, options);
    ReplaceRewardCells(rewards, *_rewards, options);
}

void ShopOfferBundleSet::ShowRewards(const OfferLook& look) {
    ShopOfferDynamicRewardView::ShowRewards(look);
    ModulesSetWidgetData set;
    for (const Poly<PlayerReward>& reward : Offer().offer->rewards)
        set.modules.Add(reward.As<BlueprintReward>()->templateId);
    Rarity rarity{};
    for (const ModuleTemplateId& module : set.modules)
        rarity = std::max(rarity, Services().backend.Player().Config().modulesConfig[module].rarity);
    if (const auto robot = RobotModuleSetBuilder(Services().modules).BuildFromWidget(set)) _robot->UpdateSkins(*robot);
    const auto newParts = std::ranges::count_if(set.modules, &IsNewModule);
    const auto count = [](const char* key, std::ptrdiff_t parts) { return parts > 0 ? Translate(key, parts) : ""; };
    _newPartsText->text = count("shop_set_new_parts", newParts);
    _rankPartsText->text = count("shop_set_for_ranks", set.modules.Size() - newParts);
    const bool isRefresh = _set != nullptr;
    _set = std::make_shared<ItemViewModel>(ItemViewModel{.item = MakeModuleSet(set.modules.Items(), rarity)});
    if (isRefresh) return; // the button already has its listener
    _setInfoButton->OnClick([this] {
        Services().audio.PlaySound(GameSound::ClickInfoButton);
        ShowItemInfo(std::make_shared<ItemInfoGroup>(ItemInfoGroup{_set}), 0);
    });
}

// --- choice of the card

static std::string FindProblem(const ShopOfferView& card, const ShopOfferInfo& offer, const OfferLook& look) {
    const int count = offer.rewards.Size();
    if (typeid(card) == typeid(ShopOfferDynamicRewardView))
        return count > look.maxRewardsCount
                   ? Format("Config has wrong rewards count, max rewards is: {0}", look.maxRewardsCount)
                   : "";
    if (typeid(card) == typeid(ShopOfferBundleSet)) {
        if (count != kBundleSetRewards)
            return Format("Set bundle must contain exactly {0} items, but has {1}", kBundleSetRewards, count);
        std::set<ModuleType> types;
        for (const Poly<PlayerReward>& reward : offer.rewards) {
            const auto* const blueprint = reward.As<BlueprintReward>();
            const ModuleSharedData* const module =
                blueprint ? Services().backend.Player().Config().modulesConfig.Find(blueprint->templateId) : nullptr;
            if (!module) return "Config has wrong reward type. Should be only ModuleReward";
            if (!types.insert(module->type).second)
                return "Config has modules with the same type. Can only contains modules with different types";
        }
        return "";
    }
    const auto bonuses =
        std::ranges::count_if(offer.rewards, [](const auto& reward) { return reward.template As<OneTimeReward>(); });
    return count == 0 || count > bonuses + 1
               ? Format(
                     "Rewards count is greater than MaxRewardsCount or 0 for the offer {0}. Max available rewards: 1",
                     offer.offerId)
               : "";
}

static std::string GetCardKey(const ShopOfferInfo& offer, const OfferLook& look) {
    return look.CardFor(offer.rewards.Size()).String();
}

std::string FindHiddenCardReason(const ShopOfferInfo& offer, const OfferLook& look) {
    const std::string key = GetCardKey(offer, look);
    const AssetReference<ShopOfferView> card = Services().assetLoader.LoadNow<ShopOfferView>(key);
    return card ? FindProblem(card.Asset(), offer, look) : Format("there is no card {0}", key);
}

ShopOfferView* CreateOfferCard(const OfferInGroup& offer, Node& parent) {
    const ShopOfferInfo& info = *offer.offer;
    const OfferLook* const look = Services().offers.FindLook(info);
    if (!look) return nullptr; // `FindLook` has logged the reason
    if (const std::string problem = FindHiddenCardReason(info, *look); !problem.empty()) {
        LogError(Format("Error in offer {0} validation: {1}", info.offerId, problem));
        return nullptr;
    }
    ShopOfferView& card = Instantiate(Services().assetLoader.LoadNow<ShopOfferView>(GetCardKey(info, *look)), parent);
    card.name = "Offer_" + info.offerId.String();
    card.Show(offer, *look);
    return &card;
}

} // namespace vettle
