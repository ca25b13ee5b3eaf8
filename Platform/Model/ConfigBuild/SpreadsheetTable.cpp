#include "Platform/Model/ConfigBuild/SpreadsheetTable.h"

#include "Platform/Model/ConfigBuild/ConfigParseError.h"
#include "Platform/Values/Format.h"

namespace vettle {

namespace {
constexpr std::string_view kByteOrderMark = "\xEF\xBB\xBF";

class CsvReader {
public:
    explicit CsvReader(std::string_view text) : _text(text) {}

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
            if (quote == _text.npos) throw ConfigParseError(Format("line {0}: a quoted cell has no end", firstLine));
            const std::string_view part = _text.substr(_at, quote - _at);
            _line += static_cast<int>(std::ranges::count(part, '\n'));
            cell += part;
            _at = quote + 1;
            if (Take('"')) {
                cell += '"';
            } else {
                if (!IsAtEnd() && std::string_view(",\r\n").find(_text[_at]) == std::string_view::npos)
                    throw ConfigParseError(Format("line {0}: text follows a quoted cell", _line));
                return cell;
            }
        }
    }

    std::string_view _text;
    std::size_t _at = 0;
    int _line = 1;
};
} // namespace

bool SpreadsheetTable::Row::IsBlank() const {
    return std::ranges::all_of(cells,
                               [](const std::string& cell) { return cell.find_first_not_of(" \t") == cell.npos; });
}

SpreadsheetTable ParseCsv(std::string_view text, std::string name, std::string file) {
    if (text.starts_with(kByteOrderMark)) text.remove_prefix(kByteOrderMark.size());
    SpreadsheetTable table{std::move(name), std::move(file), {}, {}};
    CsvReader reader(text);
    if (!reader.IsAtEnd()) table.columns = reader.ReadRow();
    while (!reader.IsAtEnd())
        if (SpreadsheetTable::Row row = reader.ReadRow(); !row.IsBlank()) table.rows.push_back(std::move(row));
    return table;
}

} // namespace vettle
