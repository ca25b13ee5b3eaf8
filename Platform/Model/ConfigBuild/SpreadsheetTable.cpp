#include "Platform/Model/ConfigBuild/SpreadsheetTable.h"

#include "Platform/Model/ConfigBuild/ConfigParseError.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/Utf8.h"

namespace vettle {

namespace {
constexpr std::string_view kByteOrderMark = "\xEF\xBB\xBF";
constexpr char kOpenQuote[] =
    "a cell begins with a quote and never ends with one; a quote within its text is written twice";

// These parts of texts show that a program has read UTF-8 as another encoding and saved the result: "ü" became "Ã¼".
constexpr std::string_view kMisreadLetters[]{"Ã¤", "Ã¶", "Ã¼", "ÃŸ", "Ã©", "â€"};

class CsvReader {
public:
    CsvReader(std::string_view text, const std::string& file) : _text(text), _file(file) {}

    bool IsAtEnd() const { return _at == _text.size(); }

    SpreadsheetTable::Row ReadRow() {
        SpreadsheetTable::Row row{_line, {}};
        do row.cells.push_back(ReadCell());
        while (Take(','));
        Take('\r');
        if (Take('\n')) ++_line;
        return row;
    }

private:
    bool Take(char c) {
        const bool isNext = !IsAtEnd() && _text[_at] == c;
        _at += isNext;
        return isNext;
    }

    std::string ReadCell() {
        if (!Take('"')) {
            const std::string_view rest = _text.substr(_at);
            const std::string_view cell = rest.substr(0, rest.find_first_of(",\r\n"));
            _at += cell.size();
            return std::string(cell);
        }
        const int firstLine = _line;
        std::string cell;
        while (true) {
            const std::size_t quote = _text.find('"', _at);
            if (quote == _text.npos) throw UnreadableTable(_file, firstLine, kOpenQuote);
            const std::string_view part = _text.substr(_at, quote - _at);
            _line += static_cast<int>(std::ranges::count(part, '\n'));
            cell += part;
            _at = quote + 1;
            if (Take('"')) {
                cell += '"';
            } else {
                if (!IsAtEnd() && std::string_view(",\r\n").find(_text[_at]) == std::string_view::npos)
                    throw UnreadableTable(_file, firstLine, kOpenQuote);
                return cell;
            }
        }
    }

    std::string_view _text;
    const std::string& _file;
    std::size_t _at = 0;
    int _line = 1;
};

// Reports common mistakes of other programs that save tables: a wrong encoding, and semicolons between cells.
void CheckTextFormat(std::string_view text, const std::string& file) {
    int line = 1;
    for (std::string_view rest = text; !rest.empty(); ++line) {
        const std::size_t end = std::min(rest.find('\n'), rest.size() - 1) + 1;
        if (!IsUtf8(rest.substr(0, end)))
            throw UnreadableTable(file, line, "its letters can't be read: save the table as \"CSV UTF-8\"");
        rest.remove_prefix(end);
    }
    for (const std::string_view misread : kMisreadLetters)
        if (const std::size_t at = text.find(misread); at != text.npos)
            throw UnreadableTable(file, static_cast<int>(std::ranges::count(text.substr(0, at), '\n')) + 1,
                                  Format("another program has misread its letters and saved them as \"{0}\": restore "
                                         "the file, and open it as UTF-8",
                                         misread));
    const std::string_view columns = text.substr(0, text.find('\n'));
    if (columns.find(';') != columns.npos && columns.find(',') == columns.npos)
        throw UnreadableTable(file, 1, "separate the cells with commas, not with semicolons");
}
} // namespace

UnreadableTable::UnreadableTable(const std::string& file, int line, const std::string& problem)
    : ConfigParseError(Format("{0}:{1}: {2}", file, line, problem)), file(file), line(line), problem(problem) {}

bool SpreadsheetTable::Row::IsBlank() const {
    return std::ranges::all_of(cells,
                               [](const std::string& cell) { return cell.find_first_not_of(" \t") == cell.npos; });
}

SpreadsheetTable ParseCsv(std::string_view text, std::string name, std::string file) {
    if (text.starts_with(kByteOrderMark)) text.remove_prefix(kByteOrderMark.size());
    CheckTextFormat(text, file);
    SpreadsheetTable table{std::move(name), std::move(file), {}, {}};
    CsvReader reader(text, table.file);
    if (!reader.IsAtEnd()) table.columns = reader.ReadRow();
    while (!reader.IsAtEnd())
        if (SpreadsheetTable::Row row = reader.ReadRow(); !row.IsBlank()) table.rows.push_back(std::move(row));
    return table;
}

std::string ToCsv(const SpreadsheetTable& table) {
    std::string text;
    const auto addRow = [&](const SpreadsheetTable::Row& row) {
        for (const std::string& cell : row.cells) {
            const bool needsQuotes = cell.find_first_of(",\"\r\n") != cell.npos;
            if (needsQuotes) text += '"';
            for (const char letter : cell) text.append(letter == '"' ? 2 : 1, letter);
            text += needsQuotes ? "\"," : ",";
        }
        text.back() = '\n';
    };
    addRow(table.columns);
    for (const SpreadsheetTable::Row& row : table.rows) addRow(row);
    return text;
}

} // namespace vettle
