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

ModelDuration LengthOf(const Owned<LiveOpsEventScheduleInfo>& times) {
    return times ? times->EnabledEndTime() - times->EnabledStartTime() : ModelDuration();
}

ModelDuration BetweenStarts(const LiveOpsEventScheduleInfo& one, const LiveOpsEventScheduleInfo& other) {
    const ModelDuration between = one.EnabledStartTime() - other.EnabledStartTime();
    return std::max(between, -between);
}

Poly<LiveOpsEventContent> ContentOf(const LiveOpsEventTemplateId& id, const ServerContext& context) {
    return FindEventTemplate(dynamic_cast<const ServerGameConfig&>(*context.ServerConfig()), id);
}

// For the player, who may have a time of his own. What he has earned there is what it was then.
bool IsOver(const PlayerLiveOpsEventModel& event, const Owned<LiveOpsEventScheduleInfo>& times, EpochTime now) {
    if (times) return times->EnabledEndTime() <= now;
    const auto* const own = dynamic_cast<const LiveOpsEventModelRoot*>(&event);
    return own && own->IsOverAt(now);
}

// As planned now, but who is in it already keeps its start, and the end that he was told unless its row was made
// shorter.
Owned<LiveOpsEventScheduleInfo> TimesFor(const PlayerLiveOpsEventModel& event,
                                         const Owned<LiveOpsEventScheduleInfo>& planned, ModelDuration oldLength,
                                         EpochTime now) {
    if (!planned || !event.schedule) return planned;
    const LiveOpsEventScheduleInfo& own = *event.schedule;
    if (own.EnabledEndTime() <= now && planned->EnabledEndTime() <= now) return own;
    const ModelDuration length = LengthOf(planned);
    const EpochTime promised = length < oldLength ? own.EnabledStartTime() + length : own.EnabledEndTime();
    const ModelDuration delay = std::max(promised - planned->EnabledEndTime(), ModelDuration());
    LiveOpsEventScheduleInfo times;
    for (const auto& [phase, time] : (IsActivePhase(event.phase) ? own : *planned).phaseStartTimes)
        if (phase <= LiveOpsEventPhase::NormalActive) times.phaseStartTimes.Add(phase, time);
    for (const auto& [phase, time] : planned->phaseStartTimes)
        if (phase > LiveOpsEventPhase::NormalActive) times.phaseStartTimes.Add(phase, time + delay);
    return times;
}
} // namespace

std::string EventCalendar::Save() const { return ToBytes(_joined); }

void EventCalendar::Load(std::string_view saved) {
    _joined = Empty;
    if (saved.empty()) return;
    try {
        _joined = FromBytes<OrderedMap<ModelGuid, Joined>>(saved);
    } catch (const std::exception&) { // earlier versions of the game noted the templates alone
        for (const auto& [id, known] : FromBytes<OrderedMap<ModelGuid, LiveOpsEventTemplateId>>(saved))
            _joined.Add(id, {known, {}});
    }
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

// Operators may have moved the start of a running event. It stays the player's own: it is the round that begins nearest
// to it, by less than half its length. He is in one at a time, and in none twice.
void EventCalendar::FindJoined(PlayerModelBase& player, std::vector<Occurrence>& occurrences) const {
    for (Occurrence& round : occurrences) round.joined = player.FindEvent<PlayerLiveOpsEventModel>(round.id);
    for (const auto& [id, event] : player.Events()) {
        const Joined* const known = _joined.Find(id);
        if (!event || !event->schedule || !known) continue;
        const bool isOver = IsOver(*event, event->schedule, player.Now());
        const bool isFound =
            std::ranges::any_of(occurrences, [&](const Occurrence& round) { return round.joined == &*event; });
        Occurrence* nearest = nullptr;
        for (Occurrence& round : occurrences) {
            if (round.joined || !round.schedule || round.templateId != known->templateId) continue;
            const ModelDuration between = BetweenStarts(*event->schedule, *round.schedule);
            const bool isSame = between * 2 < LengthOf(round.schedule);
            if (isSame || !isOver) round.canBeJoined = false;
            if (isSame && !isOver && (!nearest || between < BetweenStarts(*event->schedule, *nearest->schedule)))
                nearest = &round;
        }
        if (nearest && !isFound) nearest->joined = &*event;
    }
}

// Of players who were saved without them, too.
void EventCalendar::RememberTemplates(ServerContext& context) {
    const auto& events = context.Player().Events();
    _joined.RemoveIf([&](const ModelGuid& id, const auto&) { return !events.Contains(id); });
    for (const auto& [id, event] : events) {
        if (!event || !event->schedule || _joined.Contains(id)) continue;
        const auto planned = std::ranges::find_if(_plan->events, [&](const PlannedEvent& candidate) {
            return IdOf(candidate.templateId, event->schedule->EnabledStartTime()) == id ||
                   ToBytes(ContentOf(candidate.templateId, context)) == ToBytes(event->content);
        });
        if (planned != _plan->events.end()) _joined.Add(id, {planned->templateId, {}});
    }
}

void EventCalendar::OnSessionStarted(ServerContext& context) {
    RememberTemplates(context);
    for (const Occurrence& occurrence : OccurrencesNow(context.Player()))
        if (occurrence.joined) FollowPlan(occurrence, context);
    Update(context);
}

// Operators may have changed what runs.
void EventCalendar::FollowPlan(const Occurrence& occurrence, ServerContext& context) {
    const PlayerLiveOpsEventModel& event = *occurrence.joined;
    const EpochTime now = context.Player().Now();
    Joined& known = _joined[event.id];
    EditEventAction edit;
    edit.eventId = event.id;
    edit.schedule = TimesFor(event, occurrence.schedule, known.length, now);
    edit.content = event.content;
    if (!IsOver(event, edit.schedule, now)) {
        edit.content = ContentOf(occurrence.templateId, context);
        event.KeepReached(*edit.content);
    }
    known = {occurrence.templateId, LengthOf(occurrence.schedule)};
    if (edit.schedule == event.schedule && ToBytes(edit.content) == ToBytes(event.content)) return;
    context.Issue(Poly<PlayerActionRoot>(edit));
}

void EventCalendar::Update(ServerContext& context) {
    for (const Occurrence& occurrence : OccurrencesNow(context.Player())) {
        if (occurrence.joined || !occurrence.canBeJoined || !_offered.insert(occurrence.id).second) continue;
        AddEventAction add;
        add.event = MakeEventModel(*ContentOf(occurrence.templateId, context));
        add.event->id = occurrence.id;
        add.event->schedule = occurrence.schedule;
        add.event->content = ContentOf(occurrence.templateId, context);
        _joined[occurrence.id] = {occurrence.templateId, LengthOf(occurrence.schedule)};
        context.Issue(Poly<PlayerActionRoot>(add));
    }
}

void EventCalendar::Joined::Describe(Record<Joined>& record) {
    record.Member(1, "TemplateId", &Joined::templateId);
    record.Member(2, "Length", &Joined::length);
}

} // namespace vettle
