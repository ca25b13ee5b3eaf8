#pragma once

#include "Platform/Values/Format.h"
#include "Services/GameServices.h"
#include "Services/Texts/LocalizationService.h"

namespace vettle {

// Returns the text in the player's language, with the values in place of {0}, {1} and so on.
std::string Translate(const LocalizationKey& key, const auto&... values) {
    return Format(Services().localization.GetTextByKey(key), values...);
}

// For texts that operators wrote in the event configuration.
inline std::string Translate(const LocalizedText& text) { return Services().localization.GetText(text); }

} // namespace vettle
