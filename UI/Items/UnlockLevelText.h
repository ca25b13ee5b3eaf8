#pragma once

#include "Services/Player/TrophyRoadLevels.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Controls/Translate.h"

namespace vettle {

// Returns `text` with the level of the trophy road as {0}, such as "Waits at level 11 of the Trophy Road". If no level
// unlocks the feature, the text only says that it will come.
template <class Unlock> std::string GetUnlockText(const LocalizationKey& text) {
    const std::optional<int> level = FindUnlockLevel<Unlock>(Services().backend.Player().Config());
    return level ? Translate(text, *level) : Translate("hub_event_comes");
}

} // namespace vettle
