#include "UI/Controls/DynamicLabelHandler.h"

#include "Services/GameServices.h"
#include "Services/Player/KeyRegisterService.h"

namespace vettle {

void DynamicLabelHandler::SetCustomKey(const std::string& key) {
    _changed = Services().keys.AddListener(key, [this](bool isOn) { SetActive(isOn); });
    SetActive(Services().keys.TryGetIsOn(key).value_or(false));
}

} // namespace vettle
