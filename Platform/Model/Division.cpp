#include "Platform/Model/Division.h"

#include "Platform/Records/Record.h"

namespace vettle {

constexpr std::uint16_t kDivisionKind = 32;
constexpr int kSeasonBits = 20, kRankBits = 10, kDivisionBits = 20; // with 8 bits for the league, 58 in total

EntityId DivisionIdOf(const LeagueDivisionIndex& index) {
    std::uint64_t value = 0;
    for (const auto& [part, bits] : {std::pair(index.league, 8), std::pair(index.season, kSeasonBits),
                                     std::pair(index.rank, kRankBits), std::pair(index.division, kDivisionBits)}) {
        if (part < 0 || part >> bits != 0) throw std::out_of_range("a division index does not fit into an id");
        value = value << bits | static_cast<std::uint64_t>(part);
    }
    return {value, kDivisionKind};
}

LeagueDivisionIndex DivisionIndexOf(EntityId id) {
    const auto take = [&id](int bits) {
        const auto part = static_cast<int>(id.value & ((std::uint64_t{1} << bits) - 1));
        id.value >>= bits;
        return part;
    };
    LeagueDivisionIndex index;
    index.division = take(kDivisionBits);
    index.rank = take(kRankBits);
    index.season = take(kSeasonBits);
    index.league = take(8);
    return index;
}

void DivisionClientStateBase::AddHistoryEntry(const DivisionHistoryEntryBase&) {
    throw std::logic_error("the game does not say where past divisions are kept");
}

void DivisionModelBase::RefreshScores() {
    std::vector<DivisionParticipantStateBase*> ranking = AllParticipants();
    std::ranges::stable_sort(ranking, [this](const auto* a, const auto* b) {
        return ComputeScore(a->participantIndex).CompareTo(ComputeScore(b->participantIndex)) > 0;
    });
    for (std::size_t place = 0; place < ranking.size(); ++place)
        ranking[place]->sortOrderIndex = static_cast<int>(place);
}

void LeagueDivisionIndex::Describe(Record<LeagueDivisionIndex>& record) {
    record.Member(1, "League", &LeagueDivisionIndex::league);
    record.Member(2, "Season", &LeagueDivisionIndex::season);
    record.Member(3, "Rank", &LeagueDivisionIndex::rank);
    record.Member(4, "Division", &LeagueDivisionIndex::division);
}

void BackendDivisionRewards::Describe(Record<BackendDivisionRewards>& record) {
    record.Member(100, "IsClaimed", &BackendDivisionRewards::isClaimed).DeclaredBy("BackendDivisionPlayerRewards");
}

void DivisionParticipantStateBase::Describe(Record<DivisionParticipantStateBase>& record) {
    record.Name("BackendDivisionParticipantState`1");
    record.Member(101, "AvatarDataEpoch", &DivisionParticipantStateBase::avatarDataEpoch).Flags(ServerOnly);
    record.Member(102, "ResolvedDivisionRewards", &DivisionParticipantStateBase::resolvedDivisionRewards)
        .Flags(ServerOnly);
}

void DivisionHistoryEntryBase::Describe(Record<DivisionHistoryEntryBase>& record) {
    record.Name("BackendPlayerDivisionHistoryEntry");
    record.Member(100, "DivisionId", &DivisionHistoryEntryBase::divisionId);
    record.Member(101, "DivisionIndex", &DivisionHistoryEntryBase::divisionIndex);
    record.Member(102, "Rewards", &DivisionHistoryEntryBase::rewards);
}

void DivisionClientStateBase::Describe(Record<DivisionClientStateBase>& record) {
    record.Name("BackendDivisionClientState`1");
    record.Member(100, "CurrentDivision", &DivisionClientStateBase::currentDivision).Flags(NoChecksum);
    record.Member(102, "CurrentDivisionParticipantIdx", &DivisionClientStateBase::currentDivisionParticipantIdx)
        .Flags(NoChecksum | Transient);
}

void DivisionModelBase::Describe(Record<DivisionModelBase>& record) {
    constexpr const char* kBase = "BackendMultiplayerModel`1";
    record.Name("BackendDivisionModel`3");
    record.Member(200, "TimeAtFirstTick", &DivisionModelBase::timeAtFirstTick).Flags(Transient).DeclaredBy(kBase);
    record.Member(201, "CurrentTick", &DivisionModelBase::currentTick).Flags(Transient).DeclaredBy(kBase);
    record.Member(202, "EntityId", &DivisionModelBase::entityId).DeclaredBy(kBase);
    record.Member(203, "CreatedAt", &DivisionModelBase::createdAt).DeclaredBy(kBase);
    record.Member(303, "DivisionIndex", &DivisionModelBase::divisionIndex);
    record.Member(305, "StartsAt", &DivisionModelBase::startsAt);
    record.Member(306, "EndsAt", &DivisionModelBase::endsAt);
    record.Member(307, "IsConcluded", &DivisionModelBase::isConcluded);
    record.Member(308, "EndingSoonStartsAt", &DivisionModelBase::endingSoonStartsAt);
    record.Member(310, "ServerModel", &DivisionModelBase::serverModel).Flags(ServerOnly);
    record.Member(311, "NextParticipantIdx", &DivisionModelBase::nextParticipantIdx);
    record.Member(312, "DesiredParticipantCount", &DivisionModelBase::desiredParticipantCount);
}

void BackendDivisionAction::Describe(Record<BackendDivisionAction>& record) {
    record.Member(101, "InvokingParticipantId", &BackendDivisionAction::invokingParticipantId);
    record.Member(102, "InvokingPlayerId", &BackendDivisionAction::invokingPlayerId);
}

} // namespace vettle
