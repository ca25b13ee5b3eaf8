#include "ContentCheck/Outliers/NumberSeries.h"

#include "ContentCheck/Rules/NumberRules.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/Letters.h"

namespace vettle {

double LargestNumberIn(std::string_view cell) {
    double largest = 0;
    for (std::size_t i = 0; i < cell.size(); ++i) {
        if (!IsDigit(cell[i])) continue;
        const bool isOfWord = i > 0 && cell[i - 1] != ' ' && cell[i - 1] != ',' && cell[i - 1] != '-';
        std::size_t end = i;
        while (end < cell.size() && (IsDigit(cell[end]) || cell[end] == '.')) ++end;
        const bool isAmount = end + 1 < cell.size() && cell[end] == ' ' && !IsDigit(cell[end + 1]);
        if (!isOfWord && !isAmount)
            largest = std::max(largest, std::strtod(std::string(cell.substr(i, end - i)).c_str(), nullptr));
        i = end;
    }
    return largest;
}

std::optional<Number> FindUpperOutlier(NumberSeries numbers, std::size_t minCount) {
    if (numbers.size() < minCount) return std::nullopt;
    std::ranges::partial_sort(numbers, numbers.begin() + 2, std::greater(), &Number::value);
    return IsUpperOutlier(numbers[0].value, numbers[1].value) ? std::optional(numbers[0]) : std::nullopt;
}

NumberSeries NumbersIn(std::string_view cell, int line) {
    NumberSeries numbers;
    std::istringstream parts{std::string(cell)};
    for (std::string part; std::getline(parts, part, ',');) {
        char* end = nullptr;
        numbers.push_back({std::strtod(part.c_str(), &end), line});
        if (part.empty() || *end != 0) return {};
    }
    return numbers;
}

bool IsUnlikeNeighbours(const NumberSeries& list, std::size_t i) {
    const std::size_t last = list.size() - 1;
    const double one = list[i == 0 ? 2 : i - 1].value, other = list[i == last ? last - 2 : i + 1].value;
    if (one * other <= 0) return false;
    const double value = one < 0 ? -list[i].value : list[i].value;
    const auto [lower, higher] = std::minmax({std::abs(one), std::abs(other)});
    return value <= 0 || value > kOutlierFactor * higher || value * kOutlierFactor < lower;
}

std::string DescribeUnlikeNeighbours(const std::string& file, int line, const std::string& name, double number) {
    return Format("{0}:{1}, {2}: {3} is unlike the neighbouring numbers", file, line, name, ToPlainText(number));
}

std::optional<Number> FindNumberUnlikeNeighbours(const NumberSeries& numbers) {
    constexpr double kMaxRatio = 5;
    constexpr std::size_t kMinCount = 8;
    NumberSeries strange;
    for (std::size_t i = 1; i + 1 < numbers.size(); ++i) {
        const auto [least, most] = std::minmax({std::abs(numbers[i - 1].value), std::abs(numbers[i + 1].value)});
        const double value = std::abs(numbers[i].value);
        if (least > 0 && value > 0 && (value > kMaxRatio * most || value * kMaxRatio < least))
            strange.push_back(numbers[i]);
    }
    return numbers.size() >= kMinCount && strange.size() == 1 ? std::optional(strange[0]) : std::nullopt;
}

std::optional<Number> FindWrongStep(const std::vector<NumberSeries>& lists) {
    constexpr int kMinSteps = 4;
    NumberSeries rises, falls;
    for (const NumberSeries& list : lists)
        for (std::size_t i = 1; i < list.size(); ++i)
            if (list[i].value != list[i - 1].value)
                (list[i].value > list[i - 1].value ? rises : falls).push_back(list[i]);
    if (falls.size() == 1 && rises.size() >= kMinSteps) return falls[0];
    return rises.size() == 1 && falls.size() >= kMinSteps ? std::optional(rises[0]) : std::nullopt;
}

} // namespace vettle
