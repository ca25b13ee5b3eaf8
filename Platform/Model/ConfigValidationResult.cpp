#include "Platform/Model/ConfigValidationResult.h"

#include "Platform/Model/ConfigBuild/SpreadsheetTable.h"
#include "Platform/Values/Letters.h"

namespace vettle {

namespace {

bool IsWordCharacter(char c) { return IsDigit(c) || ('a' <= ToLower(c) && ToLower(c) <= 'z') || c == '_'; }

bool HasWord(std::string_view text, std::string_view word) {
    for (std::size_t at = text.find(word); at != text.npos; at = text.find(word, at + 1))
        if ((at == 0 || !IsWordCharacter(text[at - 1])) &&
            (at + word.size() == text.size() || !IsWordCharacter(text[at + word.size()])))
            return true;
    return false;
}

// Finds the first line from `first` to before `end` with `value` in a column of that name, or in any column if the name
// is empty. Returns 0 if there is none.
int LineOfCell(const SpreadsheetTable& table, int first, int end, std::string_view column, std::string_view value) {
    for (const SpreadsheetTable::Row& row : table.rows)
        for (std::size_t c = 0; first <= row.line && row.line < end && c < row.cells.size(); ++c)
            if ((column.empty() || HasWord(table.columns.Cell(c), column)) && HasWord(row.cells[c], value))
                return row.line;
    return 0;
}

} // namespace

// The line of the message's row. In the table of a single object, each member has a row, so the row is found by the
// member's name in the message.
int ConfigValidationResult::LineOf(const Sheet& sheet, const ValidationMessage& message, std::string_view value) {
    auto row = sheet.lines.find(message.configKey);
    if (row == sheet.lines.end()) row = sheet.lines.find(message.columnHint);
    for (auto other = sheet.lines.begin(); row == sheet.lines.end() && other != sheet.lines.end(); ++other)
        if (!IsDigit(other->first.front()) && HasWord(message.message, other->first)) row = other;
    const int first = row == sheet.lines.end() ? sheet.table->columns.line : row->second;
    if (value.empty()) return first;

    int end = std::numeric_limits<int>::max();
    for (const auto& [key, line] : sheet.lines)
        if (row != sheet.lines.end() && line > first) end = std::min(end, line);
    if (message.columnHint.empty()) return std::max(first, LineOfCell(*sheet.table, first, end, "", value));
    // The column hint may be a path inside a column: "Stages/3/FreeRewards/0/Amount" is in the column FreeRewards.
    for (std::string_view path = message.columnHint; !path.empty();) {
        const std::size_t start = path.find_last_of("./") + 1;
        if (const int line = LineOfCell(*sheet.table, first, end, path.substr(start), value)) return line;
        path = path.substr(0, std::max<std::size_t>(start, 1) - 1);
    }
    return first;
}

void ConfigValidationResult::Add(ConfigLogLevel level, std::string_view sheet, const FormatArgument& key,
                                 std::string message, std::string_view column, std::string_view value) {
    ValidationMessage added{
        std::string(sheet), Format("{0}", key), std::move(message), std::string(column), level, {}, 0};
    const auto hasRow = [&](const auto& other) { return other.second.lines.contains(added.configKey); };
    auto known = _sheets.find(sheet);
    // Some rules use another name for the table.
    if (known == _sheets.end()) known = std::ranges::find_if(_sheets, hasRow);
    if (known != _sheets.end()) {
        added.file = known->second.table->file;
        added.line = LineOf(known->second, added, value);
    }
    messages.push_back(std::move(added));
}

void ConfigValidationResult::RegisterSheet(std::string_view sheet, const SpreadsheetTable& table) {
    _sheets[std::string(sheet)].table = std::make_shared<SpreadsheetTable>(table);
}

void ConfigValidationResult::RegisterRow(std::string_view sheet, std::string_view key, int line) {
    if (!key.empty()) _sheets[std::string(sheet)].lines.try_emplace(std::string(key), line);
}

int ConfigValidationResult::ErrorCount() const {
    return static_cast<int>(std::ranges::count(messages, ConfigLogLevel::Error, &ValidationMessage::level));
}

} // namespace vettle
