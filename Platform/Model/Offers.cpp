#include "Platform/Model/Offers.h"

#include "Platform/Model/PlayerModelBase.h"
#include "Platform/Model/PlayerProperties.h"
#include "Platform/Model/SharedConfigBase.h"

namespace vettle {

namespace {
bool IsReached(const std::optional<int>& limit, int count) { return limit && count >= *limit; }

const ActivableParams& ParamsOf(const OfferGroupInfoBase& group) {
    static const ActivableParams none;
    return group.activableParams ? *group.activableParams : none;
}

std::optional<ScheduleOccurrence> CurrentRound(const ActivableParams& params, const PlayerModelBase& player) {
    const ModelDuration offset = player.timeZoneInfo ? player.timeZoneInfo->currentUtcOffset : ModelDuration();
    const auto round = params.schedule->LatestStartedBy(player.Now(), offset);
    return round && round->IsActiveAt(player.Now()) ? round : std::nullopt;
}

bool IsRunning(const BackendOfferGroupModel& state, EpochTime now) {
    const auto& latest = state.latestActivation;
    return latest && !latest->isFinalized && (!latest->endsAt || now < *latest->endsAt);
}

// How often the player has bought and seen an offer.
struct OfferCounts {
    int byPlayer = 0, inGroup = 0, inActivation = 0, activations = 0;
    bool isInLatestActivation = false;
};

OfferCounts CountsOf(const OfferGroupsModelBase& groups, const OfferGroupId& group, const OfferId& offer) {
    OfferCounts counts;
    if (const auto* state = groups.offerStates.Find(offer)) {
        counts.byPlayer = (*state)->numPurchased;
        counts.activations = (*state)->numActivated;
    }
    const BackendOfferGroupModel* groupState = groups.TryGetState(group);
    if (const auto* state = groupState ? groupState->offerStates.Find(offer) : nullptr) {
        counts.inGroup = (*state)->numPurchasedInGroup;
        counts.inActivation = (*state)->numPurchasedDuringLatestActivation;
        counts.isInLatestActivation = (*state)->isInLatestActivation;
    }
    return counts;
}

std::optional<int> Remaining(const OfferInfoBase& offer, const OfferCounts& counts) {
    std::optional<int> least;
    for (const auto& [limit, count] : {std::pair(offer.maxPurchasesPerPlayer, counts.byPlayer),
                                       std::pair(offer.maxPurchasesPerOfferGroup, counts.inGroup),
                                       std::pair(offer.maxPurchasesPerActivation, counts.inActivation)})
        if (limit) least = std::min(least.value_or(*limit), std::max(*limit - count, 0));
    return least;
}

bool MeetsOfferConditions(const OfferInfoBase& offer, const PlayerModelBase& player) {
    return (!offer.developerOnly || player.isDeveloper) && IsInAny(offer.segments, player) &&
           AreAllMetBy(offer.additionalConditions, player);
}

// The offers that the group shows now, or would show if a new activation began now.
std::vector<OfferId> ChooseOffers(const OfferGroupInfoBase& group, const OfferGroupsModelBase& groups,
                                  const PlayerModelBase& player, bool isNewActivation) {
    std::vector<OfferId> chosen;
    int places = group.maxOffersActive.value_or(std::numeric_limits<int>::max());
    for (const auto& offer : group.offers) {
        OfferCounts counts = CountsOf(groups, group.groupId, offer->offerId);
        if (isNewActivation) counts.inActivation = 0, counts.isInLatestActivation = false;
        const bool stays = counts.isInLatestActivation && offer->isSticky;
        const bool canBegin =
            counts.isInLatestActivation || !IsReached(offer->maxActivationsPerPlayer, counts.activations);
        const bool isSoldOut = Remaining(*offer, counts) == 0;
        if (!stays && (!canBegin || !MeetsOfferConditions(*offer, player))) continue;
        if (isSoldOut && !group.includeSoldOutOffers && !counts.isInLatestActivation) continue;
        const bool countsAsActive = !isSoldOut || group.includeSoldOutOffers;
        if (countsAsActive && places-- <= 0) break;
        chosen.push_back(offer->offerId);
    }
    return chosen;
}

bool HasSameOffers(const BackendOfferGroupModel& state, const std::vector<OfferId>& chosen) {
    const auto isIn = [](const auto& entry) { return entry.Value()->isInLatestActivation; };
    return std::ranges::count_if(state.offerStates, isIn) == std::ssize(chosen) &&
           std::ranges::all_of(chosen, [&](const OfferId& id) {
               const auto* offer = state.offerStates.Find(id);
               return offer && (*offer)->isInLatestActivation;
           });
}

template <class State, class Id> State& GetOrCreateState(OrderedMap<Id, Poly<State>>& states, const Id& id) {
    Poly<State>& state = states[id];
    if (!state) state = State();
    return *state;
}
} // namespace

const BackendOfferGroupModel* OfferGroupsModelBase::TryGetState(const OfferGroupId& group) const {
    const Poly<BackendOfferGroupModel>* state = activableStates.Find(group);
    return state && *state ? &**state : nullptr;
}

OfferGroupList OfferGroupsModelBase::ActiveGroups(const PlayerModelBase& player) const {
    OfferGroupList active = Empty;
    for (const auto& [id, state] : activableStates)
        if (IsActive(id, player)) active.Add(player.ActiveConfig()->FindOfferGroup(id));
    return active;
}

bool OfferGroupsModelBase::IsActive(const OfferGroupId& id, const PlayerModelBase& player) const {
    const BackendOfferGroupModel* state = TryGetState(id);
    return state && IsRunning(*state, player.Now()) && player.ActiveConfig()->FindOfferGroup(id);
}

OfferStatus OfferGroupsModelBase::StatusOf(const OfferGroupInfoBase& group, const OfferInfoBase& offer,
                                           const PlayerModelBase& player) const {
    const OfferCounts counts = CountsOf(*this, group.groupId, offer.offerId);
    if (!counts.isInLatestActivation || !IsActive(group.groupId, player)) return {};
    const std::optional<int> remaining = Remaining(offer, counts);
    return {.isActive = true, .isPurchasable = remaining != 0, .purchasesRemaining = remaining};
}

std::optional<OfferGroupVisibility> OfferGroupsModelBase::VisibilityOf(const OfferGroupInfoBase& group,
                                                                       const PlayerModelBase& player) const {
    const BackendOfferGroupModel* state = TryGetState(group.groupId);
    if (!state || !state->latestActivation) return std::nullopt;
    const OfferGroupActivation& latest = *state->latestActivation;
    const EpochTime now = player.Now();
    using Phase = OfferGroupVisibility::Phase;
    if (!IsRunning(*state, now)) {
        const bool isInReview =
            latest.endsAt && latest.visibleUntil && *latest.endsAt <= now && now < *latest.visibleUntil;
        return isInReview ? std::optional(OfferGroupVisibility{Phase::Review, {}, latest.visibleUntil}) : std::nullopt;
    }
    if (latest.endingSoonAt && *latest.endingSoonAt <= now)
        return OfferGroupVisibility{Phase::EndingSoon, latest.endingSoonAt, latest.endsAt};
    return OfferGroupVisibility{Phase::Active, {}, latest.endsAt};
}

bool OfferGroupsModelBase::PlacementIsAvailable(const PlayerModelBase& player,
                                                const OfferPlacementId& placement) const {
    const OfferGroupList* groups = player.ActiveConfig()->OfferGroupsByPlacement().Find(placement);
    return !groups ||
           std::ranges::none_of(*groups, [&](const auto& group) { return IsActive(group->groupId, player); });
}

bool OfferGroupsModelBase::CanStartActivation(const OfferGroupInfoBase& group, const PlayerModelBase& player) const {
    const ActivableParams& params = ParamsOf(group);
    if (!params.isEnabled || !IsInAny(params.segments, player) || !AreAllMetBy(params.additionalConditions, player))
        return false;
    const auto round = params.schedule ? CurrentRound(params, player) : std::nullopt;
    if (params.schedule && !round) return false;

    if (const BackendOfferGroupModel* state = TryGetState(group.groupId)) {
        const EpochTime now = player.Now();
        if (IsRunning(*state, now) || IsReached(params.maxActivations, state->numActivated) ||
            IsReached(params.maxTotalConsumes, state->totalPurchases))
            return false;
        if (state->latestActivation) {
            const OfferGroupActivation& latest = *state->latestActivation;
            // Only one activation in each round.
            if (round && !params.lifetime && latest.startedAt >= round->startsAt) return false;
            if (latest.endsAt && now < *latest.endsAt + params.cooldown) return false;
        }
    }
    return group.offers.IsEmpty() || !ChooseOffers(group, *this, player, true).empty();
}

OfferGroupsRefreshInfo OfferGroupsModelBase::RefreshInfo(const PlayerModelBase& player) const {
    OfferGroupsRefreshInfo info;
    for (const auto& [id, state] : activableStates) {
        const OfferGroupInfoBase* group = player.ActiveConfig()->FindOfferGroup(id);
        if (!group || !state->latestActivation || state->latestActivation->isFinalized) continue;
        if (!IsRunning(*state, player.Now()))
            info.groupsToFinalize.Add(group);
        else if (!HasSameOffers(*state, ChooseOffers(*group, *this, player, false)))
            info.groupsWithOffersToRefresh.Add(group);
    }
    info.groupsToActivate = player.GetOfferGroupsToActivate();
    return info;
}

void OfferGroupsModelBase::FinalizeAndRefresh(const OfferGroupsRefreshInfo& info, PlayerModelBase& player) {
    for (const auto& group : info.groupsToFinalize) {
        BackendOfferGroupModel& state = GetOrCreateState(activableStates, group->groupId);
        if (state.latestActivation && !IsRunning(state, player.Now())) state.latestActivation->isFinalized = true;
    }
    for (const auto& group : info.groupsWithOffersToRefresh)
        if (IsActive(group->groupId, player)) ShowOffers(*group, ChooseOffers(*group, *this, player, false));
}

void OfferGroupsModelBase::Activate(const OfferGroupList& groups, PlayerModelBase& player) {
    for (const auto& group : groups)
        if (CanStartActivation(*group, player)) OnStartedActivation(*group, player);
}

void OfferGroupsModelBase::OnStartedActivation(const OfferGroupInfoBase& group, PlayerModelBase& player) {
    const ActivableParams& params = ParamsOf(group);
    OfferGroupActivation activation;
    activation.startedAt = player.Now();
    if (params.lifetime) activation.endsAt = player.Now() + *params.lifetime;
    if (const auto round = params.schedule ? CurrentRound(params, player) : std::nullopt) {
        activation.endsAt = std::min(activation.endsAt.value_or(round->endsAt), round->endsAt);
        activation.endingSoonAt = std::min(round->endingSoonAt, *activation.endsAt);
        activation.visibleUntil = round->reviewedUntil;
    }
    const std::vector<OfferId> offers = ChooseOffers(group, *this, player, true);
    BackendOfferGroupModel& state = GetOrCreateState(activableStates, group.groupId);
    state.latestActivation = activation;
    ++state.numActivated;
    for (auto& [id, offer] : state.offerStates) {
        offer->numPurchasedDuringLatestActivation = 0;
        offer->isInLatestActivation = false;
    }
    ShowOffers(group, offers);
}

void OfferGroupsModelBase::ShowOffers(const OfferGroupInfoBase& group, const std::vector<OfferId>& offers) {
    BackendOfferGroupModel& state = GetOrCreateState(activableStates, group.groupId);
    for (auto& [id, offer] : state.offerStates)
        if (!HasItem(offers, id)) offer->isInLatestActivation = false;
    for (const OfferId& id : offers) {
        OfferPerGroupStateBase& offer = GetOrCreateState(state.offerStates, id);
        if (!std::exchange(offer.isInLatestActivation, true)) ++GetOrCreateState(offerStates, id).numActivated;
    }
}

void OfferGroupsModelBase::OnPurchasedOffer(const OfferGroupInfoBase& group, const OfferInfoBase& offer,
                                            PlayerModelBase& player) {
    BackendOfferGroupModel& state = GetOrCreateState(activableStates, group.groupId);
    ++state.totalPurchases;
    if (IsRunning(state, player.Now())) {
        ++state.latestActivation->numPurchases;
        if (IsReached(ParamsOf(group).maxConsumesPerActivation, state.latestActivation->numPurchases))
            state.latestActivation->endsAt = player.Now();
    }
    OfferPerGroupStateBase& inGroup = GetOrCreateState(state.offerStates, offer.offerId);
    ++inGroup.numPurchasedInGroup;
    ++inGroup.numPurchasedDuringLatestActivation;
    ++GetOrCreateState(offerStates, offer.offerId).numPurchased;
}

} // namespace vettle
