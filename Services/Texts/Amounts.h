// Formats amounts and durations for all screens.
#pragma once

#include "Services/Texts/LocalizationService.h"

namespace vettle {

struct StoreProduct;

// The number format of a country.
struct NumberStyle {
    std::string groupMark = ",";
    std::string decimalMark = ".";

    static NumberStyle Of(std::string_view culture); // such as "de-DE"
    static NumberStyle Current();                    // for the game's current language
};

// Writes "999,999" in full and larger numbers in short, such as "1,5M", in the game's current language.
std::string FormattedAmount(std::int64_t value);
std::string FormattedAmount(int value);
std::string FormattedAmount(float value);                // ignores the decimals
std::string FormattedChange(int value);                  // "+1,250"
std::string FormattedChance(float percent);              // "5.19%"
std::string FormattedDecimal(std::string number);        // expects a decimal point, as in "1.25"
std::string FormattedMoney(const StoreProduct& product); // "$4.99"

using TextLookup = std::function<std::string(const LocalizationKey&)>;
std::string FormatShortNumber(std::int64_t number, const TextLookup& suffix, const NumberStyle& style = {});

// Shows the two largest units.
std::string GetFormattedTimeDuration(const LocalizationService& localization, Duration span);

} // namespace vettle
