#include "Services/Utils/Colors.h"

#include "Platform/Engine/Core/Numbers.h"
#include "Platform/Values/Format.h"

namespace vettle {

std::string Dec_to_Hex(int value) { return Format("{0:X2}", static_cast<std::uint32_t>(value)); }

int Hex_to_Dec(std::string_view hex) {
    std::uint32_t value = 0;
    const char* const end = hex.data() + hex.size();
    const auto [stop, error] = std::from_chars(hex.data(), end, value, 16);
    if (error != std::errc() || stop != end) throw std::invalid_argument(Format("\"{0}\" is not hexadecimal", hex));
    return static_cast<int>(value);
}

std::string Dec01_to_Hex(float value) { return Dec_to_Hex(RoundedHalfToEven<std::uint8_t>(value * 255.0f)); }
float Hex_to_Dec01(std::string_view hex) { return static_cast<float>(Hex_to_Dec(hex)) / 255.0f; }

std::string ToHexString(Color color) {
    std::string text;
    for (const float part : {color.r, color.g, color.b, color.a})
        text += Dec_to_Hex(Truncated<std::uint8_t>(part * 255.0f));
    return text;
}

std::string GetStringFromColor(Color color) {
    return Dec01_to_Hex(color.r) + Dec01_to_Hex(color.g) + Dec01_to_Hex(color.b);
}

std::string GetStringFromColorWithAlpha(Color color) { return GetStringFromColor(color) + Dec01_to_Hex(color.a); }

Color GetColorFromString(std::string_view text) {
    const std::optional<Color> color = Color::Parse("#" + std::string(text.substr(0, text.size() < 8 ? 6 : 8)));
    if (!color) throw std::invalid_argument(Format("\"{0}\" is no colour", text));
    return *color;
}

} // namespace vettle
