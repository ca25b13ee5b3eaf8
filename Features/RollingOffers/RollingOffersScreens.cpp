#include "Features/RollingOffers/RollingOffersScreens.h"

#include "Features/LiveEvents/RollingOffersEvent.h"
#include "Features/Promotions/PromoPopupController.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/UI/EventSystem.h"
#include "Platform/Engine/UI/Screen.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Player/NotificationsData.h"
#include "SharedCode/RollingOffers/RollingOffersActions.h"
#include "UI/Controls/Translate.h"
#include "UI/Rewards/RewardScreens.h"
#include "UI/Windows/Foreground.h"
#include "UI/Windows/UIService.h"

namespace vettle {
namespace {

using Chain = RollingOffersEventController; // a conveyor

RollingOffersEventHandler& Chains() { return Services().liveEvents.GetEventHandler<RollingOffersEventHandler>(); }

std::vector<const Chain*> RunningChains() {
    std::vector<const Chain*> chains;
    for (const Chain* chain : Chains().GetActiveEvents())
        if (chain->IsPromoAvailable()) chains.push_back(chain);
    return chains;
}

// The chains in the order of their tabs: those that run, and the selected one even if it has ended.
std::vector<const RollingOffersEventModel*> ChainsWithTabs(ModelGuid selected) {
    std::vector<const RollingOffersEventModel*> chains;
    for (const Chain* chain : RunningChains()) chains.push_back(&chain->Model());
    const auto* const selectedChain = Services().backend.Player().FindEvent<RollingOffersEventModel>(selected);
    const bool isListed = HasItem(chains, selectedChain);
    if (selectedChain && selectedChain->EventContent() && !isListed) chains.push_back(selectedChain);
    std::ranges::stable_sort(chains, {}, [](const RollingOffersEventModel* chain) {
        return std::pair(chain->EventContent()->tabPriority, chain->GetEventStartTime().value_or(EpochTime()));
    });
    return chains;
}

ShopSectionNotificationType BadgeOfChain(const Chain& chain) {
    if (chain.Model().IsCurrentOfferFree()) return ShopSectionNotificationType::GiftBox;
    return chain.Model().isTabVisited ? ShopSectionNotificationType::None : ShopSectionNotificationType::Attention;
}

ShopSectionNotificationType BadgeOfChains(const ShopSection&, const PlayerModel&) {
    ShopSectionNotificationType badge{};
    for (const Chain* chain : RunningChains()) badge = GetHigherPrioNotification(badge, BadgeOfChain(*chain));
    return badge;
}

void ListenToChains(Scope& scope, std::function<void()> again) {
    scope.Add(Chains().onEventsChanged.Listen(std::move(again)));
}

std::string JoinTexts(const std::vector<std::string>& texts) {
    std::string joined;
    for (const std::string& text : texts) joined += (joined.empty() ? "" : ", ") + text;
    return joined;
}

std::vector<PromoPopupCandidate> FindPromotedChains(const PlayerModel& player) {
    std::vector<PromoPopupCandidate> candidates;
    for (const Chain* chain : Chains().GetActiveEvents()) {
        const Owned<TLEPromoAutoShowSettings>& settings = chain->Content().promoAutoShow;
        if (!chain->IsPromoAvailable() || !settings || !settings->enabled) continue;
        if (const auto unknown = GetUnknownFatigueGroups(*settings, player.Config()); !unknown.empty())
            LogError(Format("[RollingOffers] Promo auto show of event {0} references unknown fatigue groups: {1}",
                            ToText(chain->id), JoinTexts(unknown)));
        else
            candidates.push_back({ToText(chain->id), &*settings});
    }
    return candidates;
}

Task<> ShowByIdAsync(std::string id, PromoPopupAnalyticsContext context) {
    if (const std::optional<ModelGuid> event = ParseModelGuid(id))
        co_await Services().popups.EnqueueLast<RollingOffersPromoPopup>({*event, context}).AwaitClosed();
}

std::vector<PromoCornerItem> GetChainCornerItems(LocationId location) {
    std::vector<PromoCornerItem> items;
    for (const Chain* chain : Chains().GetActiveEvents()) {
        const Owned<PromoEntrySettings>& entry = chain->Content().promoEntry;
        if (!chain->IsPromoAvailable() || !entry || !entry->locations.Contains(location)) continue;
        if (!entry->HasEntryIcon()) {
            LogError(Format("Rolling Offers promo entry of event {0} is not shown: PromoEntry.EntryIcon is not set",
                            ToText(chain->id)));
            continue;
        }
        items.push_back({entry->sortingPriority, [id = chain->id](Node& parent) -> PromoCornerEntryViewBase* {
                             const Chain* const event = FindRollingOffers(id);
                             if (!event) return nullptr;
                             auto& view = Build<RollingOffersPromoEntryView>(parent, "RollingOffers");
                             view.Initialize(*event);
                             return &view;
                         }});
    }
    return items;
}

// A free function, because the pop-up is closed while the rewards are shown.
Task<> ShowRewardsAndReopenAsync(RollingOffersPromoPopupPayload payload, List<Poly<PlayerReward>> rewards) {
    CancelSource eventEnded;
    const Subscription end = Chains().onEventDeactivated.Listen([&](ModelGuid id) {
        if (id == payload.event) eventEnded.Cancel();
    });
    try {
        co_await ShowRewardScreensAsync(std::move(rewards), {.isPurchase = true, .token = eventEnded.Token()});
        constexpr Duration kCoinsLand = Seconds(1); // on a counter that the pop-up covers
        const Foreground before = Foreground::Now();
        const Duration lastPress = Screen::Current().events->LastPress().time;
        co_await Delay(kCoinsLand).With(Services().ui.WindowsLifetimeToken());
        const Foreground now = Foreground::Now();
        const bool isElsewhere = now.window != before.window || (now.isPopupOpen && !before.isPopupOpen);
        // The player has gone on. If something has opened by itself, it comes back after this pop-up.
        if (isElsewhere && Screen::Current().events->LastPress().time != lastPress) co_return;
    } catch (const Cancelled&) { // the event has ended, or all windows were closed, for example by a reload
        co_return;
    }
    const Chain* const event = FindRollingOffers(payload.event);
    if (!eventEnded.IsCancelled() && event && event->Model().IsInActivePhase())
        Services().popups.EnqueueFirst<RollingOffersPromoPopup>(std::move(payload));
}

} // namespace

void RegisterRollingOffers(ShopService& shop, PromoPopupController& promotions) {
    shop.Register({.kind = ShopSectionKind::RollingOffers,
                   .isAvailable = [](const ShopSection&, const PlayerModel&) { return !RunningChains().empty(); },
                   .badge = BadgeOfChains,
                   .listen = ListenToChains});
    promotions.corner[PromoCornerSource::RollingOffers] = {.items = GetChainCornerItems, .listen = ListenToChains};
    promotions.popups[PromoPopupType::RollingOffers] = {.candidates = FindPromotedChains, .showAsync = ShowByIdAsync};
}

void RollingOffersGroupContent::Initialize(const ShopSection& section, UICurrencyComponent& currencyBar) {
    _section = section;
    _currencyBar = Handle(currencyBar);
    Listen(Chains().onEventsChanged, [this] { RefreshTabs(); });
    Listen<NotificationsUpdatedMessage, &RollingOffersGroupContent::RefreshBadges>(Services().hub);
    _content->ended.Add([this] { RefreshTopBar(); });
    RefreshTabs();
}

void RollingOffersGroupContent::RefreshTabs() {
    const std::vector<const RollingOffersEventModel*> chains = ChainsWithTabs(_selected);
    const auto isGone = [&](const Tab& tab) { return !HasItem(chains, tab.event, &RollingOffersEventModel::id); };
    for (const Tab& tab : _tabs)
        if (isGone(tab)) tab.button->DestroyAtOnce();
    std::erase_if(_tabs, isGone);
    for (const RollingOffersEventModel* const chain : chains) {
        auto tab = std::ranges::find(_tabs, chain->id, &Tab::event);
        if (tab == _tabs.end()) {
            ShopOfferTab& button = _tab.Instantiate(_tabNavigation->Content());
            button.name = "Tab_" + ToText(chain->id);
            button.OnClick([this, id = chain->id] {
                if (id == _selected || _content->IsPurchaseSequenceActive()) return;
                Services().audio.PlaySound(GameSound::ClickShopNavigation);
                Select(id);
            });
            tab = _tabs.insert(_tabs.end(), {chain->id, &button});
        }
        tab->button->Show({}, Services().localization.GetText(chain->EventContent()->eventName));
        tab->button->SetSiblingIndex(std::numeric_limits<int>::max());
    }
    for (std::size_t i = 0; i < _tabs.size(); ++i) _tabs[i].button->SetDelimiterEnabled(i + 1 < _tabs.size());
    _tabNavigation->SetActive(HasTabRow(_section, _tabs.size()));
    RefreshBadges();
    if (!HasItem(_tabs, _selected, &Tab::event)) {
        if (!chains.empty()) Select(chains.front()->id);
    } else {
        _content->Refresh();
    }
    contentUpdated.Raise();
}

void RollingOffersGroupContent::ActivateTab(const Text& id) {
    const std::optional<ModelGuid> event = ParseModelGuid(id);
    if (!event || event->IsNone()) return;
    const auto* const chain = Services().backend.Player().FindEvent<RollingOffersEventModel>(*event);
    // The chain is gone, and another tab is already selected.
    if (!chain || !chain->EventContent()) return ShowEndMessage(SubjectOfEvent(*event));
    _selected = *event;
    RefreshTabs();
    Select(*event);
}

void RollingOffersGroupContent::RefreshBadges() {
    for (const Tab& tab : _tabs)
        if (const Chain* chain = FindRollingOffers(tab.event)) tab.button->ShowBadge(BadgeOfChain(*chain));
}

void RollingOffersGroupContent::Select(ModelGuid event) {
    _selected = event;
    for (const Tab& tab : _tabs) tab.button->SetSelected(tab.event == event);
    if (const auto* const chain = Services().backend.Player().FindEvent<RollingOffersEventModel>(event))
        if (const auto look = Services().assetLoader.LoadNow<EventBundleStaticData>(
                chain->EventContent()->staticDataAssetKey.String()))
            _background->Show(look.Asset().scenery.String());
    _content->Show(event);
    RefreshTopBar();
    _visiting.Start([this] { return MarkVisitedAsync(); });
}

// Waits for the next frame, because a rebuilt shop selects two tabs in the same frame: the first one, and then the one
// that the player had selected. Only the second counts as visited.
Task<> RollingOffersGroupContent::MarkVisitedAsync() {
    co_await NextFrameStart();
    const Chain* const chain = FindRollingOffers(_selected);
    if (chain && !chain->Model().isTabVisited &&
        Services().backend.ExecuteAction(RollingOfferSetTabVisitedAction(_selected)) != ActionResult::Success)
        LogError(Format("[RollingOffers] Failed to mark the tab of event {0} visited", ToText(_selected)));
}

void RollingOffersGroupContent::RefreshTopBar() {
    if (!_currencyBar) return;
    const Chain* const chain = FindRollingOffers(_selected);
    _currencyBar->SetAllActive(false);
    _currencyBar->SetActive(CurrenciesType::Vuvo, chain && !_content->IsEmpty() && HasVuvoOffers(*chain));
}

void RollingOffersPromoPopup::DoInitialize() {
    CloseOn(*_closeButton);
    const Chain* const chain = FindRollingOffers(payload.event);
    if (!chain) {
        LogError(Format("[RollingOffers] Promo popup of event {0} opened, but the event is not active",
                        ToText(payload.event)));
        CloseAsync();
        return;
    }
    CloseWith(SubjectOfEvent(payload.event));
    Listen(Chains().onEventsChanged, [this] { _content->Refresh(); });
    _content->showRewards = [this](const List<Poly<PlayerReward>>& rewards) {
        ShowRewardsAndReopenAsync(payload, rewards);
        CloseAsync();
        return true; // the rewards are shown here
    };
    _background->Show(PopupSceneryOf(chain->Bundle()).String());
    _currencyComponent->SetAllActive(false);
    _currencyComponent->SetActive(CurrenciesType::Vuvo, HasVuvoOffers(*chain));
    _content->Show(payload.event);
    payload.context.Report("Rolling_offers", "rolling_offers_popup");
}

void RollingOffersPromoEntryView::Initialize(const Chain& event) {
    _event = event.id;
    _promoIcon->sprite = event.Content().promoEntry->entryIcon.String();
    _timer->ShowUntilEndOf(event.Model().schedule);
    OnUpdate();
}

void RollingOffersPromoEntryView::OnUpdate() {
    const Chain* const event = FindRollingOffers(_event);
    if (event && event->IsPromoAvailable())
        SetNotification(event->Model().IsCurrentOfferFree(), !event->Model().isPromoEntryVisited);
    else
        OnEntryExpired();
}

void RollingOffersPromoEntryView::OnEntryClicked() {
    const Chain* const event = FindRollingOffers(_event);
    if (event && !event->Model().isPromoEntryVisited &&
        Services().backend.ExecuteAction(RollingOfferSetPromoEntryVisitedAction(_event)) != ActionResult::Success)
        LogError(Format("[RollingOffers] Failed to mark event {0} visited from the promo entry point", ToText(_event)));
    Services().popups.EnqueueLast<RollingOffersPromoPopup>({_event, Opening()});
}

} // namespace vettle
