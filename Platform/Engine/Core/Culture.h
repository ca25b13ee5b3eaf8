// How numbers and dates are written where the player lives.
#pragma once

namespace vettle {

struct Culture {
    std::string_view language; // "de"
    std::string_view groupMark;
    std::string_view decimalMark;
    std::array<std::string_view, 12> months; // as they stand in a date
    std::string_view dayMark = {};           // behind the day

    // By its name ("de-AT") or language. None for one that is not known.
    static const Culture* Find(std::string_view name);
    static const Culture& Invariant();
};

// Rounded to so many decimals, an exact tie to the even digit. Without a group mark the digits stand together.
std::string ToFixed(double value, int decimals, std::string_view groupMark = "", std::string_view decimalMark = ".");
// "N0" to "N3": 1234.5 becomes "1,234.50" in English and "1.234,50" in German.
std::string ToGrouped(double value, int decimals, const Culture& culture);
std::string ToPlain(float value); // with as many digits as a float has: 7

// "d MMMM yyyy": "5 March 2024" in English and "5. März 2024" in German.
std::string ToDayMonthYear(std::chrono::year_month_day date, const Culture& culture);

} // namespace vettle
