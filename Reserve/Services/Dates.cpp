#include "Reserve/Services/Dates.h"

namespace vettle {

// `pattern` has a 0 for each digit.
static bool Matches(std::string_view text, std::string_view pattern) {
    return std::ranges::equal(
        text, pattern, [](char c, char expected) { return expected == '0' ? c >= '0' && c <= '9' : c == expected; });
}

static int NumberAt(std::string_view text, std::size_t start, std::size_t length) {
    int number = 0;
    std::from_chars(text.data() + start, text.data() + start + length, number);
    return number;
}

static std::optional<std::chrono::minutes> ParseZone(std::string_view zone) {
    const std::chrono::minutes offset(zone.size() < 6 ? 0 : NumberAt(zone, 1, 2) * 60 + NumberAt(zone, 4, 2));
    if (zone == "Z" || Matches(zone, "+00:00")) return offset;
    return Matches(zone, "-00:00") ? std::optional(-offset) : std::nullopt;
}

std::optional<WrittenDate> WrittenDate::TryParseExact(std::string_view text) {
    static constexpr std::string_view kPattern = "0000-00-00T00:00:00.0000000";
    if (!Matches(text.substr(0, kPattern.size()), kPattern)) return std::nullopt;
    const std::string_view zone = text.substr(kPattern.size());
    const std::optional<std::chrono::minutes> utcOffset = ParseZone(zone);
    const std::chrono::year_month_day day{std::chrono::year(NumberAt(text, 0, 4)),
                                          std::chrono::month(static_cast<unsigned>(NumberAt(text, 5, 2))),
                                          std::chrono::day(static_cast<unsigned>(NumberAt(text, 8, 2)))};
    const int hour = NumberAt(text, 11, 2), minute = NumberAt(text, 14, 2), second = NumberAt(text, 17, 2);
    if ((!zone.empty() && !utcOffset) || !day.ok() || hour > 23 || minute > 59 || second > 59) return std::nullopt;
    return WrittenDate{std::chrono::local_days(day) + std::chrono::hours(hour) + std::chrono::minutes(minute) +
                           std::chrono::seconds(second) + Ticks(NumberAt(text, 20, 7)),
                       utcOffset};
}

} // namespace vettle
