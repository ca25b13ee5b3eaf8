#pragma once

#include "Platform/Model/ServerFeature.h"

namespace vettle {

// Gives players the names that they ask for.
class NameRequests : public ServerFeature {
public:
    std::string_view Name() const override { return "NameRequests"; }
    bool Receive(const BackendMessage& request, ServerContext& context) override;
};

} // namespace vettle
