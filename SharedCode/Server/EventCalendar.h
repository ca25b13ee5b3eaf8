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
    void OnSessionStarted(ServerContext& context) override;
    void Update(ServerContext& context) override;

    struct Occurrence {
        ModelGuid id;
        LiveOpsEventTemplateId templateId;
        Owned<LiveOpsEventScheduleInfo> schedule; // none: the event runs from the player's own start
        bool canBeJoined = true; // else it goes on, or is reviewed, for who has taken part
    };

private:
    std::vector<Occurrence> OccurrencesNow(const PlayerModelBase& player) const; // from preview to review

    std::shared_ptr<const OperationsPlan> _plan;
    std::set<ModelGuid> _offered; // in this session; the client may not have them yet
};

} // namespace vettle
