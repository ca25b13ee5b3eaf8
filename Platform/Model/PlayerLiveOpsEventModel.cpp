#include "Platform/Model/PlayerLiveOpsEventModel.h"

#include "Platform/Records/Record.h"

namespace vettle {

using Phase = LiveOpsEventPhase;

std::optional<EpochTime> LiveOpsEventScheduleInfo::StartOf(Phase phase) const {
    const EpochTime* start = phaseStartTimes.Find(phase);
    return start ? std::optional(*start) : std::nullopt;
}

EpochTime LiveOpsEventScheduleInfo::EnabledStartTime() const {
    return StartOf(Phase::NormalActive).value_or(EpochTime());
}

EpochTime LiveOpsEventScheduleInfo::EnabledEndTime() const { return StartOf(Phase::Review).value_or(ConcludedTime()); }

EpochTime LiveOpsEventScheduleInfo::ConcludedTime() const { return StartOf(Phase::Concluded).value_or(EpochTime()); }

Phase LiveOpsEventScheduleInfo::PhaseAt(EpochTime time) const {
    Phase phase = Phase::NotStartedYet;
    for (const auto& [next, start] : phaseStartTimes)
        if (start <= time) phase = std::max(phase, next);
    return phase;
}

void LiveOpsEventScheduleInfo::Describe(Record<LiveOpsEventScheduleInfo>& record) {
    record.Member(1, "PhaseStartTimes", &LiveOpsEventScheduleInfo::phaseStartTimes);
}

void PlayerLiveOpsEventModel::MoveToPhaseAt(EpochTime time, PlayerModelBase& player) {
    const Phase old = phase;
    phase = schedule ? schedule->PhaseAt(time) : Phase::NormalActive;
    if (phase == Phase::Concluded && !AllowRemove(player)) phase = Phase::Review;
    if (phase == old) return;
    std::vector<Phase> skipped;
    for (const Phase between : ValuesOf<Phase>())
        if (old < between && between < phase && schedule && schedule->StartOf(between)) skipped.push_back(between);
    OnPhaseChanged(player, old, skipped, phase);
}

void PlayerLiveOpsEventModel::Describe(Record<PlayerLiveOpsEventModel>& record) {
    record.Member(100, "Id", &PlayerLiveOpsEventModel::id);
    record.Member(101, "ScheduleMaybe", &PlayerLiveOpsEventModel::schedule);
    record.Member(102, "_content", &PlayerLiveOpsEventModel::content);
    record.Member(103, "Phase", &PlayerLiveOpsEventModel::phase);
    record.Member(104, "LatestUnacknowledgedUpdate", &PlayerLiveOpsEventModel::latestUnacknowledgedUpdate);
    record.Member(105, "PlayerIsInTargetAudience", &PlayerLiveOpsEventModel::playerIsInTargetAudience);
}

void PlayerLiveOpsEventsModel::Describe(Record<PlayerLiveOpsEventsModel>& record) {
    record.Member(1, "EventModels", &PlayerLiveOpsEventsModel::eventModels);
}

} // namespace vettle
