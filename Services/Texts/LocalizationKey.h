#pragma once

#include "Platform/Values/StringId.h"

namespace vettle {

// The key of a text in all languages, such as "common_btn_continue".
struct LocalizationKey : StringId<LocalizationKey> {
    using StringId::StringId;
};

} // namespace vettle
