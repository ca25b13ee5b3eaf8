// Checks that the contents of several live events share.
#pragma once

#include "Platform/Model/ConfigValidationResult.h"

namespace vettle {

class Text;

bool HasOuterWhitespace(const Text& key);
void ReportOuterWhitespace(ConfigValidationResult& problems, std::string_view sheet, const char* name, const Text& key);

inline constexpr const char* kMissingTaskSettings =
    "TaskSettings is null, in general this shouldn't happen but may in heavy event setup when new task added,if error "
    "present for a long time report it";

} // namespace vettle
