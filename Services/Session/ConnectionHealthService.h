#pragma once

#include "Services/Session/BackendClient.h"

namespace vettle {

class UpdateService;

// Reports when the quality of the connection changes.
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
