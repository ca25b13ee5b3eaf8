#include "Features/Hub/FeatureUnlockProgress.h"

#include "Platform/Device/Device.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/ParseNumber.h"

namespace vettle {

static std::string KeyOf(int level) {
    return Format("way_to_feature_{0}_{1}", Services().backend.Player().playerId.value, level);
}

FeatureUnlockProgress GetFeatureUnlockProgress(int level) {
    const auto session = ParseNumber<std::int64_t>(Services().device.preferences.GetText(KeyOf(level)));
    return {session.has_value(), EpochTime(session.value_or(0))};
}

void SetFeatureUnlockProgress(int level, FeatureUnlockProgress progress) {
    Preferences& preferences = Services().device.preferences;
    if (progress.isPending)
        preferences.SetText(KeyOf(level), std::to_string(progress.session.milliseconds));
    else
        preferences.Delete(KeyOf(level));
    preferences.Save(); // at once, like the claimed level: otherwise a crash could lose the way to the feature
}

} // namespace vettle
