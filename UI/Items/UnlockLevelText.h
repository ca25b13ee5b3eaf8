#pragma once

#include "Services/Player/TrophyRoadLevels.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Controls/Translate.h"

namespace vettle {

// "Waits at level 11 of the Trophy Road", or only that it comes, while no level of the trophy road brings it. The text
// tells the level as {0}.
template <class Unlock> std::string TellUnlockLevel(const LocalizationKey& text) {
    const std::optional<int> level = FindUnlockLevel<Unlock>(Services().backend.Player().Config());
    return level ? Translate(text, *level) : Translate("hub_event_comes");
}

} // namespace vettle
