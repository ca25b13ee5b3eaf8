#pragma once

#include "Platform/Model/PlayerLiveOpsEventModel.h"
#include "Platform/Model/ServerFeature.h"

namespace vettle {

class OperationsPlan;

// Lets players join the live events of their time.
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
        Owned<LiveOpsEventScheduleInfo> schedule; // none: the event runs from the player's own start
        bool canBeJoined = true;                  // now, by who hasn't
        const PlayerLiveOpsEventModel* joined = nullptr;
    };
    std::vector<Occurrence> OccurrencesNow(PlayerModelBase& player) const; // from preview to review, and the next one
    void FindJoined(PlayerModelBase& player, std::vector<Occurrence>& occurrences) const;
    void RememberTemplates(ServerContext& context);
    void FollowPlan(const Occurrence& occurrence, ServerContext& context);
    void Remember(ModelGuid id, const Occurrence& round);

    std::shared_ptr<const OperationsPlan> _plan;
    std::set<ModelGuid> _offered; // in this session; the client may not have them yet
    // Of the player's events.
    OrderedMap<ModelGuid, LiveOpsEventTemplateId> _templates = Empty;
    OrderedMap<ModelGuid, ModelDuration> _lengths = Empty; // by their rows, the last time
};

} // namespace vettle
