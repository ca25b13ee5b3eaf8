#pragma once

#include "Platform/Model/ServerFeature.h"

namespace vettle {

// Handles the requests of players to change their names.
class NameRequests : public ServerFeature {
public:
    std::string_view Name() const override { return "NameRequests"; }
    bool Receive(const BackendMessage& request, ServerContext& context) override;
};

} // namespace vettle
