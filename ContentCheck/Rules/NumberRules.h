#pragma once

namespace vettle {

struct JsonPlace;

// What a number may be, by the name of its column or member: in the tables, in Content/Data and in lessons. Throws what
// is wrong.
void CheckNumber(const JsonPlace& place);
// The same for layouts, sceneries and animations, whose rows tell the property by themselves.
void CheckDrawn(const JsonPlace& place, std::string_view property);
// The first numbers of places, sizes and the like that have one too few or too many.
std::vector<const JsonPlace*> FindWrongLengths(const std::vector<JsonPlace>& places);

inline constexpr double kFarMore = 10; // times the next one: most likely a finger slipped
constexpr bool IsFarMore(double largest, double next) { return largest > kFarMore * std::max(next, 1.0); }

std::string ToPlainText(double number); // 8000000 instead of 8e+06

} // namespace vettle
