#pragma once

#include "Platform/Values/OrderedMap.h"
#include "Platform/Values/StringId.h"

namespace vettle {

struct LanguageId : StringId<LanguageId> {
    using StringId::StringId;
};

// A text from the server: either its translations, or the key of a text that the client has.
struct LocalizedText {
    OrderedMap<LanguageId, Text> localizations;
    Text localizationKey;

    bool operator==(const LocalizedText&) const = default;
};

} // namespace vettle
