#include "SharedCode/LiveOps/EventValidation.h"

#include "Platform/Values/Text.h"

namespace vettle {

bool HasOuterWhitespace(const Text& key) {
    const auto isBlank = [](char c) { return std::string_view(" \t\r\n").find(c) != std::string_view::npos; };
    return !key.IsEmpty() && (isBlank(key.View().front()) || isBlank(key.View().back()));
}

void ReportOuterWhitespace(ConfigValidationResult& problems, std::string_view sheet, const char* name,
                           const Text& key) {
    if (HasOuterWhitespace(key))
        problems.Error(sheet, "", std::string(name) + " contains invalid whitespace: '" + key.String() + "'");
}

} // namespace vettle
