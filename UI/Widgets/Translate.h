#pragma once

#include "Architecture/GameServices.h"
#include "Architecture/Localization/LocalizationService.h"
#include "Platform/Values/Format.h"

namespace vettle {

// The text in the player's language, with the values in place of {0}, {1} and so on.
std::string Translate(const LocalizationKey& key, const auto&... values) {
    return Format(Services().localization.GetTextByKey(key), values...);
}

} // namespace vettle
