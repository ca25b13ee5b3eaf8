#include "SharedCode/Server/EventCalendar.h"

#include "Platform/Model/ContentHash.h"
#include "Platform/Model/PlatformActions.h"
#include "Platform/Model/PlayerModelBase.h"
#include "Platform/Model/PlayerProperties.h"
#include "Platform/Records/Bytes.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/LiveOps/LiveOpsEventModelBase.h"
#include "SharedCode/Server/EventKinds.h"
#include "SharedCode/Server/OperationsPlan.h"

namespace vettle {

namespace {
// The same occurrence always gets the same id.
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

ModelDuration LengthOf(const Owned<LiveOpsEventScheduleInfo>& times) {
    return times ? times->EnabledEndTime() - times->EnabledStartTime() : ModelDuration();
}

ModelDuration GetStartDifference(const LiveOpsEventScheduleInfo& one, const LiveOpsEventScheduleInfo& other) {
    const ModelDuration between = one.EnabledStartTime() - other.EnabledStartTime();
    return std::max(between, -between);
}

Poly<LiveOpsEventContent> ContentOf(const LiveOpsEventTemplateId& id, const ServerContext& context) {
    return FindEventTemplate(dynamic_cast<const ServerGameConfig&>(*context.ServerConfig()), id);
}

// Returns true if the event has ended for the player. Some events have their own time for each player. The content of
// an ended event stays, so that the player gets the promised rewards.
bool IsOver(const PlayerLiveOpsEventModel& event, const Owned<LiveOpsEventScheduleInfo>& times, EpochTime now) {
    if (times) return times->EnabledEndTime() <= now;
    const auto* const own = dynamic_cast<const LiveOpsEventModelRoot*>(&event);
    return own && own->IsOverAt(now);
}

// Returns the times of the event as they are planned now. If the player has joined it already, its start stays, and it
// ends earlier than announced only if operators have shortened it.
Owned<LiveOpsEventScheduleInfo> AdjustTimes(const PlayerLiveOpsEventModel& event,
                                            const Owned<LiveOpsEventScheduleInfo>& planned,
                                            const ModelDuration* oldLength, EpochTime now) {
    if (!planned || !event.schedule || event.phase < LiveOpsEventPhase::NormalActive) return planned;
    const LiveOpsEventScheduleInfo& own = *event.schedule;
    if (own.EnabledEndTime() <= now && planned->EnabledEndTime() <= now) return own;
    const ModelDuration extension = oldLength ? LengthOf(planned) - *oldLength : ModelDuration();
    const ModelDuration delay = std::max(own.EnabledEndTime() + extension - planned->EnabledEndTime(), ModelDuration());
    LiveOpsEventScheduleInfo times;
    for (const auto& [phase, time] : own.phaseStartTimes)
        if (phase <= LiveOpsEventPhase::NormalActive) times.phaseStartTimes.Add(phase, time);
    for (const auto& [phase, time] : planned->phaseStartTimes)
        if (phase > LiveOpsEventPhase::NormalActive) times.phaseStartTimes.Add(phase, time + delay);
    return times;
}

// From ac4512fe until 5ddb948e (both 25 Dec 2026), the saved calendar was one map with these values.
struct TemplateAndLength {
    LiveOpsEventTemplateId templateId;
    ModelDuration length; // 0 if it is unknown

    static void Describe(Record<TemplateAndLength>& record) {
        record.Member(1, "TemplateId", &TemplateAndLength::templateId);
        record.Member(2, "Length", &TemplateAndLength::length);
    }
};
} // namespace

// The lengths come last: builds before 5ddb948e (25 Dec 2026) read only the templates.
std::string EventCalendar::Save() const { return ToBytes(_templates) + ToBytes(_lengths); }

void EventCalendar::Load(std::string_view saved) {
    _templates = Empty;
    _lengths = Empty;
    if (saved.empty()) return;
    try {
        _templates = FromBytes<decltype(_templates)>(saved);
    } catch (const std::exception&) {
        for (const auto& [id, known] : FromBytes<OrderedMap<ModelGuid, TemplateAndLength>>(saved)) {
            _templates.Add(id, known.templateId);
            if (known.length != ModelDuration()) _lengths.Add(id, known.length);
        }
        return;
    }
    const std::string_view rest = saved.substr(ToBytes(_templates).size()); // empty before ac4512fe (25 Dec 2026)
    if (!rest.empty()) _lengths = FromBytes<decltype(_lengths)>(rest);
}

std::vector<EventCalendar::Occurrence> EventCalendar::OccurrencesNow(const PlayerModelBase& player) const {
    std::vector<Occurrence> occurrences;
    const ModelDuration offset = player.timeZoneInfo ? player.timeZoneInfo->currentUtcOffset : ModelDuration();
    for (const PlannedEvent& planned : _plan->events) {
        const bool isForPlayer = IsInAny(planned.segments, player);
        if (!planned.schedule) {
            occurrences.push_back({IdOf(planned.templateId, {}), planned.templateId, {}, isForPlayer});
            continue;
        }
        const auto add = [&](const ScheduleOccurrence& round) {
            occurrences.push_back({IdOf(planned.templateId, round.calendarStart), planned.templateId, PhasesOf(round),
                                   isForPlayer && round.IsVisibleAt(player.Now()) && player.Now() < round.endsAt});
        };
        const auto latest = planned.schedule->LatestStartedBy(player.Now(), offset);
        if (latest && latest->IsVisibleAt(player.Now())) add(*latest);
        if (const auto next = planned.schedule->NextAfter(player.Now(), offset)) add(*next);
    }
    FindJoined(player, occurrences);
    return occurrences;
}

// Finds the events that the player has joined, even if operators have moved the start of a running event. Then the
// event belongs to the occurrence with the nearest start, if the two starts differ by less than half its length. A
// player takes part in one occurrence of an event at a time, and never twice in the same one.
void EventCalendar::FindJoined(const PlayerModelBase& player, std::vector<Occurrence>& occurrences) const {
    for (Occurrence& round : occurrences) round.joined = player.FindEvent<PlayerLiveOpsEventModel>(round.id);
    for (const auto& [id, event] : player.Events()) {
        const LiveOpsEventTemplateId* const known = _templates.Find(id);
        if (!event || !event->schedule || !known) continue;
        const bool isOver = IsOver(*event, event->schedule, player.Now());
        const bool isFound =
            std::ranges::any_of(occurrences, [&](const Occurrence& round) { return round.joined == &*event; });
        Occurrence* nearest = nullptr;
        for (Occurrence& round : occurrences) {
            if (round.joined || !round.schedule || round.templateId != *known) continue;
            const ModelDuration between = GetStartDifference(*event->schedule, *round.schedule);
            const bool isSame = between * 2 < LengthOf(round.schedule);
            if (isSame || !isOver) round.canBeJoined = false;
            if (isSame && !isOver && (!nearest || between < GetStartDifference(*event->schedule, *nearest->schedule)))
                nearest = &round;
        }
        if (nearest && !isFound) nearest->joined = &*event;
    }
}

// Players saved before e42a0dd9 (25 Dec 2026) have events, but their templates are not known.
void EventCalendar::RecordTemplateIds(ServerContext& context) {
    const auto& events = context.Player().Events();
    const auto isGone = [&](const ModelGuid& id, const auto&) { return !events.Contains(id); };
    _templates.RemoveIf(isGone);
    _lengths.RemoveIf(isGone);
    for (const auto& [id, event] : events) {
        if (!event || !event->schedule || _templates.Contains(id)) continue;
        const auto planned = std::ranges::find_if(_plan->events, [&](const PlannedEvent& candidate) {
            return IdOf(candidate.templateId, event->schedule->EnabledStartTime()) == id ||
                   ToBytes(ContentOf(candidate.templateId, context)) == ToBytes(event->content);
        });
        if (planned != _plan->events.end()) _templates.Add(id, planned->templateId);
    }
}

// Removes events that were announced to the player, but are not planned any more. If they are planned for later, they
// are announced again. The phases of the events are not updated yet when this runs.
void EventCalendar::OnPlayerLoaded(ServerContext& context) {
    PlayerModelBase& player = context.Player();
    std::set<ModelGuid> canceled;
    for (const auto& [id, event] : player.Events())
        if (event && event->schedule && event->phase < LiveOpsEventPhase::NormalActive) canceled.insert(id);
    for (const Occurrence& round : OccurrencesNow(player))
        if (round.schedule && round.schedule->PhaseAt(player.Now()) > LiveOpsEventPhase::NotStartedYet)
            canceled.erase(round.id);
    for (const ModelGuid id : canceled) {
        RemoveEventAction remove;
        remove.eventId = id;
        context.Issue(Poly<PlayerActionRoot>(remove));
    }
}

void EventCalendar::OnSessionStarted(ServerContext& context) {
    RecordTemplateIds(context);
    for (const Occurrence& occurrence : OccurrencesNow(context.Player()))
        if (occurrence.joined) ApplyPlan(occurrence, context);
    Update(context);
}

// Applies the changes that operators have made to a running event.
void EventCalendar::ApplyPlan(const Occurrence& occurrence, ServerContext& context) {
    const PlayerLiveOpsEventModel& event = *occurrence.joined;
    const EpochTime now = context.Player().Now();
    EditEventAction edit;
    edit.eventId = event.id;
    edit.schedule = AdjustTimes(event, occurrence.schedule, _lengths.Find(event.id), now);
    edit.content = event.content;
    if (!IsOver(event, edit.schedule, now)) {
        edit.content = ContentOf(occurrence.templateId, context);
        event.PreserveProgress(*edit.content, context.Player());
    }
    RecordPlan(event.id, occurrence);
    if (edit.schedule == event.schedule && ToBytes(edit.content) == ToBytes(event.content)) return;
    context.Issue(Poly<PlayerActionRoot>(edit));
}

void EventCalendar::Update(ServerContext& context) {
    for (const Occurrence& occurrence : OccurrencesNow(context.Player())) {
        if (occurrence.joined || !occurrence.canBeJoined || !_addedEvents.insert(occurrence.id).second) continue;
        AddEventAction add;
        add.event = MakeEventModel(*ContentOf(occurrence.templateId, context));
        add.event->id = occurrence.id;
        add.event->schedule = occurrence.schedule;
        add.event->content = ContentOf(occurrence.templateId, context);
        if (!add.event->IsAvailableFor(context.Player())) continue;
        RecordPlan(occurrence.id, occurrence);
        context.Issue(Poly<PlayerActionRoot>(add));
    }
}

void EventCalendar::RecordPlan(ModelGuid id, const Occurrence& round) {
    _templates[id] = round.templateId;
    _lengths[id] = LengthOf(round.schedule);
}

} // namespace vettle
