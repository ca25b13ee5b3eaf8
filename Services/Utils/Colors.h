#pragma once

#include "Platform/Engine/Render/Color.h"

namespace vettle {

std::string ToHexString(Color color); // "RRGGBBAA", truncated: for the colour tags of rich text

std::string GetStringFromColor(Color color); // "RRGGBB", rounded
std::string GetStringFromColorWithAlpha(Color color);
Color GetColorFromString(std::string_view text); // of either form. Throws when it is neither

} // namespace vettle
