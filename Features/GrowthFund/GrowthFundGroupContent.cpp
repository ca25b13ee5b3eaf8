#include "Features/GrowthFund/GrowthFundGroupContent.h"

#include "Features/GrowthFund/GrowthFunds.h"
#include "Features/Shop/ShopWindow.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/Analytics/AnalyticsSenderService.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Player/NewsService.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/GrowthFunds/GrowthFundActions.h"
#include "SharedCode/GrowthFunds/GrowthFundExtensions.h"
#include "SharedCode/GrowthFunds/GrowthFundPurchase.h"
#include "SharedCode/GrowthFunds/GrowthFundsData.h"
#include "SharedCode/Player/NotificationsData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardAggregator.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/KeepUpToDate.h"
#include "UI/Offers/OfferPurchase.h"
#include "UI/Rewards/Claim.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/RewardLists.h"

namespace vettle {

using namespace GrowthFundExtensions;

namespace {

constexpr RewardCellOptions kFundCells{.tooltipAnchorPosition = TooltipAnchorPosition::MiddleBottom};

const PlayerModel& Player() { return Services().backend.Player(); }

// The rewards of the first milestones. Equal kinds are added up.
List<Poly<PlayerReward>> RewardsOf(const GrowthFundMilestonesConfig& fund, int milestones) {
    List<Poly<PlayerReward>> rewards = Empty;
    for (int i = 0; i < std::min(milestones, fund.milestones.Size()); ++i)
        for (const Poly<PlayerReward>& reward : GetResolvedRewardsToView(fund.milestones[i]->rewards, Player()))
            AddAggregated(rewards, reward);
    return rewards;
}

std::set<int> ClaimedMilestones(const GrowthFundConfig& fund, int count) {
    if (IsCompleted(fund, Player())) {
        const auto all = std::views::iota(0, count);
        return {all.begin(), all.end()};
    }
    const GrowthFundState* const state = Player().GrowthFunds().TryGetState(fund.growthFundId);
    return state ? std::set<int>(state->claimedMilestones.begin(), state->claimedMilestones.end()) : std::set<int>();
}

int FindMilestoneToShow(const GrowthFundConfig& fund) {
    const std::vector<GrowthFundMilestoneState> states = GetMilestoneStates(fund, Player());
    for (const auto state : {GrowthFundMilestoneState::ReadyToClaim, GrowthFundMilestoneState::InProgress})
        if (const auto found = std::ranges::find(states, state); found != states.end())
            return static_cast<int>(found - states.begin());
    return static_cast<int>(states.size()) - 1;
}

bool CanBuyFund(const GrowthFundConfig& fund) {
    const GrowthFundState* const state = Player().GrowthFunds().TryGetState(fund.growthFundId);
    return (!state || state->status == GrowthFundStatus::None) && IsAvailable(fund, Player());
}

bool HasClaimableReward(const GrowthFundConfig& fund, const PlayerModel& player) {
    return !GetClaimableIndexes(fund, player).IsEmpty(); // only if the fund is purchased
}

ShopSectionNotificationType BadgeOfFund(const GrowthFundConfig& fund, const PlayerModel& player) {
    return HasClaimableReward(fund, player)   ? ShopSectionNotificationType::GiftBox
           : IsRedLabelRequired(fund, player) ? ShopSectionNotificationType::Attention
                                              : ShopSectionNotificationType::None;
}

ShopSectionNotificationType BadgeOfFunds(const ShopSection&, const PlayerModel& player) {
    auto badge = ShopSectionNotificationType::None;
    for (const GrowthFundConfig* fund : GetVisibleFunds(player))
        badge = GetHigherPrioNotification(badge, BadgeOfFund(*fund, player));
    return badge;
}

void ShowMilestones(const GrowthFundMilestonesClaimedMessage& claimed) {
    const List<Poly<PlayerReward>> granted = GetResolvedRewardsToView(claimed.grantedRewards, Player());
    if (!granted.IsEmpty()) ShowRewardScreensAsync(granted, {.isSolidFullScreen = claimed.isPurchaseAutoClaim});
}

PopupHandle<GrowthFundPurchaseCompletedPopup> ShowFundOpened(const GrowthFundId& id) {
    return Services().popups.EnqueueNews<GrowthFundPurchaseCompletedPopup>({id}, "fund " + id.String());
}

const GrowthFundConfig* FundIn(const BackendPurchaseContent& content) {
    const auto* const fund = dynamic_cast<const GrowthFundPurchaseContent*>(&content);
    return fund ? FindFund(fund->fundId) : nullptr;
}

Task<> ShowFundPurchaseAsync(News payment) {
    co_await ShowFundOpened(FundIn(*payment.content)->growthFundId).AwaitClosed();
}

} // namespace

void RegisterGrowthFunds(ShopService& shop, NewsService& news) {
    news.purchasePresenters.push_back(
        {[](const BackendPurchaseContent& content) { return FundIn(content) != nullptr; }, ShowFundPurchaseAsync});
    shop.Register(
        {.kind = ShopSectionKind::GrowthFund,
         .isAvailable = [](const ShopSection&, const PlayerModel& player) { return !GetVisibleFunds(player).empty(); },
         .badge = BadgeOfFunds});
}

void GrowthFundGroupContent::Initialize(const ShopSection& section, UICurrencyComponent&) {
    _section = section;
    using Self = GrowthFundGroupContent;
    Listen<&Self::OnMilestonesClaimed>(Services().hub);
    Listen<&Self::OnFundPurchased>(Services().hub);
    Listen<NotificationsUpdatedMessage, &Self::RefreshBadges>(Services().hub);
    _track->onMilestoneClaimClick.Add([this](int index) { OnMilestoneClicked(index); });
    _buyButton->OnClick([this] {
        Services().audio.PlaySound(GameSound::ClickTab);
        BuyAsync();
    });
    for (Button* button : {&*_toMapButton, &*_toTowerButton})
        button->OnClick([this] {
            Services().audio.PlaySound(GameSound::ClickTab);
            if (const GrowthFundConfig* fund = FindFund(_selected)) RedirectTo(fund->mode);
        });
    CreateTabs();
    _fund->SetActive(!ContentIsEmpty());
    if (ContentIsEmpty()) return;
    const auto waits = [](const Tab& tab) { return HasClaimableReward(*FindFund(tab.fund), Player()); };
    const auto first = std::ranges::find_if(_tabs, waits);
    Select(GrowthFundId((first == _tabs.end() ? _tabs.front() : *first).fund));
}

void GrowthFundGroupContent::CreateTabs() {
    for (const GrowthFundConfig* fund : GetVisibleFunds(Player())) {
        if (HasItem(_tabs, fund->growthFundId, &Tab::fund)) continue;
        const std::optional<GrowthFundStaticData> look = FindFundLook(*fund);
        if (!look) continue;
        ShopOfferTab& button = _tab.Instantiate(_tabNavigation->Content());
        button.name = "Tab_" + fund->growthFundId.String();
        button.Show({}, Translate(look->tabNameKey));
        button.OnClick([this, id = fund->growthFundId] {
            if (id == _selected) return;
            Services().audio.PlaySound(GameSound::ClickShopNavigation);
            SendShopNavigation(SectionId("GrowthFund"), ShopTabId(id.AsText()), "GrowthFund_" + _selected.String());
            Select(id);
        });
        _tabs.push_back({fund->growthFundId, &button});
    }
    std::ranges::stable_sort(_tabs, std::greater(), [](const Tab& tab) { return FindFund(tab.fund)->tabPriority; });
    for (const Tab& tab : _tabs) tab.button->SetSiblingIndex(std::numeric_limits<int>::max());
    _tabNavigation->SetActive(HasTabRow(_section, _tabs.size()));
    RefreshBadges();
}

void GrowthFundGroupContent::ActivateTab(const Text& id) {
    if (HasItem(_tabs, GrowthFundId(id), &Tab::fund)) Select(GrowthFundId(id));
}

void GrowthFundGroupContent::RefreshBadges() {
    for (const Tab& tab : _tabs) {
        const GrowthFundConfig* const fund = FindFund(tab.fund);
        tab.button->ShowBadge(fund ? BadgeOfFund(*fund, Player()) : ShopSectionNotificationType::None);
    }
}

void GrowthFundGroupContent::Select(const GrowthFundId& id) {
    const GrowthFundConfig* const fund = FindFund(id);
    const std::optional<GrowthFundStaticData> look = fund ? FindFundLook(*fund) : std::nullopt;
    if (!look) return;
    _selected = fund->growthFundId;
    UpdateSelectedButton(_tabs, [&](const Tab& tab) { return tab.fund == _selected; });
    _place->Show(look->place.String());
    _titleText->text = Translate(look->titleKey);
    _descriptionText->text = Translate(look->descriptionKey, Translate(look->tabNameKey));
    std::vector<Milestone> milestones;
    for (const Owned<GrowthFundMilestone>& each : GetMilestonesConfig(*fund, Player())->milestones)
        milestones.push_back({each->requirement, each->rewards});
    _track->Construct(milestones, look->progressIcon.String());
    ShowRewards(*fund);
    RefreshTrack(true);
    RefreshButtons();
    if (IsRedLabelRequired(*fund, Player())) (void)Services().backend.ExecuteAction(SetGrowthFundTabVisitedAction(id));
}

void GrowthFundGroupContent::ShowRewards(const GrowthFundConfig& fund) {
    const GrowthFundMilestonesConfig& milestones = *GetMilestonesConfig(fund, Player());
    const List<Poly<PlayerReward>> all = RewardsOf(milestones, milestones.milestones.Size());
    List<Poly<PlayerReward>> featured = Empty;
    for (const Poly<PlayerReward>& each : GetResolvedRewardsToView(milestones.featuredRewards, Player()))
        if (Poly<PlayerReward> total = GetFeaturedTotal(*each, all)) featured.Add(std::move(total));
    Sequence arrival;
    Duration start = Seconds(0.15);
    for (RewardItemViewBase* const cell : ReplaceRewardCells(featured, *_featuredItems, kFundCells)) {
        arrival.Insert(start, cell->Arrive());
        start = start + Seconds(0.12);
    }
    _arrival.Start(arrival, {.boundTo = TargetOf(*this)});
}

void GrowthFundGroupContent::RefreshTrack(bool isCenteringRequired) {
    const GrowthFundConfig* const fund = FindFund(_selected);
    if (!fund) return;
    const int count = GetMilestonesConfig(*fund, Player())->milestones.Size();
    _track->RefreshMilestones(fund->mode->GetProgress(Player()), ClaimedMilestones(*fund, count));
    _track->SetPurchaseLocked(!IsPurchased(*fund, Player()) && !IsCompleted(*fund, Player()));
    if (isCenteringRequired) _track->CenterOn(FindMilestoneToShow(*fund));
}

void GrowthFundGroupContent::RefreshButtons() {
    const GrowthFundConfig* const fund = FindFund(_selected);
    if (!fund) return;
    const bool isPurchased = IsPurchased(*fund, Player());
    const GrowthFundMilestonesConfig& milestones = *GetMilestonesConfig(*fund, Player());
    const int reached = GetReachedCount(*fund, Player());
    const bool isDone = IsCompleted(*fund, Player()) || (isPurchased && reached >= milestones.milestones.Size());
    const bool isSaga = fund->mode.As<SagaGrowthFundModeLink>();
    const bool isForSale = !isPurchased && !isDone;
    _buyButton->SetActive(isForSale);
    _buyButton->Show(fund->productId);
    _toMapButton->SetActive(isPurchased && !isDone && isSaga);
    _toTowerButton->SetActive(isPurchased && !isDone && !isSaga);
    _completedState->SetActive(isDone);
    _offerBoard->SetActive(isForSale);
    _atOnceText->SetActive(isForSale);
    _atOnceText->text = Translate(reached > 0 ? "growth_fund_at_once" : "growth_fund_later");
    ShowSmallRewards(isForSale ? RewardsOf(milestones, reached) : List<Poly<PlayerReward>>(Empty), *_atOnceLine,
                     *_atOnce, kFundCells);
}

void GrowthFundGroupContent::OnMilestoneClicked(int index) {
    Services().audio.PlaySound(GameSound::ClickTab);
    const GrowthFundConfig* const fund = FindFund(_selected);
    if (!fund || GetMilestoneStates(*fund, Player()).at(static_cast<std::size_t>(index)) !=
                     GrowthFundMilestoneState::ReadyToClaim)
        return;
    if (!IsPurchased(*fund, Player())) {
        OfferAsync();
        return;
    }
    const ActionOutcome outcome =
        Services().backend.ExecuteAction(ClaimGrowthFundMilestonesAction(_selected, {index}, false));
    if (outcome != ActionResult::Success)
        LogError(Format("[GrowthFund] Claim of milestone {0} in fund {1} failed", index, _selected));
}

void GrowthFundGroupContent::OnMilestonesClaimed(const GrowthFundMilestonesClaimedMessage& claimed) {
    if (claimed.fundId == _selected) RefreshTrack(false);
    RefreshButtons();
    if (claimed.isCompleted) CreateTabs(); // other funds may have waited for this one
    RefreshBadges();
    Services().shop.onBadgesChanged.Raise();
    if (!claimed.isPurchaseAutoClaim) ShowMilestones(claimed); // otherwise the pop-up shows them
}

void GrowthFundGroupContent::OnFundPurchased(const GrowthFundPurchasedMessage& purchased) {
    if (purchased.fundId == _selected) RefreshTrack(false);
    RefreshButtons();
    if (purchased.showPurchaseCompleted) ShowFundOpened(purchased.fundId);
}

Task<> GrowthFundGroupContent::OfferAsync() {
    const auto answer = co_await Services().popups.EnqueueLast<GrowthFundPurchasePopup>({_selected}).AwaitClosed();
    if (answer.output) co_await BuyAsync();
}

Task<> GrowthFundGroupContent::BuyAsync() {
    const GrowthFundConfig* const fund = FindFund(_selected);
    if (!fund || _buyButton->IsBusy() || !CanBuyFund(*fund)) co_return;
    _buyButton->SetBusy(true);
    co_await BuyForMoneyAsync(
        fund->productId,
        GrowthFundPurchaseContent(fund->growthFundId, GetMilestonesConfig(*fund, Player())->growthFundMilestonesId));
    _buyButton->SetBusy(false);
}

void GrowthFundPurchasePopup::DoInitialize() {
    const GrowthFundConfig* const fund = FindFund(payload.fund);
    const std::optional<GrowthFundStaticData> look = fund ? FindFundLook(*fund) : std::nullopt;
    CloseOn(*_closeButton);
    if (!look || !CanBuyFund(*fund)) {
        CloseAsync();
        return;
    }
    Listen<&GrowthFundPurchasePopup::OnFundPurchased>(Services().hub);
    _place->Show(look->place.String());
    _titleText->text = Translate(look->tabNameKey);
    _descriptionText->text = Translate("feature_growth_purchase_popup_description", GetLocalizedName(fund->mode));
    const GrowthFundMilestonesConfig& milestones = *GetMilestonesConfig(*fund, Player());
    CreateRewardCells(GetSortedByRarity(RewardsOf(milestones, milestones.milestones.Size())),
                      _rewardsContent->Content(), kFundCells);
    _buyButton->Show(fund->productId);
    _buyButton->OnClick([this] {
        Services().audio.PlaySound(GameSound::ClickTab);
        CloseWithResultAsync(true);
    });
    const std::string id = payload.fund.String();
    Services().analytics.HandleScreenShow("growth_fund_popup_" + id, "GrowthFund_" + id);
}

void GrowthFundPurchasePopup::OnFundPurchased(const GrowthFundPurchasedMessage& purchased) {
    if (purchased.fundId == payload.fund) CloseAsync();
}

void GrowthFundPurchaseCompletedPopup::DoInitialize() {
    const GrowthFundConfig* const fund = FindFund(payload.fund);
    const std::optional<GrowthFundStaticData> look = fund ? FindFundLook(*fund) : std::nullopt;
    if (look)
        _infoText->text = Translate("feature_growth_fund_open_tropgy_description", Translate(look->tabNameKey),
                                    GetLocalizedName(fund->mode));
    _confirmButton->OnClick([this] { Leave(false); });
    _nextButton->OnClick([this] { Leave(true); });
    PressOnBackKey(*_confirmButton);
    KeepUpToDate<&GrowthFundPurchaseCompletedPopup::RefreshButtons>(*this);
    RefreshButtons();
}

void GrowthFundPurchaseCompletedPopup::RefreshButtons() {
    const GrowthFundConfig* const fund = FindFund(payload.fund);
    const bool canClaim = fund && !GetClaimableIndexes(*fund, Player()).IsEmpty();
    _nextButton->SetActive(canClaim);
    _confirmButton->SetActive(!canClaim);
}

void GrowthFundPurchaseCompletedPopup::Leave(bool isClaimed) {
    Services().audio.PlaySound(GameSound::ClickTab);
    _nextButton->interactable = _confirmButton->interactable = false;
    const GrowthFundConfig* const fund = FindFund(payload.fund);
    const List<int> claimable = fund && isClaimed ? GetClaimableIndexes(*fund, Player()) : List<int>(Empty);
    if (!claimable.IsEmpty()) {
        const auto claimed = ExecuteAndCatch<GrowthFundMilestonesClaimedMessage>(
            ClaimGrowthFundMilestonesAction(payload.fund, claimable, true));
        if (claimed)
            ShowMilestones(*claimed);
        else
            LogError(Format("[GrowthFund] Auto claim of fund {0} failed", payload.fund));
    }
    CloseAsync();
}

} // namespace vettle
