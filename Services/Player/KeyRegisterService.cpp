#include "Services/Player/KeyRegisterService.h"

namespace vettle {

std::optional<bool> KeyRegisterService::TryGetIsOn(const std::string& key) const {
    const auto status = _statuses.find(key);
    return status == _statuses.end() ? std::nullopt : std::optional(status->second.isOn);
}

void KeyRegisterService::SetIsOn(const std::string& key, bool isOn) {
    if (key.empty()) return;
    Status& status = _statuses[key];
    if (std::exchange(status.isOn, isOn) != isOn) status.onChanged.Raise(isOn);
}

Subscription KeyRegisterService::AddListener(const std::string& key, std::function<void(bool)> listener) {
    if (key.empty()) return {};
    const auto [status, isNew] = _statuses.try_emplace(key);
    if (isNew) listener(false);
    return status->second.onChanged.Listen(std::move(listener));
}

} // namespace vettle
