// What the people who run the game have planned: when events take place, and what the mail brings.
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

// For everybody in one of its segments, and to its end for who has joined it.
struct PlannedEvent {
    LiveOpsEventTemplateId templateId;
    Owned<RecurringCalendarSchedule> schedule; // none: once for each player, from their own start
    List<ConfigRef<PlayerSegmentInfoBase>> segments = {};

    static void Describe(Record<PlannedEvent>& record);
};

// Everybody in one of its segments gets it once.
struct PlannedMail {
    int mailId = 0;
    std::optional<int> day; // a gift for the player's first, second, ... day in the game, counted from 0
    LocalizedText title;
    LocalizedText body;
    List<Poly<PlayerReward>> attachments = Empty;
    List<ConfigRef<PlayerSegmentInfoBase>> segments;
    bool showRewardScreen = false; // after the mail, which shows them itself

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

// From the tables in a folder. Throws with all their errors.
std::shared_ptr<const OperationsPlan>
ReadOperationsPlan(const SourceFetcherProvider& tables, const SharedGameConfig& config, const ServerGameConfig& server);

} // namespace vettle
