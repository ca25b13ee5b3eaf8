// The operators' plan: when live events take place, and which mails players get.
#pragma once

#include "Platform/Model/GameConfigBase.h"
#include "Platform/Model/Ids.h"
#include "Platform/Model/Schedule.h"
#include "Platform/Values/LocalizedText.h"

namespace vettle {

class ServerGameConfig;
class SharedGameConfig;
class SourceFetcherProvider;
struct PlayerReward;
struct PlayerSegmentInfoBase;

// Players in one of the segments can join the event. After that, they keep it until its end.
struct PlannedEvent {
    LiveOpsEventTemplateId templateId;
    Owned<RecurringCalendarSchedule> schedule; // null: each player starts the event individually, and only once
    List<ConfigRef<PlayerSegmentInfoBase>> segments = {};

    static void Describe(Record<PlannedEvent>& record);
};

// Each player in one of the segments gets the mail once.
struct PlannedMail {
    int mailId = 0;
    std::optional<int> day; // for a gift: the player's day in the game, counted from 0
    LocalizedText title;
    LocalizedText body;
    List<Poly<PlayerReward>> attachments = Empty;
    List<ConfigRef<PlayerSegmentInfoBase>> segments;
    bool showRewardScreen = false; // after the mail, which shows the rewards too

    static void Describe(Record<PlannedMail>& record);
};

class OperationsPlan : public GameConfigBase {
public:
    OperationsPlan();
    ~OperationsPlan() override;

    ConfigLibrary<LiveOpsEventTemplateId, PlannedEvent> events;
    ConfigLibrary<int, PlannedMail> mails;

    std::span<const ConfigEntry> Entries() const override;
};

// Reads the plan from its tables. Throws an exception that lists all errors.
std::shared_ptr<const OperationsPlan>
ReadOperationsPlan(const SourceFetcherProvider& tables, const SharedGameConfig& config, const ServerGameConfig& server);

} // namespace vettle
