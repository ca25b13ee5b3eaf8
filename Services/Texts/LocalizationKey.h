#pragma once

#include "Platform/Values/StringId.h"

namespace vettle {

// Names a text in all languages: "common_btn_continue". Without a key there is no text.
struct LocalizationKey : StringId<LocalizationKey> {
    using StringId::StringId;
};

} // namespace vettle
