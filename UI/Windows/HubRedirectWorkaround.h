#pragma once

#include "Services/Session/ServicesBootstrapper.h"

namespace vettle {

// Whether the player has left the hub's window for another scene, and so shall find it open when he is back.
class HubRedirectWorkaround : public Service, public IResettable {
public:
    bool IsHubActive() const { return _isHubActive; }
    void SetActive(bool isActive) { _isHubActive = isActive; }
    void ResetState() override { SetActive(false); }

private:
    bool _isHubActive = false;
};

} // namespace vettle
