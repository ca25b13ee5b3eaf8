#pragma once

#include "Platform/Model/Ids.h"
#include "Platform/Model/PlayerLiveOpsEventModel.h"

namespace vettle {

class ServerGameConfig;

// A kind of live event: the content that operators write, and the model that a player gets.
struct EventKind {
    std::string_view name;
    const std::type_info& content;
    Poly<PlayerLiveOpsEventModel> (*makeModel)();
    // Returns null for an unknown id.
    Poly<LiveOpsEventContent> (*findTemplate)(const ServerGameConfig& config, const LiveOpsEventTemplateId& id);
};
std::span<const EventKind> EventKinds();

Poly<PlayerLiveOpsEventModel> MakeEventModel(const LiveOpsEventContent& content); // throws for an unknown kind
// Returns null for an unknown id.
Poly<LiveOpsEventContent> FindEventTemplate(const ServerGameConfig& config, const LiveOpsEventTemplateId& id);

} // namespace vettle
