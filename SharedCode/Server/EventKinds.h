#pragma once

#include "Platform/Model/Ids.h"
#include "Platform/Model/PlayerLiveOpsEventModel.h"

namespace vettle {

class ServerGameConfig;

// What operators fill in for a kind of live event, and what a player then gets.
struct EventKind {
    std::string_view name;
    const std::type_info& content;
    Poly<PlayerLiveOpsEventModel> (*makeModel)();
    // Returns null for an unknown id.
    Poly<LiveOpsEventContent> (*findTemplate)(const ServerGameConfig& config, const LiveOpsEventTemplateId& id);
};
std::span<const EventKind> EventKinds();

Poly<PlayerLiveOpsEventModel> MakeEventModel(const LiveOpsEventContent& content); // refuses one of no known kind
// Returns null for an unknown id.
Poly<LiveOpsEventContent> FindEventTemplate(const ServerGameConfig& config, const LiveOpsEventTemplateId& id);

} // namespace vettle
