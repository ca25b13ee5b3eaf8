#include "SharedCode/BossFight/BossFightEventModel.h"

#include "Platform/Records/Record.h"
#include "SharedCode/BossFight/BossFightConfigs.h"
#include "SharedCode/BossFight/BossFightMessages.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrencyMessages.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/LiveOps/EventsOf.h"
#include "SharedCode/LiveOps/KeptProgress.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Tasks/TaskFacts.h"

namespace vettle {

namespace {

bool IsInitiatedEarlier(const BossFightEventModel& event, const BossFightEventModel& other) {
    const auto &time = event.acceptedOnClientTime, &otherTime = other.acceptedOnClientTime;
    if (time.has_value() != otherTime.has_value()) return time.has_value();
    return time != otherTime ? time < otherTime : event.id < other.id;
}

} // namespace

BossFightEventModel* FindBossFightEvent(PlayerModel& player, const BossFightEventMatchingKeyId& key) {
    return const_cast<BossFightEventModel*>(FindBossFightEvent(std::as_const(player), key));
}

const BossFightEventModel* FindBossFightEvent(const PlayerModel& player, const BossFightEventMatchingKeyId& key) {
    const BossFightEventModel* first = nullptr;
    for (const BossFightEventModel* event : EventsOf<BossFightEventModel>(player)) {
        const BossFightEventContent* content = event->EventContent();
        if (!IsActivePhase(event->phase) || (content ? content->eventMatchingKey : nullptr) != key) continue;
        if (!first || IsInitiatedEarlier(*event, *first)) first = event;
    }
    return first;
}

RewardSource BossFightRewardSource(BossFightSourceKind kind, BossFightSourceDetail detail, std::optional<int> value) {
    static constexpr std::array kDetails{"", "free", "paid", "endless_chest"};
    const char* const name = kind == BossFightSourceKind::Milestone ? "boss_fight" : "boss_fight_free_ticket";
    RewardSource source{.source = name, .extraValue = value};
    if (detail != BossFightSourceDetail::None) source.extraInfo = kDetails.at(static_cast<std::size_t>(detail));
    return source;
}

void BossTicketState::StartFreeTicketTimer(EpochTime start, int amount) {
    freeTicketTimerStartUtc = start;
    freeTicketAmountAvailable = std::max(0, amount);
}

static const BossFightRewardsConfig* FindRewards(const BossFightEventContent* content, const PlayerModel& player) {
    if (!content || content->rewardsConfig.IsNull()) return nullptr;
    const BossFightRewardsConfig* config = player.Config().bossFightRewardsConfigs.Find(content->rewardsConfig);
    return config && !config->milestones.IsNull() ? config : nullptr;
}

const BossFightRewardsConfig* BossFightEventModel::FindRewardsConfig(const PlayerModel& player) const {
    return FindRewards(EventContent(), player);
}

static std::int64_t GetDamageBeyondMilestones(std::int64_t total, const BossFightRewardsConfig& config) {
    const bool hasLast = !config.milestones.IsEmpty() && config.milestones.Last();
    const std::int64_t threshold = hasLast ? config.milestones.Last()->damageThreshold : total;
    return total > threshold ? total - threshold : 0;
}

void BossFightEventModel::RegisterCompletedBattle(PlayerModel& player, std::int64_t damage,
                                                  const BossFightRewardsConfig& config) {
    const std::int64_t before = GetDamageBeyondMilestones(totalDealtDamage, config);
    ++completedBattlesCount;
    const std::int64_t room = std::numeric_limits<std::int64_t>::max() - std::max<std::int64_t>(0, totalDealtDamage);
    SetTotalDamage(totalDealtDamage + std::min(damage, room), config);
    EndlessChestLogic::AddProgress(player, *this, GetDamageBeyondMilestones(totalDealtDamage, config) - before);
}

void BossFightEventModel::SetTotalDamage(std::int64_t damage, const BossFightRewardsConfig& config) {
    totalDealtDamage = damage;
    RefreshProgress(config);
}

void BossFightEventModel::RefreshProgress(const BossFightRewardsConfig& config) {
    highestReachedMilestoneIndex = config.GetReachedMilestoneIndex(totalDealtDamage);
    currentMilestoneIndex = std::min(highestReachedMilestoneIndex + 1, config.milestones.Size() - 1);
}

constexpr ModelDuration kResultMargin(std::chrono::seconds(10)); // longer than one frame can last
constexpr ModelDuration kMinFightDuration(std::chrono::seconds(10));

bool BossFightEventModel::IsTooLateToFight(EpochTime now) const {
    return schedule && now >= schedule->EnabledEndTime() - kResultMargin;
}
bool BossFightEventModel::IsTooLateToBegin(EpochTime now) const { return IsTooLateToFight(now + kMinFightDuration); }

static int FindLastClaimableIndex(const BossFightEventModel& event, const BossFightRewardsConfig& config) {
    return std::min(event.highestReachedMilestoneIndex, config.milestones.Size() - 1);
}

bool BossFightEventModel::HasCompletedRewardsToClaim(const BossFightRewardsConfig& config) const {
    const int last = FindLastClaimableIndex(*this, config);
    return highestClaimedFreeMilestoneIndex < last ||
           (isPremiumUnlocked && highestClaimedPremiumMilestoneIndex < last) || endlessChestEarnedCount > 0;
}

List<Poly<PlayerReward>> BossFightEventModel::GetClaimedMilestoneRewards(const PlayerModel& player) const {
    List<Poly<PlayerReward>> claimed = Empty;
    const BossFightRewardsConfig* config = FindRewardsConfig(player);
    for (int i = 0; config && i < config->milestones.Size(); ++i) {
        const Owned<BossFightMilestoneData>& milestone = config->milestones[i];
        if (milestone && i <= highestClaimedFreeMilestoneIndex) claimed.AddRange(milestone->freeRewards);
        if (milestone && i <= highestClaimedPremiumMilestoneIndex) claimed.AddRange(milestone->premiumRewards);
    }
    return claimed;
}

// Records the claim first, so that a reward can't trigger a second one.
static List<Poly<PlayerReward>> ClaimMilestones(PlayerModel& player, const BossFightRewardsConfig& config, int& claimed,
                                                int last, List<Poly<PlayerReward>> BossFightMilestoneData::* rewards,
                                                BossFightSourceDetail detail) {
    GrantRecorder grants;
    for (int i = std::exchange(claimed, last) + 1; i <= last; ++i) {
        if (!config.milestones[i]) continue;
        const RewardSource source = BossFightRewardSource(BossFightSourceKind::Milestone, detail, i + 1);
        ConsumeAll((*config.milestones[i]).*rewards, player, source, grants);
    }
    return grants.rewards;
}

List<Poly<PlayerReward>> BossFightEventModel::ClaimFreeRewards(PlayerModel& player,
                                                               const BossFightRewardsConfig& config) {
    const int last = FindLastClaimableIndex(*this, config), count = last - highestClaimedFreeMilestoneIndex;
    if (count < 1) return Empty;
    auto granted = ClaimMilestones(player, config, highestClaimedFreeMilestoneIndex, last,
                                   &BossFightMilestoneData::freeRewards, BossFightSourceDetail::Free);
    player.PublishTaskUpdateData(LevelCompletedInFeature{FeaturesWithLevels::BossFight, count});
    return granted;
}

List<Poly<PlayerReward>> BossFightEventModel::ClaimPremiumRewards(PlayerModel& player,
                                                                  const BossFightRewardsConfig& config) {
    const int last = FindLastClaimableIndex(*this, config);
    if (!isPremiumUnlocked || highestClaimedPremiumMilestoneIndex >= last) return Empty;
    return ClaimMilestones(player, config, highestClaimedPremiumMilestoneIndex, last,
                           &BossFightMilestoneData::premiumRewards, BossFightSourceDetail::Paid);
}

void BossFightEventModel::ClaimCompletedRewards(PlayerModel& player, const BossFightRewardsConfig& config) {
    BossFightRewardsClaimedMessage claimed;
    claimed.eventId = id;
    claimed.freeRewards = ClaimFreeRewards(player, config);
    claimed.premiumRewards = ClaimPremiumRewards(player, config);
    GrantRecorder fromChests;
    if (endlessChestEarnedCount > 0) EndlessChestLogic::Claim(player, *this, fromChests);
    claimed.endlessChestRewards = std::move(fromChests.rewards);
    const bool isNothing =
        claimed.freeRewards.IsEmpty() && claimed.premiumRewards.IsEmpty() && claimed.endlessChestRewards.IsEmpty();
    if (!isNothing) player.Publish(std::move(claimed));
}

std::optional<List<Poly<PlayerReward>>> BossFightEventModel::UnlockPremium(PlayerModel& player) {
    if (isPremiumUnlocked) {
        player.Log().Error("[BossFight] Trying to unlock premium for event {0}, but premium is already unlocked", id);
        return std::nullopt;
    }
    const BossFightRewardsConfig* config = FindRewardsConfig(player);
    if (!config) {
        player.Log().Error("[BossFight] Failed to resolve rewards config for event {0} during premium unlock", id);
        return std::nullopt;
    }
    isPremiumUnlocked = true;
    if (ticketState->freeTicketTimerStartUtc) // premium increases the number of free tickets at once
        ticketState->StartFreeTicketTimer(*ticketState->freeTicketTimerStartUtc, GetFreeTicketAmountPerClaim());
    return ClaimPremiumRewards(player, *config);
}

void BossFightEventModel::AddTickets(PlayerModel& player, const RewardSource& source, int amount) {
    int& tickets = ticketState->currentAmount;
    if (amount > 0) tickets += std::min(amount, std::numeric_limits<int>::max() - std::max(0, tickets));
    ReportTickets(player, source, amount);
}

bool BossFightEventModel::TryConsumeTickets(PlayerModel& player, const RewardSource& source, int amount) {
    if (amount <= 0 || ticketState->currentAmount < amount) return false;
    ticketState->currentAmount -= amount;
    ReportTickets(player, source, -amount);
    return true;
}

void BossFightEventModel::ReportTickets(PlayerModel& player, const RewardSource& source, int change) const {
    const BossFightEventContent* content = EventContent();
    if (!content || content->eventMatchingKey.IsNull()) return;
    const BossFightTicketMetaResource resource(content->eventMatchingKey);
    ReportResourceChange(player, resource, "boss_ticket", ItemCategory::Energy, ticketState->currentAmount, change,
                         source);
}

const BossTicketFreeTicketRules* BossFightEventModel::FreeTicketRules() const {
    const BossFightEventContent* content = EventContent();
    return content && content->freeTicketRules ? &*content->freeTicketRules : nullptr;
}

int BossFightEventModel::GetFreeTicketAmountPerClaim() const {
    const BossTicketFreeTicketRules* rules = FreeTicketRules();
    if (!rules) return 0;
    return rules->regenedFreeTicketAmount + (isPremiumUnlocked ? EventContent()->premiumPassBonusTicketAmount : 0);
}

std::optional<EpochTime> BossFightEventModel::GetFreeTicketReadyTime() const {
    const BossTicketFreeTicketRules* rules = FreeTicketRules();
    if (!rules || !ticketState->freeTicketTimerStartUtc) return std::nullopt;
    return *ticketState->freeTicketTimerStartUtc + rules->regenInterval;
}

bool BossFightEventModel::IsFreeTicketReadyToClaim(EpochTime now) const {
    const std::optional<EpochTime> ready = GetFreeTicketReadyTime();
    return ready && now >= *ready && ticketState->freeTicketAmountAvailable > 0;
}

void BossFightEventModel::ClaimFreeTickets(PlayerModel& player) {
    const int amount = std::exchange(ticketState->freeTicketAmountAvailable, 0);
    ticketState->freeTicketTimerStartUtc.reset();
    StartFreeTicketTimer(player.Now());
    AddTickets(player, BossFightRewardSource(BossFightSourceKind::FreeTicket, BossFightSourceDetail::None), amount);
}

void BossFightEventModel::StartFreeTicketTimer(EpochTime now) {
    if (!ticketState->freeTicketTimerStartUtc && FreeTicketRules())
        ticketState->StartFreeTicketTimer(now, GetFreeTicketAmountPerClaim());
}

void BossFightEventModel::GrantInitialTickets() {
    const BossTicketFreeTicketRules* rules = FreeTicketRules();
    if (rules && !isUserVisitedEvent && ticketState->IsEmpty())
        ticketState->currentAmount = std::max(0, rules->initialTicketAmount);
}

void BossFightEventModel::SetUserVisitedEvent(PlayerModel& player) {
    GrantInitialTickets();
    isUserVisitedEvent = true;
    StartFreeTicketTimer(player.Now());
}

void BossFightEventModel::SetEndPopupShown(PlayerModel& player) {
    isEndPopupShown = true;
    SetEventFinalized(player);
}

void BossFightEventModel::SetAcceptedOnClient(EpochTime now) {
    if (!acceptedOnClientTime) acceptedOnClientTime = now;
    LiveOpsEventModelRoot::SetAcceptedOnClient(now);
}

EndlessChestConfigId BossFightEventModel::EndlessChestId() const {
    return EventContent() ? EventContent()->endlessChestId : EndlessChestConfigId();
}

bool BossFightEventModel::IsEndlessChestUnlocked(const PlayerModel& player) const {
    const int milestones = GetEndlessChestUnlockStageNumber(player);
    return milestones > 0 && highestReachedMilestoneIndex >= milestones - 1;
}

std::int64_t BossFightEventModel::CountEndlessChests(const PlayerModel& player) const {
    const BossFightRewardsConfig* rewards = FindRewardsConfig(player);
    const EndlessChestConfig* chest = EndlessChestLogic::FindConfig(player, *this);
    if (!rewards || !chest || chest->progressPerChest < 1) return 0;
    return GetDamageBeyondMilestones(totalDealtDamage, *rewards) / chest->progressPerChest;
}

int BossFightEventModel::GetEndlessChestUnlockStageNumber(const PlayerModel& player) const {
    const BossFightRewardsConfig* config = FindRewardsConfig(player);
    return config ? config->milestones.Size() : 0;
}

RewardSource BossFightEventModel::GetEndlessChestAnalyticsSource() const {
    return BossFightRewardSource(BossFightSourceKind::Milestone, BossFightSourceDetail::EndlessChest);
}

// Grants all open rewards, because they would be lost with the event.
void BossFightEventModel::ClaimReachedMilestones(PlayerModel& player) {
    if (const BossFightRewardsConfig* config = FindRewardsConfig(player)) {
        RefreshProgress(*config);
        ClaimCompletedRewards(player, *config);
    } else {
        highestReachedMilestoneIndex = currentMilestoneIndex = -1;
    }
}

void BossFightEventModel::OnPhaseChanged(PlayerModelBase& player, LiveOpsEventPhase old, Phases skipped,
                                         LiveOpsEventPhase now) {
    if (IsActivePhase(now)) GrantInitialTickets();
    ClaimReachedMilestones(AsPlayer(player));
    LiveOpsEventModelRoot::OnPhaseChanged(player, old, skipped, now);
}

static List<Poly<PlayerReward>> GetFreeRewards(const BossFightRewardsConfig& config, int first, int end) {
    List<Poly<PlayerReward>> rewards = Empty;
    for (int i = first; i < std::min(end, config.milestones.Size()); ++i)
        if (config.milestones[i]) rewards.AddRange(config.milestones[i]->freeRewards);
    return rewards;
}

// Whether a player who has claimed the first `count` milestones of `claimed`, and then gets the others of `next`, has
// more in the end than either of the two grants.
static bool GrantsMoreThanEither(const BossFightRewardsConfig& claimed, const BossFightRewardsConfig& next, int count) {
    constexpr int kAll = std::numeric_limits<int>::max();
    return !ContainsRewards(GetFreeRewards(next, 0, count), GetFreeRewards(claimed, 0, count)) &&
           !ContainsRewards(GetFreeRewards(claimed, count, kAll), GetFreeRewards(next, count, kAll));
}

void BossFightEventModel::PreserveProgressIn(BossFightEventContent& planned, const PlayerModelBase& player) const {
    PreserveEarnedChests(planned);
    // The player keeps the current milestones while a reached one is unclaimed, and always with premium. The player
    // also keeps them if the same damage reaches fewer of the planned ones, because the next milestones would pay
    // nothing, and if rewards have moved between claimed and other milestones: they would pay twice or never.
    const BossFightRewardsConfig* const own = FindRewardsConfig(AsPlayer(player));
    const BossFightRewardsConfig* const next = FindRewards(&planned, AsPlayer(player));
    const int claimed = highestClaimedFreeMilestoneIndex + 1;
    const bool isSetBack = next && next->GetReachedMilestoneIndex(totalDealtDamage) < highestClaimedFreeMilestoneIndex;
    const bool hasMovedRewards =
        own && next && (GrantsMoreThanEither(*own, *next, claimed) || GrantsMoreThanEither(*next, *own, claimed));
    if (isPremiumUnlocked || isSetBack || hasMovedRewards ||
        highestClaimedFreeMilestoneIndex < highestReachedMilestoneIndex)
        planned.rewardsConfig = EventContent()->rewardsConfig;
    if (ticketState->currentAmount > 0)
        planned.entryTicketCost = std::min(planned.entryTicketCost, EventContent()->entryTicketCost);
}

void BossFightEventModel::OnParamsUpdated(PlayerModelBase& player, const LiveOpsEventInfo& old,
                                          const LiveOpsEventInfo& now) {
    if (IsActivePhase(now.phase)) GrantInitialTickets();
    ClaimReachedMilestones(AsPlayer(player));
    LiveOpsEventModelRoot::OnParamsUpdated(player, old, now);
}

void BossTicketState::Describe(Record<BossTicketState>& record) {
    record.Member(1, "CurrentAmount", &BossTicketState::currentAmount);
    record.Member(2, "FreeTicketTimerStartUtc", &BossTicketState::freeTicketTimerStartUtc);
    record.Member(3, "FreeTicketAmountAvailable", &BossTicketState::freeTicketAmountAvailable);
}

void BossFightEventModel::Describe(Record<BossFightEventModel>& record) {
    record.Base<LiveOpsEventModelRoot>();
    record.Code(5);
    record.Member(1, "IsInfoPopupShown", &BossFightEventModel::isInfoPopupShown);
    record.Member(2, "IsPremiumUnlocked", &BossFightEventModel::isPremiumUnlocked);
    record.Member(3, "HighestReachedMilestoneIndex", &BossFightEventModel::highestReachedMilestoneIndex);
    record.Member(4, "HighestClaimedFreeMilestoneIndex", &BossFightEventModel::highestClaimedFreeMilestoneIndex);
    record.Member(5, "IsWelcomePopupShown", &BossFightEventModel::isWelcomePopupShown);
    record.Member(6, "CurrentMilestoneIndex", &BossFightEventModel::currentMilestoneIndex);
    record.Member(7, "TotalDealtDamage", &BossFightEventModel::totalDealtDamage);
    record.Member(8, "IsUserVisitedEvent", &BossFightEventModel::isUserVisitedEvent);
    record.Member(9, "TicketState", &BossFightEventModel::ticketState);
    record.Member(10, "IsEndPopupShown", &BossFightEventModel::isEndPopupShown);
    record.Member(11, "CompletedBattlesCount", &BossFightEventModel::completedBattlesCount);
    record.Member(12, "HighestClaimedPremiumMilestoneIndex", &BossFightEventModel::highestClaimedPremiumMilestoneIndex);
    record.Member(13, "AcceptedOnClientTime", &BossFightEventModel::acceptedOnClientTime);
    record.Member(14, "EndlessChestEarnedCount", &BossFightEventModel::endlessChestEarnedCount);
    record.Member(15, "EndlessChestProgress", &BossFightEventModel::endlessChestProgress);
}

} // namespace vettle
