#include "UI/Widgets/DynamicLabelHandler.h"

#include "Architecture/GameServices.h"
#include "Architecture/Progress/KeyRegisterService.h"

namespace vettle {

void DynamicLabelHandler::SetCustomKey(const std::string& key) {
    _changed = Services().keys.AddListener(key, [this](bool isOn) { SetActive(isOn); });
    SetActive(Services().keys.TryGetIsOn(key).value_or(false));
}

} // namespace vettle
