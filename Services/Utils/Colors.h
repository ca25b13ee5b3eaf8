#pragma once

#include "Platform/Engine/Render/Color.h"

namespace vettle {

// Hexadecimal texts, of at least two digits; a part of a colour goes from 0 to 1, "00" to "FF".
std::string Dec_to_Hex(int value);
int Hex_to_Dec(std::string_view hex); // throws when it is none
std::string Dec01_to_Hex(float value);
float Hex_to_Dec01(std::string_view hex);

std::string ToHexString(Color color); // "RRGGBBAA", truncated: for the colour tags of rich text

std::string GetStringFromColor(Color color); // "RRGGBB", rounded
std::string GetStringFromColorWithAlpha(Color color);
Color GetColorFromString(std::string_view text); // of either form. Throws when it is neither

} // namespace vettle
