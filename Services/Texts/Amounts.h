// Amounts and spans of time as every counter shows them.
#pragma once

#include "Services/Texts/LocalizationService.h"

namespace vettle {

struct StoreProduct;

// How a country writes numbers.
struct NumberStyle {
    std::string groupMark = ",";
    std::string decimalMark = ".";

    static NumberStyle Of(std::string_view culture); // "de-DE"
    static NumberStyle Current();                    // of the language that the game speaks
};

// "999,999", then short: "1,5M". In the language and the style of the running game.
std::string FormattedAmount(std::int64_t value);
std::string FormattedAmount(int value);
std::string FormattedAmount(float value);                // truncated
std::string FormattedChange(int value);                  // "+1,250"
std::string FormattedChance(float percent);              // "5.19%"
std::string FormattedDecimal(std::string number);        // of "1.25", as tables and `Format` write it
std::string FormattedMoney(const StoreProduct& product); // "$4.99"

using TextLookup = std::function<std::string(const LocalizationKey&)>;
std::string FormatShortNumber(std::int64_t number, const TextLookup& suffix, const NumberStyle& style = {});

// Its two largest units.
std::string GetFormattedTimeDuration(const LocalizationService& localization, Duration span);

} // namespace vettle
