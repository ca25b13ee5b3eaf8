#include "SharedCode/Server/EventCalendar.h"

#include "Platform/Model/ContentHash.h"
#include "Platform/Model/PlatformActions.h"
#include "Platform/Model/PlayerModelBase.h"
#include "Platform/Model/PlayerProperties.h"
#include "Platform/Records/Bytes.h"
#include "SharedCode/BossFight/BossFightActions.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/LiveOps/LiveOpsEventModelBase.h"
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

bool AreAtOnce(const LiveOpsEventScheduleInfo& one, const LiveOpsEventScheduleInfo& other) {
    return one.EnabledStartTime() < other.EnabledEndTime() && other.EnabledStartTime() < one.EnabledEndTime();
}

Poly<LiveOpsEventContent> ContentOf(const LiveOpsEventTemplateId& id, const ServerContext& context) {
    return FindEventTemplate(dynamic_cast<const ServerGameConfig&>(*context.ServerConfig()), id);
}

// For the player, who may have a time of his own. What he has earned there is what it was then.
bool IsOver(const PlayerLiveOpsEventModel& event, const Owned<LiveOpsEventScheduleInfo>& times, EpochTime now) {
    if (times) return times->EnabledEndTime() <= now;
    const auto* const own = dynamic_cast<const LiveOpsEventModelRoot*>(&event);
    return own && !own->IsOnForPlayer();
}

// Who is in an event stays there when its start is put off.
Owned<LiveOpsEventScheduleInfo> TimesFor(const PlayerLiveOpsEventModel& event,
                                         const Owned<LiveOpsEventScheduleInfo>& planned, EpochTime now) {
    if (!planned || !event.schedule || !IsActivePhase(event.phase) || planned->EnabledStartTime() <= now)
        return planned;
    LiveOpsEventScheduleInfo times = *planned;
    times.phaseStartTimes.Remove(LiveOpsEventPhase::Preview);
    times.phaseStartTimes[LiveOpsEventPhase::NormalActive] = event.schedule->EnabledStartTime();
    return times;
}
} // namespace

std::string EventCalendar::Save() const { return ToBytes(_templates); }

void EventCalendar::Load(std::string_view saved) {
    _templates = Empty;
    if (!saved.empty()) _templates = FromBytes<OrderedMap<ModelGuid, LiveOpsEventTemplateId>>(saved);
}

std::vector<EventCalendar::Occurrence> EventCalendar::OccurrencesNow(PlayerModelBase& player) const {
    std::vector<Occurrence> occurrences;
    const ModelDuration offset = player.timeZoneInfo ? player.timeZoneInfo->currentUtcOffset : ModelDuration();
    for (const PlannedEvent& planned : _plan->events) {
        const bool isForHim = IsInAny(planned.segments, player);
        if (!planned.schedule) {
            occurrences.push_back({IdOf(planned.templateId, {}), planned.templateId, {}, isForHim});
            continue;
        }
        const auto add = [&](const ScheduleOccurrence& round) {
            occurrences.push_back({IdOf(planned.templateId, round.calendarStart), planned.templateId, PhasesOf(round),
                                   isForHim && round.IsVisibleAt(player.Now()) && player.Now() < round.endsAt});
        };
        const auto latest = planned.schedule->LatestStartedBy(player.Now(), offset);
        if (latest && latest->IsVisibleAt(player.Now())) add(*latest);
        if (const auto next = planned.schedule->NextAfter(player.Now(), offset)) add(*next);
    }
    FindJoined(player, occurrences);
    return occurrences;
}

// A running event stays the player's own when operators correct its start, whatever else they change of it.
void EventCalendar::FindJoined(PlayerModelBase& player, std::vector<Occurrence>& occurrences) const {
    std::set<ModelGuid> taken;
    for (Occurrence& occurrence : occurrences) {
        occurrence.joined = player.FindEvent<PlayerLiveOpsEventModel>(occurrence.id);
        if (occurrence.joined) taken.insert(occurrence.id);
    }
    for (Occurrence& occurrence : occurrences) {
        if (occurrence.joined || !occurrence.schedule) continue;
        for (const auto& [id, event] : player.Events()) {
            const LiveOpsEventTemplateId* const known = _templates.Find(id);
            if (!event || !event->schedule || !known || *known != occurrence.templateId || taken.contains(id) ||
                IsOver(*event, event->schedule, player.Now()) || !AreAtOnce(*event->schedule, *occurrence.schedule))
                continue;
            occurrence.joined = &*event;
            taken.insert(id);
            break;
        }
    }
}

// Of players who were saved without them, too.
void EventCalendar::RememberTemplates(ServerContext& context) {
    const auto& events = context.Player().Events();
    _templates.RemoveIf([&](const ModelGuid& id, const auto&) { return !events.Contains(id); });
    for (const auto& [id, event] : events) {
        if (!event || !event->schedule || _templates.Contains(id)) continue;
        const auto planned = std::ranges::find_if(_plan->events, [&](const PlannedEvent& candidate) {
            return IdOf(candidate.templateId, event->schedule->EnabledStartTime()) == id ||
                   ToBytes(ContentOf(candidate.templateId, context)) == ToBytes(event->content);
        });
        if (planned != _plan->events.end()) _templates.Add(id, planned->templateId);
    }
}

void EventCalendar::OnSessionStarted(ServerContext& context) {
    RememberTemplates(context);
    const EpochTime now = context.Player().Now();
    for (const Occurrence& occurrence : OccurrencesNow(context.Player())) { // operators may have changed what runs
        if (!occurrence.joined) continue;
        const PlayerLiveOpsEventModel& event = *occurrence.joined;
        EditEventAction edit;
        edit.eventId = event.id;
        edit.schedule = TimesFor(event, occurrence.schedule, now);
        edit.content = IsOver(event, edit.schedule, now) ? event.content : ContentOf(occurrence.templateId, context);
        const bool isContentSame = ToBytes(edit.content) == ToBytes(event.content);
        if (isContentSame && edit.schedule == event.schedule) continue;
        if (!isContentSame) context.Issue(Poly<PlayerActionRoot>(ClaimBossFightCompletedRewardsAction(event.id)));
        context.Issue(Poly<PlayerActionRoot>(edit));
    }
    Update(context);
}

void EventCalendar::Update(ServerContext& context) {
    for (const Occurrence& occurrence : OccurrencesNow(context.Player())) {
        if (occurrence.joined || !occurrence.canBeJoined || !_offered.insert(occurrence.id).second) continue;
        AddEventAction add;
        add.event = MakeEventModel(*ContentOf(occurrence.templateId, context));
        add.event->id = occurrence.id;
        add.event->schedule = occurrence.schedule;
        add.event->content = ContentOf(occurrence.templateId, context);
        _templates[occurrence.id] = occurrence.templateId;
        context.Issue(Poly<PlayerActionRoot>(add));
    }
}

} // namespace vettle
