#include "Platform/Model/ConfigValidationResult.h"

namespace vettle {

void ConfigValidationResult::Add(ConfigLogLevel level, std::string_view sheet, const FormatArgument& key,
                                 std::string message, std::string_view column) {
    messages.push_back({std::string(sheet), Format("{0}", key), std::move(message), std::string(column), level, {}, 0});
}

int ConfigValidationResult::ErrorCount() const {
    return static_cast<int>(std::ranges::count(messages, ConfigLogLevel::Error, &ValidationMessage::level));
}

} // namespace vettle
