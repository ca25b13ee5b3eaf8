// Events that run for some days: what operators set up, and what each player has reached in them.
#pragma once

#include "Platform/Model/Ids.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/ModelGuid.h"
#include "Platform/Values/OrderedMap.h"
#include "Platform/Values/Owned.h"

namespace vettle {

class ConfigValidationResult;
class PlayerModelBase;
class SharedConfigBase;

VETTLE_CLOSED_ENUM(LiveOpsEventPhase, "LiveOpsEventPhase", None = -1, NotStartedYet = 1, Preview, NormalActive,
                   EndingSoon, Review, Concluded);

inline bool IsActivePhase(LiveOpsEventPhase phase) {
    return phase == LiveOpsEventPhase::NormalActive || phase == LiveOpsEventPhase::EndingSoon;
}

struct LiveOpsEventScheduleInfo {
    OrderedMap<LiveOpsEventPhase, EpochTime> phaseStartTimes = Empty; // in the order of the phases

    EpochTime EnabledStartTime() const; // of the active phases
    EpochTime EnabledEndTime() const;
    EpochTime ConcludedTime() const;
    std::optional<EpochTime> StartOf(LiveOpsEventPhase phase) const;
    LiveOpsEventPhase PhaseAt(EpochTime time) const;

    bool operator==(const LiveOpsEventScheduleInfo&) const = default;
    static void Describe(Record<LiveOpsEventScheduleInfo>& record);
};

// What operators set up for one occurrence.
struct LiveOpsEventContent : Polymorphic {
    virtual void Validate(ConfigValidationResult&, const SharedConfigBase&) const {}
    virtual bool ShouldWarnAboutOverlapWith(const LiveOpsEventContent&) const { return true; }
};

struct LiveOpsEventInfo {
    ModelGuid id;
    Owned<LiveOpsEventScheduleInfo> schedule;
    Poly<LiveOpsEventContent> content;
    LiveOpsEventPhase phase = LiveOpsEventPhase::None;
};

// A player's part in one occurrence. Phase and content are already the new ones when a hook runs.
struct PlayerLiveOpsEventModel : Polymorphic {
    using Phases = std::span<const LiveOpsEventPhase>;

    ModelGuid id;
    Owned<LiveOpsEventScheduleInfo> schedule; // none: active from the player's own start, without an end
    Poly<LiveOpsEventContent> content;
    LiveOpsEventPhase phase = LiveOpsEventPhase::None;
    std::optional<EpochTime> latestUnacknowledgedUpdate;
    bool playerIsInTargetAudience = false;

    // Called once for each change, however many phases were skipped while the player was away.
    virtual void OnPhaseChanged(PlayerModelBase&, LiveOpsEventPhase /*old*/, Phases /*skipped*/, LiveOpsEventPhase) {}
    virtual void OnParamsUpdated(PlayerModelBase&, const LiveOpsEventInfo& /*old*/, const LiveOpsEventInfo&) {}
    // Asked before he joins it.
    virtual bool IsFor(PlayerModelBase&) const { return true; }
    // Operators have planned other contents for it: puts into them what stays the player's as it was.
    virtual void KeepReached(LiveOpsEventContent& /*planned*/, PlayerModelBase&) const {}
    // False while something in it is still the player's. Until then it stays in review for him.
    virtual bool AllowRemove(const PlayerModelBase&) const { return true; }

    LiveOpsEventInfo Info() const { return {id, schedule, content, phase}; }
    void MoveToPhaseAt(EpochTime time, PlayerModelBase& player);

    static void Describe(Record<PlayerLiveOpsEventModel>& record);
};

struct PlayerLiveOpsEventsModel {
    OrderedMap<ModelGuid, Poly<PlayerLiveOpsEventModel>> eventModels = Empty; // in the order in which they were joined

    static void Describe(Record<PlayerLiveOpsEventsModel>& record);
};

// A row of the server's configuration from which occurrences are made.
template <class Content> struct LiveOpsEventTemplateConfigData {
    LiveOpsEventTemplateId templateId;
    Owned<Content> content;

    static void Describe(Record<LiveOpsEventTemplateConfigData>& record) {
        record.Member(1, "TemplateId", &LiveOpsEventTemplateConfigData::templateId);
        record.Member(2, "Content", &LiveOpsEventTemplateConfigData::content);
        record.Key(&LiveOpsEventTemplateConfigData::templateId);
    }
};

} // namespace vettle
