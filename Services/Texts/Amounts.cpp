#include "Services/Texts/Amounts.h"

#include "Platform/Device/Device.h"
#include "Platform/Engine/Core/Numbers.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/Utf8.h"
#include "Services/GameServices.h"

namespace vettle {

struct NumberUnit {
    std::int64_t size;
    const char* suffixKey;
};
constexpr NumberUnit kMillion{1'000'000, "common_numbers_text_millions"};
constexpr NumberUnit kBillion{1'000'000'000, "common_numbers_text_billions"};

constexpr std::string_view kNarrowSpace = "\u202F";

NumberStyle NumberStyle::Of(std::string_view culture) {
    const std::string_view language = culture.substr(0, culture.find('-'));
    const auto isOneOf = [&](std::initializer_list<std::string_view> languages) {
        return HasItem(languages, language);
    };
    if (isOneOf({"da", "de", "el", "es", "id", "it", "nl", "pt", "ro", "tr", "vi"})) return {".", ","};
    if (isOneOf({"cs", "fi", "fr", "hu", "no", "pl", "ru", "sv", "uk"})) return {std::string(kNarrowSpace), ","};
    return {};
}

NumberStyle NumberStyle::Current() {
    const Language* const language = Services().localization.ActiveLanguage();
    return Of(language ? language->languageId.View() : std::string_view(Services().device.system.culture));
}

// `value` is in units of the last decimal: 1234 with 2 decimals is "12.34".
static std::string Write(std::uint64_t value, std::size_t decimals, const NumberStyle& style) {
    std::string digits = std::to_string(value);
    if (digits.size() <= decimals) digits.insert(0, decimals + 1 - digits.size(), '0');
    const std::size_t wholes = digits.size() - decimals;
    std::string text;
    for (std::size_t i = 0; i < digits.size(); ++i) {
        if (i == wholes)
            text += style.decimalMark;
        else if (i > 0 && i < wholes && (wholes - i) % 3 == 0)
            text += style.groupMark;
        text += digits[i];
    }
    return text;
}

// Uses as many decimals as fit, at most three.
static std::string WriteQuotient(std::uint64_t number, std::uint64_t unit, const NumberStyle& style) {
    constexpr int kRoom = 7;
    for (const auto& [decimals, factor] : {std::pair(3u, 1000u), std::pair(2u, 100u), std::pair(1u, 10u)}) {
        const std::uint64_t step = unit / factor;
        std::string text = Write((number + step / 2) / step, decimals, style);
        text.erase(text.find_last_not_of('0') + 1);
        text.erase(text.find_last_not_of(",.") + 1);
        if (CountLetters(text) <= kRoom) return text;
    }
    return Write((number + unit / 2) / unit, 0, style);
}

static void ReplaceAll(std::string& text, std::string_view from, std::string_view to) {
    for (std::size_t at = 0; (at = text.find(from, at)) != text.npos; at += to.size())
        text.replace(at, from.size(), to);
}

std::string FormatShortNumber(std::int64_t number, const TextLookup& suffix, const NumberStyle& style) {
    const std::uint64_t size = number < 0 ? 0 - static_cast<std::uint64_t>(number) : static_cast<std::uint64_t>(number);
    if (number < kMillion.size) return (number < 0 ? "-" : "") + Write(size, 0, style);

    const NumberUnit& unit = number < kBillion.size ? kMillion : kBillion;
    std::string text = WriteQuotient(size, static_cast<std::uint64_t>(unit.size), style);
    ReplaceAll(text, ".", ","); // short numbers have a comma in all languages
    std::string pattern = suffix(unit.suffixKey);
    ReplaceAll(pattern, "{0} ", "{0}");
    pattern.erase(0, pattern.find_first_not_of(" \t\n"));
    return pattern.find("{0}") == pattern.npos ? text + pattern : Format(pattern, text);
}

std::string GetFormattedTimeDuration(const LocalizationService& localization, Duration span) {
    const std::int64_t minutes = std::chrono::duration_cast<std::chrono::minutes>(span).count();
    const std::int64_t seconds = std::chrono::duration_cast<std::chrono::seconds>(span).count() % 60;
    const auto write = [&](const char* key, std::int64_t larger, std::int64_t smaller) {
        return Format(localization.GetTextByKey(key), larger, smaller);
    };
    if (minutes >= 24 * 60) return write("common_timer_counter_days_and_hours", minutes / 60 / 24, minutes / 60 % 24);
    if (minutes < 60) return write("common_timer_counter_minutes", minutes, seconds);
    return write("common_timer_counter_hours_and_minutes", minutes / 60, minutes % 60);
}

std::string FormattedAmount(std::int64_t value) {
    const auto text = [](const LocalizationKey& key) { return Services().localization.GetTextByKey(key); };
    return FormatShortNumber(value, text, NumberStyle::Current());
}
std::string FormattedAmount(int value) { return FormattedAmount(std::int64_t(value)); }
std::string FormattedAmount(float value) { return FormattedAmount(Truncated<std::int64_t>(value)); }
std::string FormattedChance(float percent) {
    const std::string number = Write(static_cast<std::uint64_t>(std::lround(percent * 100)), 2, NumberStyle::Current());
    return Format(Services().localization.GetTextByKey("common_percentage"), number);
}
std::string FormattedMoney(const StoreProduct& product) {
    const NumberStyle style = NumberStyle::Current();
    const std::string number =
        Write(static_cast<std::uint64_t>(std::lround(product.amount.ToDouble() * 100)), 2, style);
    if (product.currency != "EUR" && product.currency != "USD") return number + "\u00A0" + product.currency;
    const std::string sign(product.currency == "EUR" ? "€" : "$");
    return style.decimalMark == "," ? number + "\u00A0" + sign : sign + number;
}
std::string FormattedDecimal(std::string number) {
    ReplaceAll(number, ".", NumberStyle::Current().decimalMark);
    return number;
}
std::string FormattedChange(int value) { return (value > 0 ? "+" : "") + FormattedAmount(value); }

} // namespace vettle
