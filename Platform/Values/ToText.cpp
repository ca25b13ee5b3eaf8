#include "Platform/Values/ByteArray.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/ModelGuid.h"

namespace vettle {

namespace {
constexpr std::int64_t kDay = 86'400'000;

struct Clock { // a time of day, split into its parts
    explicit Clock(std::int64_t milliseconds)
        : hours(milliseconds / 3'600'000), minutes(milliseconds / 60'000 % 60), seconds(milliseconds / 1000 % 60),
          milliseconds(milliseconds % 1000) {}
    std::int64_t hours, minutes, seconds, milliseconds;
};
} // namespace

std::string ToText(EpochTime time) {
    const auto days = std::chrono::floor<std::chrono::days>(time.ToChrono());
    const std::chrono::year_month_day date(days);
    const Clock clock((time.milliseconds % kDay + kDay) % kDay);
    return Format("{0:0000}-{1:00}-{2:00} {3:00}:{4:00}:{5:00}.{6:000} Z", static_cast<int>(date.year()),
                  static_cast<unsigned>(date.month()), static_cast<unsigned>(date.day()), clock.hours, clock.minutes,
                  clock.seconds, clock.milliseconds);
}

std::string ToText(ModelDuration duration) {
    const std::int64_t days = duration.milliseconds / kDay;
    const Clock clock(std::abs(duration.milliseconds % kDay));
    return Format("{0}{1}{2:00}:{3:00}:{4:00}.{5:000}", duration.milliseconds < 0 ? "-" : "",
                  days == 0 ? "" : Format("{0}.", std::abs(days)), clock.hours, clock.minutes, clock.seconds,
                  clock.milliseconds);
}

std::string ToText(const ModelGuid& guid) {
    std::string text(33, '-');
    for (std::size_t i = 0; i < 16; ++i) {
        text[i] = "0123456789abcdef"[guid.high >> (60 - 4 * i) & 15];
        text[i + 17] = "0123456789abcdef"[guid.low >> (60 - 4 * i) & 15];
    }
    return text;
}

std::optional<ModelGuid> ParseModelGuid(std::string_view text) {
    if (text.size() != 33 || text[16] != '-') return {};
    const auto parse = [](std::string_view digits, std::uint64_t& number) {
        const char* const end = digits.data() + digits.size();
        return std::from_chars(digits.data(), end, number, 16).ptr == end;
    };
    ModelGuid guid;
    if (!parse(text.substr(0, 16), guid.high) || !parse(text.substr(17), guid.low)) return {};
    return guid;
}

std::string ToText(const ByteArray& array) {
    std::string text;
    for (const char byte : array.View()) text += Format("{0:X2}", static_cast<std::uint8_t>(byte));
    return text;
}

std::optional<ByteArray> ParseByteArray(std::string_view text) {
    if (text.size() % 2 != 0) return {};
    std::string bytes;
    for (; !text.empty(); text.remove_prefix(2)) {
        std::uint8_t byte = 0;
        if (std::from_chars(text.data(), text.data() + 2, byte, 16).ptr != text.data() + 2) return {};
        bytes += static_cast<char>(byte);
    }
    return ByteArray{bytes};
}

} // namespace vettle
