#include "SharedCode/Server/EventOverlaps.h"

#include "Platform/Values/Format.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Server/EventKinds.h"
#include "SharedCode/Server/OperationsPlan.h"

namespace vettle {

namespace {
constexpr int kMaxRounds = 100; // schedules may have no end

// Events of the same kind may overlap only if even two identical events would not conflict.
bool CanOverlap(const LiveOpsEventContent& one, const LiveOpsEventContent& other) {
    return typeid(one) != typeid(other) || !one.ShouldWarnAboutOverlapWith(one);
}

// An event lasts from its preview to the end of its review, because players have it for that time.
std::optional<EpochTime> FirstOverlap(const RecurringCalendarSchedule& one, const RecurringCalendarSchedule& other,
                                      EpochTime since) {
    const EpochTime searchStart = std::max({ToTime(one.start), ToTime(other.start), since});
    auto round = one.LatestStartedBy(searchStart, {});
    if (!round) round = one.NextAfter(searchStart, {});
    for (int i = 0; round && i < kMaxRounds; ++i) {
        const EpochTime last = round->reviewedUntil - ModelDuration(1);
        for (const auto& otherRound : {other.LatestStartedBy(last, {}), other.NextAfter(last, {})}) {
            if (!otherRound) continue;
            const EpochTime first = std::max(round->previewsAt, otherRound->previewsAt);
            if (std::max(first, since) < std::min(round->reviewedUntil, otherRound->reviewedUntil)) return first;
        }
        round = one.NextAfter(round->startsAt, {});
    }
    return std::nullopt;
}

RecurringCalendarSchedule WithoutPreviewAndReview(RecurringCalendarSchedule schedule) {
    schedule.preview = schedule.review = {};
    return schedule;
}
} // namespace

std::string EventOverlap::ToString() const {
    return Format(isHarmful ? "The events {0} and {1} must not overlap, but they do, first at {2}"
                            : "The events {0} and {1} run side by side, first at {2}. This is allowed",
                  one, other, ToText(first));
}

std::vector<EventOverlap> FindOverlaps(const OperationsPlan& plan, const ServerGameConfig& server, EpochTime since) {
    std::vector<EventOverlap> overlaps;
    const std::vector<PlannedEvent>& events = plan.events.Values();
    for (std::size_t i = 0; i < events.size(); ++i) {
        for (std::size_t j = i + 1; j < events.size(); ++j) {
            const PlannedEvent &one = events[i], &other = events[j];
            if (!one.schedule || !other.schedule) continue;
            const auto content = FindEventTemplate(server, one.templateId);
            const auto otherContent = FindEventTemplate(server, other.templateId);
            if (!content || !otherContent || CanOverlap(*content, *otherContent)) continue;
            const bool isHarmful = content->ShouldWarnAboutOverlapWith(*otherContent);
            // Events without a conflict may be announced and reviewed while the other one runs.
            const auto time = isHarmful ? FirstOverlap(*one.schedule, *other.schedule, since)
                                        : FirstOverlap(WithoutPreviewAndReview(*one.schedule),
                                                       WithoutPreviewAndReview(*other.schedule), since);
            if (time) overlaps.push_back({one.templateId, other.templateId, *time, isHarmful});
        }
    }
    return overlaps;
}

} // namespace vettle
