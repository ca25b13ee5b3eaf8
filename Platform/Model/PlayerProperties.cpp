#include "Platform/Model/PlayerProperties.h"

#include "Platform/Records/Record.h"

namespace vettle {

bool PlayerPropertyRange::IsMetBy(const PlayerModelBase& player) const {
    const std::int64_t value = property->OrdinalFor(player);
    return (!min || value >= *min) && (!max || value <= *max);
}

void PlayerPropertyRange::Describe(Record<PlayerPropertyRange>& record) {
    record.Code(1);
    record.Member(1, "Property", &PlayerPropertyRange::property);
    record.Member(2, "Min", &PlayerPropertyRange::min);
    record.Member(3, "Max", &PlayerPropertyRange::max);
}

void PlayerSegmentInfoBase::Describe(Record<PlayerSegmentInfoBase>& record) {
    record.Member(1, "SegmentId", &PlayerSegmentInfoBase::segmentId);
    record.Member(2, "DisplayName", &PlayerSegmentInfoBase::displayName);
    record.Member(3, "Description", &PlayerSegmentInfoBase::description);
    record.Key(&PlayerSegmentInfoBase::segmentId);
}

bool DefaultPlayerSegmentInfo::Includes(const PlayerModelBase& player) const { return AreAllMetBy(conditions, player); }

void DefaultPlayerSegmentInfo::Describe(Record<DefaultPlayerSegmentInfo>& record) {
    record.Base<PlayerSegmentInfoBase>();
    record.Key(&DefaultPlayerSegmentInfo::segmentId);
    record.Member(4, "Conditions", &DefaultPlayerSegmentInfo::conditions);
}

bool IsInAny(const List<ConfigRef<PlayerSegmentInfoBase>>& segments, const PlayerModelBase& player) {
    return segments.IsEmpty() || std::ranges::any_of(segments, [&](const auto& one) { return one->Includes(player); });
}

bool AreAllMetBy(const List<Poly<PlayerCondition>>& conditions, const PlayerModelBase& player) {
    return std::ranges::all_of(conditions, [&](const auto& condition) { return condition->IsMetBy(player); });
}

} // namespace vettle
