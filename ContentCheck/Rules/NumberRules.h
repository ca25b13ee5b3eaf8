#pragma once

namespace vettle {

struct JsonPlace;

// Throws an exception if the number is outside the limits for the name of its column or member. For tables,
// Content/Data and lessons.
void CheckNumber(const JsonPlace& place);
// The same for layouts, sceneries and animations. In animations, each row names its property.
void CheckDrawingNumber(const JsonPlace& place, std::string_view property);
// Returns the first number of each place, size and the like with a wrong number of elements.
std::vector<const JsonPlace*> FindWrongLengths(const std::vector<JsonPlace>& places);

inline constexpr double kOutlierFactor = 10; // times the next number: most likely a typing error
constexpr bool IsUpperOutlier(double largest, double next) { return largest > kOutlierFactor * std::max(next, 1.0); }

std::string ToPlainText(double number); // "8000000" instead of "8e+06"

} // namespace vettle
