#pragma once

#include "Platform/Engine/Core/Flows.h"

namespace vettle {

// Named on/off switches that connect services to widgets. A service switches "Avatar_pip" on, and every widget that
// listens to this key shows its badge. Switches keep their value until the game closes. An empty key is ignored.
class KeyRegisterService : public Service {
public:
    std::optional<bool> TryGetIsOn(const std::string& key) const; // nullopt for an unknown key
    void SetIsOn(const std::string& key, bool isOn);

    // Calls `listener` on every change. If the key is new, also calls it immediately with false.
    [[nodiscard]] Subscription AddListener(const std::string& key, std::function<void(bool)> listener);

private:
    struct Status {
        bool isOn = false;
        Event<bool> onChanged;
    };
    std::map<std::string, Status> _statuses;
};

} // namespace vettle
