#pragma once

#include "Platform/Engine/Core/Flows.h"

namespace vettle {

class BackendClient;
struct Device;

// Tells the providers of analytics how far a new player gets.
class AnalyticsSenderService : public Service {
public:
    AnalyticsSenderService(Device& device, const BackendClient& backend) : _device(device), _backend(backend) {}

    Task<> InitializeConsentsAsync();              // asks the player where the law wants it
    void TrySendFirstStartEvent(std::string step); // until he has completed the first tutorial

private:
    Device& _device;
    const BackendClient& _backend;
};

} // namespace vettle
