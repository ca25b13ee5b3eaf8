#pragma once

#include "Platform/Model/PlayerLiveOpsEventModel.h"
#include "Platform/Model/ServerFeature.h"

namespace vettle {

class OperationsPlan;

// Lets the player join live events as the operators have planned them.
class EventCalendar : public ServerFeature {
public:
    explicit EventCalendar(std::shared_ptr<const OperationsPlan> plan) : _plan(std::move(plan)) {}

    std::string_view Name() const override { return "EventCalendar"; }
    std::string Save() const override;
    void Load(std::string_view saved) override;
    void OnPlayerLoaded(ServerContext& context) override;
    void OnSessionStarted(ServerContext& context) override;
    void Update(ServerContext& context) override;

private:
    struct Occurrence {
        ModelGuid id;
        LiveOpsEventTemplateId templateId;
        Owned<LiveOpsEventScheduleInfo> schedule; // null: the event starts when the player joins it
        bool canBeJoined = true;                  // false if the player must not join it now
        const PlayerLiveOpsEventModel* joined = nullptr;
    };
    // Returns the occurrences between preview and review, and the next one of each event.
    std::vector<Occurrence> OccurrencesNow(const PlayerModelBase& player) const;
    void FindJoined(const PlayerModelBase& player, std::vector<Occurrence>& occurrences) const;
    void RecordTemplateIds(ServerContext& context);
    void ApplyPlan(const Occurrence& occurrence, ServerContext& context);
    void RecordPlan(ModelGuid id, const Occurrence& round);

    std::shared_ptr<const OperationsPlan> _plan;
    std::set<ModelGuid> _addedEvents; // added in this session; the client may not have them yet
    // By the ids of the player's events.
    OrderedMap<ModelGuid, LiveOpsEventTemplateId> _templates = Empty;
    OrderedMap<ModelGuid, ModelDuration> _lengths = Empty; // as planned at the last session
};

} // namespace vettle
