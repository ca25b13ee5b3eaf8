#include "Platform/Model/ConfigValidationResult.h"

namespace vettle {

void ConfigValidationResult::Add(ConfigLogLevel level, std::string_view sheet, const FormatArgument& key,
                                 std::string message, std::string_view column) {
    ValidationMessage added{
        std::string(sheet), Format("{0}", key), std::move(message), std::string(column), level, {}, 0};
    auto place = _places.find({added.sheetName, added.configKey});
    if (place == _places.end()) place = _places.find({added.sheetName, ""});
    if (place != _places.end()) std::tie(added.file, added.line) = place->second;
    messages.push_back(std::move(added));
}

void ConfigValidationResult::NotePlace(std::string_view sheet, std::string_view key, std::string_view file, int line) {
    _places.try_emplace({std::string(sheet), std::string(key)}, file, line);
}

int ConfigValidationResult::ErrorCount() const {
    return static_cast<int>(std::ranges::count(messages, ConfigLogLevel::Error, &ValidationMessage::level));
}

} // namespace vettle
