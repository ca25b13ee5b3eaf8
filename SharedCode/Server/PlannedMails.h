#pragma once

#include "Platform/Model/ServerFeature.h"

namespace vettle {

class OperationsPlan;

// Delivers the planned mails to the player.
class PlannedMails : public ServerFeature {
public:
    explicit PlannedMails(std::shared_ptr<const OperationsPlan> plan) : _plan(std::move(plan)) {}

    std::string_view Name() const override { return "PlannedMails"; }
    void OnPlayerReturned(ServerContext& context) override { Update(context); }
    void OnSessionStarted(ServerContext& context) override { Update(context); }
    void Update(ServerContext& context) override;

private:
    std::shared_ptr<const OperationsPlan> _plan;
};

} // namespace vettle
