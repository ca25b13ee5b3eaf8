#include "SharedCode/Server/EventCalendar.h"

#include "Platform/Model/ContentHash.h"
#include "Platform/Model/PlatformActions.h"
#include "Platform/Model/PlayerModelBase.h"
#include "Platform/Model/PlayerProperties.h"
#include "Platform/Records/Bytes.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Server/EventKinds.h"
#include "SharedCode/Server/OperationsPlan.h"

namespace vettle {

namespace {
// The same for each time that an occurrence is looked at.
ModelGuid IdOf(const LiveOpsEventTemplateId& id, EpochTime start) {
    const BackendContentHash hash = ContentHashOf(Format("{0} {1}", id, start.milliseconds));
    return {hash.high, hash.low};
}

Owned<LiveOpsEventScheduleInfo> PhasesOf(const ScheduleOccurrence& occurrence) {
    using Phase = LiveOpsEventPhase;
    LiveOpsEventScheduleInfo phases;
    if (occurrence.previewsAt < occurrence.startsAt) phases.phaseStartTimes.Add(Phase::Preview, occurrence.previewsAt);
    phases.phaseStartTimes.Add(Phase::NormalActive, occurrence.startsAt);
    if (occurrence.endingSoonAt < occurrence.endsAt)
        phases.phaseStartTimes.Add(Phase::EndingSoon, occurrence.endingSoonAt);
    if (occurrence.endsAt < occurrence.reviewedUntil) phases.phaseStartTimes.Add(Phase::Review, occurrence.endsAt);
    phases.phaseStartTimes.Add(Phase::Concluded, occurrence.reviewedUntil);
    return phases;
}

bool IsSame(const PlayerLiveOpsEventModel& event, const EventCalendar::Occurrence& occurrence,
            const Poly<LiveOpsEventContent>& content) {
    return event.schedule == occurrence.schedule && ToBytes(event.content) == ToBytes(content);
}

Poly<LiveOpsEventContent> ContentOf(const EventCalendar::Occurrence& occurrence, const ServerContext& context) {
    return FindEventTemplate(dynamic_cast<const ServerGameConfig&>(*context.ServerConfig()), occurrence.templateId);
}
} // namespace

// Its own, or the one whose start operators have corrected since the player joined it.
static const PlayerLiveOpsEventModel* FindJoined(PlayerModelBase& player, const EventCalendar::Occurrence& occurrence,
                                                 const Poly<LiveOpsEventContent>& content) {
    if (const auto* event = player.FindEvent<PlayerLiveOpsEventModel>(occurrence.id)) return event;
    if (!occurrence.schedule) return nullptr;
    const LiveOpsEventScheduleInfo& times = *occurrence.schedule;
    for (const auto& [id, event] : player.Events())
        if (event && event->schedule && event->schedule->EnabledStartTime() < times.EnabledEndTime() &&
            times.EnabledStartTime() < event->schedule->EnabledEndTime() && ToBytes(event->content) == ToBytes(content))
            return &*event;
    return nullptr;
}

std::vector<EventCalendar::Occurrence> EventCalendar::OccurrencesNow(const PlayerModelBase& player) const {
    std::vector<Occurrence> occurrences;
    const ModelDuration offset = player.timeZoneInfo ? player.timeZoneInfo->currentUtcOffset : ModelDuration();
    for (const PlannedEvent& planned : _plan->events) {
        const bool isForHim = IsInAny(planned.segments, player);
        if (!planned.schedule) {
            occurrences.push_back({IdOf(planned.templateId, {}), planned.templateId, {}, isForHim});
            continue;
        }
        for (const auto& round : {planned.schedule->LatestStartedBy(player.Now(), offset),
                                  planned.schedule->NextAfter(player.Now(), offset)})
            if (round && round->IsVisibleAt(player.Now()))
                occurrences.push_back({IdOf(planned.templateId, round->calendarStart), planned.templateId,
                                       PhasesOf(*round), isForHim && player.Now() < round->endsAt});
    }
    return occurrences;
}

void EventCalendar::OnSessionStarted(ServerContext& context) {
    for (const Occurrence& occurrence : OccurrencesNow(context.Player())) { // operators may have changed what runs
        EditEventAction edit;
        edit.schedule = occurrence.schedule;
        edit.content = ContentOf(occurrence, context);
        const PlayerLiveOpsEventModel* const event = FindJoined(context.Player(), occurrence, edit.content);
        if (!event) continue;
        edit.eventId = event->id;
        if (!IsSame(*event, occurrence, edit.content)) context.Issue(Poly<PlayerActionRoot>(edit));
    }
    Update(context);
}

void EventCalendar::Update(ServerContext& context) {
    for (const Occurrence& occurrence : OccurrencesNow(context.Player())) {
        if (!occurrence.canBeJoined) continue;
        if (context.Player().Events().Contains(occurrence.id) || !_offered.insert(occurrence.id).second) continue;
        const Poly<LiveOpsEventContent> content = ContentOf(occurrence, context);
        if (FindJoined(context.Player(), occurrence, content)) continue;
        AddEventAction add;
        add.event = MakeEventModel(*content);
        add.event->id = occurrence.id;
        add.event->schedule = occurrence.schedule;
        add.event->content = content;
        context.Issue(Poly<PlayerActionRoot>(add));
    }
}

} // namespace vettle
