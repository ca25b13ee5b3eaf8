// Events that last a few days: their settings, made by operators, and each player's progress.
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
    OrderedMap<LiveOpsEventPhase, EpochTime> phaseStartTimes = Empty; // sorted by phase

    EpochTime EnabledStartTime() const; // start of the first active phase
    EpochTime EnabledEndTime() const;
    EpochTime ConcludedTime() const;
    std::optional<EpochTime> StartOf(LiveOpsEventPhase phase) const;
    LiveOpsEventPhase PhaseAt(EpochTime time) const;

    bool operator==(const LiveOpsEventScheduleInfo&) const = default;
    static void Describe(Record<LiveOpsEventScheduleInfo>& record);
};

// The settings of one occurrence of an event.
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

// A player's progress in one occurrence of an event. When a virtual function is called, `phase` and `content` already
// have their new values.
struct PlayerLiveOpsEventModel : Polymorphic {
    using Phases = std::span<const LiveOpsEventPhase>;

    ModelGuid id;
    Owned<LiveOpsEventScheduleInfo> schedule; // null: active as soon as the player joins, without an end
    Poly<LiveOpsEventContent> content;
    LiveOpsEventPhase phase = LiveOpsEventPhase::None;
    std::optional<EpochTime> latestUnacknowledgedUpdate;
    bool playerIsInTargetAudience = false;

    // Called once for each change, even if several phases were skipped while the player was away.
    virtual void OnPhaseChanged(PlayerModelBase&, LiveOpsEventPhase /*old*/, Phases /*skipped*/, LiveOpsEventPhase) {}
    virtual void OnParamsUpdated(PlayerModelBase&, const LiveOpsEventInfo& /*old*/, const LiveOpsEventInfo&) {}
    // Checked before the player joins the event.
    virtual bool IsAvailableFor(const PlayerModelBase&) const { return true; }
    // Called before operators' new content replaces the current one. Copies into `planned` the parts that must not
    // change for this player.
    virtual void PreserveProgress(LiveOpsEventContent& /*planned*/, const PlayerModelBase&) const {}
    // False while the player still has something to collect. The event then stays in review for this player.
    virtual bool AllowRemove(const PlayerModelBase&) const { return true; }

    LiveOpsEventInfo Info() const { return {id, schedule, content, phase}; }
    void MoveToPhaseAt(EpochTime time, PlayerModelBase& player);

    static void Describe(Record<PlayerLiveOpsEventModel>& record);
};

struct PlayerLiveOpsEventsModel {
    OrderedMap<ModelGuid, Poly<PlayerLiveOpsEventModel>> eventModels = Empty; // in the order in which the player joined

    static void Describe(Record<PlayerLiveOpsEventsModel>& record);
};

// A row of the server's configuration that is used to create occurrences of an event.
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
