#pragma once

#include "Platform/Values/OrderedMap.h"
#include "Platform/Values/StringId.h"

namespace vettle {

struct LanguageId : StringId<LanguageId> {
    using StringId::StringId;
};

// A text that comes from the server: its translations, or the key under which the client finds them.
struct LocalizedText {
    OrderedMap<LanguageId, Text> localizations;
    Text localizationKey;

    bool operator==(const LocalizedText&) const = default;
};

} // namespace vettle
