#include "SharedCode/Server/EventCalendar.h"

#include "Platform/Model/ContentHash.h"
#include "Platform/Model/PlatformActions.h"
#include "Platform/Model/PlayerModelBase.h"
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

bool IsSame(const PlayerLiveOpsEventModel& event, const LiveOpsEventInfo& planned) {
    return event.schedule == planned.schedule && ToBytes(event.content) == ToBytes(planned.content);
}
} // namespace

std::vector<LiveOpsEventInfo> EventCalendar::EventsNow(const ServerContext& context) const {
    std::vector<LiveOpsEventInfo> events;
    const auto* config = dynamic_cast<const ServerGameConfig*>(context.ServerConfig());
    if (!config) return events;
    const PlayerModelBase& player = const_cast<ServerContext&>(context).Player();
    const ModelDuration offset = player.timeZoneInfo ? player.timeZoneInfo->currentUtcOffset : ModelDuration();
    for (const PlannedEvent& planned : _plan->events) {
        const auto add = [&](EpochTime start, Owned<LiveOpsEventScheduleInfo> schedule) {
            events.push_back({.id = IdOf(planned.templateId, start),
                              .schedule = std::move(schedule),
                              .content = FindEventTemplate(*config, planned.templateId)});
        };
        if (!planned.schedule) {
            add({}, {});
            continue;
        }
        for (const auto& round : {planned.schedule->LatestStartedBy(player.Now(), offset),
                                  planned.schedule->NextAfter(player.Now(), offset)})
            if (round && round->IsVisibleAt(player.Now())) add(round->startsAt, PhasesOf(*round));
    }
    return events;
}

void EventCalendar::OnSessionStarted(ServerContext& context) {
    for (const LiveOpsEventInfo& planned : EventsNow(context)) { // operators may have changed what runs already
        const auto* event = context.Player().FindEvent<PlayerLiveOpsEventModel>(planned.id);
        if (!event || IsSame(*event, planned)) continue;
        EditEventAction edit;
        edit.eventId = planned.id;
        edit.schedule = planned.schedule;
        edit.content = planned.content;
        context.Issue(Poly<PlayerActionRoot>(edit));
    }
    Update(context);
}

void EventCalendar::Update(ServerContext& context) {
    for (const LiveOpsEventInfo& planned : EventsNow(context)) {
        if (context.Player().Events().Contains(planned.id) || !_offered.insert(planned.id).second) continue;
        AddEventAction add;
        add.event = MakeEventModel(*planned.content);
        add.event->id = planned.id;
        add.event->schedule = planned.schedule;
        add.event->content = planned.content;
        context.Issue(Poly<PlayerActionRoot>(add));
    }
}

} // namespace vettle
