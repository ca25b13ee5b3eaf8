#pragma once

#include "Services/Session/BackendClient.h"

namespace vettle {

class UpdateService;

// Tells when the connection becomes better or worse.
class ConnectionHealthService : public Service {
public:
    ConnectionHealthService(UpdateService& update, const BackendClient& backend);

    ConnectionHealthType Health() const { return _health; }
    Event<ConnectionHealthType> onHealthChanged;

private:
    void Poll();

    const BackendClient& _backend;
    ConnectionHealthType _health = ConnectionHealthType::NotConnected;
};

} // namespace vettle
