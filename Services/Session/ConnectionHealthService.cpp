#include "Services/Session/ConnectionHealthService.h"

#include "Services/Scene/UpdateService.h"

namespace vettle {

ConnectionHealthService::ConnectionHealthService(UpdateService& update, const BackendClient& backend)
    : _backend(backend) {
    update.onAlwaysUpdate.Add<&ConnectionHealthService::Poll>(*this);
}

void ConnectionHealthService::Poll() {
    const ConnectionHealthType health = _backend.ConnectionHealth();
    if (std::exchange(_health, health) != health) onHealthChanged.Raise(health);
}

} // namespace vettle
