#pragma once

#include "Platform/Engine/Render/Color.h"

namespace vettle {

// Conversions between numbers and hexadecimal texts of at least two digits. The components of a colour go from 0 to 1,
// which is "00" to "FF".
std::string Dec_to_Hex(int value);
int Hex_to_Dec(std::string_view hex); // throws if the text is not hexadecimal
std::string Dec01_to_Hex(float value);
float Hex_to_Dec01(std::string_view hex);

std::string ToHexString(Color color); // "RRGGBBAA", rounded down, for the colour tags of rich text

std::string GetStringFromColor(Color color); // "RRGGBB", rounded to the nearest value
std::string GetStringFromColorWithAlpha(Color color);
Color GetColorFromString(std::string_view text); // "RRGGBB" or "RRGGBBAA"; throws for any other text

} // namespace vettle
