// Numbers that belong together, and one of them that doesn't.
#pragma once

namespace vettle {

struct Number {
    double value;
    int line;
};
using NumberSeries = std::vector<Number>;

// "14d" has one; "20 Currency/Vuvo" is an amount, which is compared with others of Vuvo.
double LargestNumberIn(std::string_view cell);
NumberSeries NumbersIn(std::string_view cell, int line); // none if there is anything else

std::optional<Number> FarMoreThanOthers(NumberSeries numbers, std::size_t fewest = 3);
// In a list that may be short: 0, of the other sign, or ten times more or less than those beside it.
bool IsOutOfLine(const NumberSeries& list, std::size_t i);
// Numbers go on much like those before and after them, but for a single one.
std::optional<Number> FindStranger(const NumberSeries& numbers);
// All lists rise, or all fall, but for one number.
std::optional<Number> FindWrongStep(const std::vector<NumberSeries>& lists);

std::string UnlikeNeighbours(const std::string& file, int line, const std::string& name, double number); // in words

} // namespace vettle
