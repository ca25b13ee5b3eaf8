#include "Services/Utils/Colors.h"

#include "Platform/Engine/Core/Numbers.h"
#include "Platform/Values/Format.h"

namespace vettle {

template <class Round> static std::string ToHex(std::initializer_list<float> parts, Round round) {
    std::string text;
    for (const float part : parts) text += Format("{0:X2}", round(part * 255.0f));
    return text;
}

std::string ToHexString(Color color) { return ToHex({color.r, color.g, color.b, color.a}, Truncated<std::uint8_t>); }

std::string GetStringFromColor(Color color) {
    return ToHex({color.r, color.g, color.b}, RoundedHalfToEven<std::uint8_t>);
}

std::string GetStringFromColorWithAlpha(Color color) {
    return ToHex({color.r, color.g, color.b, color.a}, RoundedHalfToEven<std::uint8_t>);
}

Color GetColorFromString(std::string_view text) {
    const std::optional<Color> color = Color::Parse("#" + std::string(text.substr(0, text.size() < 8 ? 6 : 8)));
    if (!color) throw std::invalid_argument(Format("\"{0}\" is no colour", text));
    return *color;
}

} // namespace vettle
