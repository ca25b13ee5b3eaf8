// Numbers that belong together, and ways to find the odd one among them.
#pragma once

namespace vettle {

struct Number {
    double value;
    int line;
};
using NumberSeries = std::vector<Number>;

// "14d" contains 14. Amounts such as "20 Currency/Vuvo" don't count: IdsAndAmounts compares them.
double LargestNumberIn(std::string_view cell);
NumberSeries NumbersIn(std::string_view cell, int line); // empty if the cell contains anything else

std::optional<Number> FindUpperOutlier(NumberSeries numbers, std::size_t minCount = 3);
// For short lists. True if the number is 0, has the other sign, or is ten times more or less than its neighbours.
bool IsUnlikeNeighbours(const NumberSeries& list, std::size_t i);
// Finds the only number that differs greatly from its neighbours.
std::optional<Number> FindNumberUnlikeNeighbours(const NumberSeries& numbers);
// Finds the only step down in lists that rise, or the only step up in lists that fall.
std::optional<Number> FindWrongStep(const std::vector<NumberSeries>& lists);

std::string DescribeUnlikeNeighbours(const std::string& file, int line, const std::string& name, double number);

} // namespace vettle
