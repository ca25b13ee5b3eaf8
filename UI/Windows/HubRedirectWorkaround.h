#pragma once

#include "Services/Session/ServicesBootstrapper.h"

namespace vettle {

// Remembers whether the player left the hub's window for another scene. If so, the hub is open again when the player
// returns.
class HubRedirectWorkaround : public Service, public IResettable {
public:
    bool IsHubActive() const { return _isHubActive; }
    void SetActive(bool isActive) { _isHubActive = isActive; }
    void ResetState() override { SetActive(false); }

private:
    bool _isHubActive = false;
};

} // namespace vettle
