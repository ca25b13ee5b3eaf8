#include "Features/Hub/WayToFeature.h"

#include "Platform/Device/Device.h"
#include "Platform/Values/Format.h"
#include "Services/GameServices.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

static std::string KeyOf(const char* what) { return Format(what, Services().backend.Player().playerId.value); }
static std::string LevelKey() { return KeyOf("way_to_feature_{0}"); }
static std::string WantedKey() { return KeyOf("way_to_feature_wanted_{0}"); }

WayToFeature GetWayToFeature() {
    const Preferences& preferences = Services().device.preferences;
    return {preferences.GetInt(LevelKey()), preferences.GetInt(WantedKey()) == 1};
}

void SetWayToFeature(WayToFeature way) {
    Preferences& preferences = Services().device.preferences;
    preferences.SetInt(LevelKey(), way.level);
    preferences.SetInt(WantedKey(), way.isWanted);
}

} // namespace vettle
