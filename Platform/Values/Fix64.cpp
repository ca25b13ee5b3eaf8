#include "Platform/Values/Fix64.h"

namespace vettle {

namespace {
using Wide = unsigned __int128;

constexpr Fix64 kLargest = Fix64::FromRaw(std::numeric_limits<std::int64_t>::max());
// More fractional bits than the result has, so that the last bit of the result is correct.
constexpr int kBits = 60;
constexpr std::int64_t kOne = std::int64_t{1} << kBits;
constexpr std::int64_t kLn2 = 799144290325165979; // ln(2) * 2^60

std::int64_t MultiplyFractions(std::int64_t a, std::int64_t b) {
    return static_cast<std::int64_t>((static_cast<__int128>(a) * b) >> kBits);
}
} // namespace

Fix64 Fix64::FromFloat(float value) {
    const float scaled = value * 4294967296.0f;
    if (!(scaled >= -9223372036854775808.0f)) return FromRaw(std::numeric_limits<std::int64_t>::min()); // NaN too
    if (scaled >= 9223372036854775808.0f) return kLargest;
    return FromRaw(static_cast<std::int64_t>(scaled));
}

Fix64 Sqrt(Fix64 value) {
    if (value <= 0) return 0;
    const Wide square = static_cast<Wide>(value.raw) << 32;
    Wide root = 0;
    for (Wide bit = Wide{1} << 47; bit != 0; bit >>= 1)
        if ((root | bit) * (root | bit) <= square) root |= bit;
    return Fix64::FromRaw(static_cast<std::int64_t>(root));
}

// e^x = 2^n * e^r, where 0 <= r < ln 2, so that the series for e^r needs few terms.
Fix64 Exp(Fix64 value) {
    if (value >= 22) return kLargest;
    if (value <= -23) return 0;
    const __int128 exact = static_cast<__int128>(value.raw) << (kBits - 32);
    auto powerOfTwo = static_cast<int>(exact / kLn2);
    if (exact < 0 && exact % kLn2 != 0) --powerOfTwo;
    const auto rest = static_cast<std::int64_t>(exact - static_cast<__int128>(powerOfTwo) * kLn2);

    std::int64_t sum = kOne, term = kOne;
    for (int i = 1; term != 0; ++i) {
        term = MultiplyFractions(term, rest) / i;
        sum += term;
    }
    if (powerOfTwo >= 31) return kLargest;
    const int shift = kBits - 32 - powerOfTwo;
    if (shift <= 0) return Fix64::FromRaw(sum << -shift);
    return Fix64::FromRaw(((sum >> (shift - 1)) + 1) / 2);
}

// x = 2^n * m, where 1 <= m < 2. Each squaring of m gives the next binary digit of log2(m).
Fix64 Log(Fix64 value) {
    if (value <= 0) throw std::domain_error("the logarithm of a number that is not positive");
    const int highest = 63 - std::countl_zero(static_cast<std::uint64_t>(value.raw));
    Wide mantissa = (static_cast<Wide>(value.raw) << kBits) >> highest;
    std::int64_t fraction = 0;
    for (std::int64_t bit = kOne / 2; bit != 0; bit /= 2) {
        mantissa = (mantissa * mantissa) >> kBits;
        if (mantissa < static_cast<Wide>(kOne) * 2) continue;
        mantissa /= 2;
        fraction += bit;
    }
    const __int128 powerOfTwo = static_cast<__int128>(highest - 32) * kOne + fraction;
    const __int128 product = powerOfTwo * kLn2; // fits, since powerOfTwo is at most 2^65
    return Fix64::FromRaw(static_cast<std::int64_t>(((product >> (2 * kBits - 33)) + 1) / 2));
}

Fix64 Pow(Fix64 base, Fix64 power) {
    if (power == 0) return 1;
    if (base <= 0) return 0;
    return Exp(Log(base) * power);
}

std::string ToText(Fix64 value) {
    constexpr std::uint64_t kTenDigits = 10'000'000'000; // enough to distinguish any two numbers
    const auto bits = static_cast<std::uint64_t>(value.raw);
    const std::uint64_t magnitude = value.raw < 0 ? 0 - bits : bits;
    const auto fraction =
        static_cast<std::uint64_t>((static_cast<Wide>(magnitude & 0xFFFFFFFF) * kTenDigits + 0x80000000) >> 32);
    std::string text = (value.raw < 0 ? "-" : "") + std::to_string(magnitude >> 32);
    if (fraction == 0) return text;
    text += "." + std::to_string(kTenDigits + fraction).substr(1);
    return text.substr(0, text.find_last_not_of('0') + 1);
}

std::optional<Fix64> ParseFix64(std::string_view text) {
    const bool isNegative = text.starts_with('-');
    if (isNegative) text.remove_prefix(1);
    const std::size_t point = std::min(text.find('.'), text.size());
    const std::string_view whole = text.substr(0, point), digits = text.substr(std::min(point + 1, text.size()));
    const auto isDigit = [](char c) { return c >= '0' && c <= '9'; };
    if (whole.empty() || !std::ranges::all_of(whole, isDigit) || !std::ranges::all_of(digits, isDigit)) return {};
    if (point < text.size() && digits.empty()) return {};

    std::uint32_t number = 0;
    if (std::from_chars(whole.data(), whole.data() + whole.size(), number).ec != std::errc()) return {};
    if (number > (isNegative ? 0x80000000u : 0x7FFFFFFFu)) return {};
    std::uint64_t fraction = 0, scale = 1; // rounded to the nearest value; digits after the 18th make no difference
    for (const char c : digits.substr(0, 18)) {
        fraction = fraction * 10 + static_cast<std::uint64_t>(c - '0');
        scale *= 10;
    }
    const Wide exact = (static_cast<Wide>(fraction) << 33) / scale;
    const auto raw = (static_cast<Wide>(number) << 32) + (exact + 1) / 2;
    if (raw > static_cast<Wide>(std::numeric_limits<std::int64_t>::max()) + isNegative) return {};
    return Fix64::FromRaw(
        static_cast<std::int64_t>(isNegative ? 0 - static_cast<std::uint64_t>(raw) : static_cast<std::uint64_t>(raw)));
}

} // namespace vettle
