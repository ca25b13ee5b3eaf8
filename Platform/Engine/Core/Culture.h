// The date format of a language. `NumberStyle` in Services/Texts/Amounts.h is the format of numbers.
#pragma once

namespace vettle {

struct Culture {
    std::string_view language;               // "de"
    std::array<std::string_view, 12> months; // in the form used in a date
    std::string_view dayMark = {};           // after the day

    // Finds a culture by name ("de-AT") or language ("de"). Returns null if it is unknown.
    static const Culture* Find(std::string_view name);
    static const Culture& Invariant();
};

// Rounds to `decimals` digits, and an exact tie to the even digit. An empty `groupMark` does not separate thousands.
std::string ToFixed(double value, int decimals, std::string_view groupMark = "");

// "d MMMM yyyy": "5 March 2024" in English and "5. März 2024" in German.
std::string ToDayMonthYear(std::chrono::year_month_day date, const Culture& culture);

} // namespace vettle
