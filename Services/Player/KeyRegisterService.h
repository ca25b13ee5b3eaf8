#pragma once

#include "Platform/Engine/Core/Flows.h"

namespace vettle {

// Named switches: a service turns "Avatar_pip" on, and the pip in whatever window shows itself. They stay for as long
// as the game runs. Calls without a key do nothing.
class KeyRegisterService : public Service {
public:
    std::optional<bool> TryGetIsOn(const std::string& key) const; // none for a key that nobody has named
    void SetIsOn(const std::string& key, bool isOn);

    // Called with every change, and at once if the key is new: with off.
    [[nodiscard]] Subscription AddListener(const std::string& key, std::function<void(bool)> listener);

private:
    struct Status {
        bool isOn = false;
        Event<bool> onChanged;
    };
    std::map<std::string, Status> _statuses;
};

} // namespace vettle
