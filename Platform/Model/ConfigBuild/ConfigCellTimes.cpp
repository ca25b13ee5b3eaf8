// Dates are written "2024-03-01" or "2024-03-01 12:30:00", durations "1d 12h 30m". A calendar period may also have
// years (y) and months (mo).
#include "Platform/Model/ConfigBuild/ConfigCellParser.h"
#include "Platform/Model/Schedule.h"
#include "Platform/Records/Record.h"
#include "Platform/Values/Letters.h"

namespace vettle {

namespace {

constexpr ConfigTokenSpec kDate{
    "a date like 2024-03-01 12:30:00", [](std::string_view text) {
        constexpr std::string_view kPattern = "0000-00-00 00:00:00";
        std::size_t length = 0;
        while (length < std::min(text.size(), kPattern.size()) &&
               (kPattern[length] == '0' ? IsDigit(text[length]) : kPattern[length] == text[length]))
            ++length;
        return length == kPattern.size() ? length : length >= 10 ? std::size_t{10} : 0;
    }};

CalendarDateTime ParseDate(ConfigCellLexer& lexer) {
    const std::string text = lexer.ParseCustomToken(kDate);
    const auto part = [&](std::size_t start, std::size_t size) {
        return start < text.size() ? std::stoi(text.substr(start, size)) : 0;
    };
    const CalendarDateTime date{part(0, 4), part(5, 2), part(8, 2), part(11, 2), part(14, 2), part(17, 2)};
    const std::chrono::year_month_day day = std::chrono::year(date.year) / date.month / date.day;
    if (!day.ok() || date.hour > 23 || date.minute > 59 || date.second > 59)
        throw ConfigParseError(text + " is no date");
    return date;
}

struct Unit {
    std::string_view name;
    int CalendarPeriod::* field;
};
constexpr std::array kUnits{Unit{"y", &CalendarPeriod::years},   Unit{"mo", &CalendarPeriod::months},
                            Unit{"d", &CalendarPeriod::days},    Unit{"h", &CalendarPeriod::hours},
                            Unit{"m", &CalendarPeriod::minutes}, Unit{"s", &CalendarPeriod::seconds}};

CalendarPeriod ParsePeriod(ConfigCellLexer& lexer) {
    CalendarPeriod period;
    do {
        const int count = lexer.ParseIntegerLiteral();
        if (lexer.IsAtEnd())
            throw ConfigParseError(Format("{0} of what? Days are {0}d, hours {0}h, minutes {0}m", count));
        const std::string name = lexer.ParseIdentifier();
        const auto unit = std::ranges::find(kUnits, std::string_view(name), &Unit::name);
        if (unit == kUnits.end()) throw ConfigParseError(Format("'{0}' is no unit of time: y, mo, d, h, m or s", name));
        period.*unit->field = count;
    } while (lexer.CurrentToken().kind == ConfigToken::IntegerLiteral);
    return period;
}

ModelDuration ParseDuration(ConfigCellLexer& lexer) {
    const CalendarPeriod period = ParsePeriod(lexer);
    if (period.years != 0 || period.months != 0) throw ConfigParseError("years and months have no fixed length");
    return Add(EpochTime(), period) - EpochTime();
}
} // namespace

void RegisterTimes(ConfigCellParser& parser) {
    parser.Register(ParseDate);
    parser.Register(ParsePeriod);
    parser.Register(ParseDuration);
    parser.Register([](ConfigCellLexer& lexer) { return ToTime(ParseDate(lexer)); });
}

} // namespace vettle
