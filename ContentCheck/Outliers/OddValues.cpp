#include "ContentCheck/Outliers/OddValues.h"

#include "ContentCheck/Outliers/NumberSeries.h"
#include "ContentCheck/Rules/NumberRules.h"
#include "Platform/Records/JsonPlaces.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/Letters.h"
#include "Platform/Values/SuggestNames.h"

namespace vettle {
namespace {

constexpr std::size_t kMinNeighbours = 8;
constexpr int kMinCommonCount = 3;

using NumbersByMember = std::map<std::string, NumberSeries>; // absolute values

NumbersByMember NumbersOf(const std::vector<JsonPlace>& places) {
    NumbersByMember all;
    for (const JsonPlace& place : places)
        if (const auto numbers = NumbersIn(place.text, place.line); !place.isText && numbers.size() == 1)
            all[place.name].push_back({std::abs(numbers.front().value), place.line});
    return all;
}

void CheckZeros(const std::string& file, const std::vector<JsonPlace>& places, std::vector<std::string>& found) {
    for (const auto& [member, numbers] : NumbersOf(places))
        if (numbers.size() >= kMinNeighbours && std::ranges::count(numbers, 0, &Number::value) == 1)
            found.push_back(Format("{0}:{1}, {2}: this is the only 0 among these values", file,
                                   std::ranges::find(numbers, 0, &Number::value)->line, member));
}

// Most rows of some tables repeat their own name, as in "head_scrap": {"templateId": "head_scrap"}.
void CheckOwnNames(const std::string& file, const std::vector<JsonPlace>& places, std::vector<std::string>& found) {
    std::map<std::string, int> own;
    std::map<std::string, std::vector<const JsonPlace*>> others;
    for (const JsonPlace& place : places) {
        if (!place.isText || place.path.size() <= place.name.size() || std::ranges::count(place.path, '/') != 1)
            continue;
        if (place.path == place.text + "/" + place.name)
            ++own[place.name];
        else
            others[place.name].push_back(&place);
    }
    for (const auto& [member, strange] : others)
        if (strange.size() == 1 && own[member] > 2)
            found.push_back(Format("{0}:{1}, {2}: all other rows repeat their own name here", file, strange[0]->line,
                                   strange[0]->path));
}

// Returns the path with "*" in place of the row's name and of list indexes. Values with the same result, such as the
// "power" of each row, form a series.
std::string SeriesOf(const std::string& path, const std::string& name) {
    std::string series;
    std::istringstream parts(path);
    for (std::string part; std::getline(parts, part, '/');)
        series += (series.empty() || IsDigit(part[0]) ? std::string("*") : part) + "/";
    return series + name;
}

// Lists at the same place in different rows, such as "Sun/slotArts", have the same length.
void CheckLengths(const std::string& file, const std::vector<JsonPlace>& places, std::vector<std::string>& found) {
    std::map<std::string, TextAtLine> lists; // by path; the text is the last index
    std::map<std::string, std::string> series;
    for (const JsonPlace& place : places) {
        const std::size_t end = place.path.rfind('/');
        if (end == place.path.npos || !IsDigit(place.path[end + 1]) || place.name.ends_with("Sound")) continue;
        const std::string list = place.path.substr(0, end);
        lists.try_emplace(list, TextAtLine{"", place.line}).first->second.text = place.path.substr(end + 1);
        series[list] = SeriesOf(list, place.name);
    }
    std::map<std::string, std::vector<TextAtLine>> all;
    for (const auto& [list, length] : lists) all[series[list]].push_back(length);
    for (const auto& [name, lengths] : all)
        if (const auto other = FindDifferentValue(lengths, 4))
            found.push_back(Format("{0}:{1}, {2}: all other lists have another number of elements", file, other->line,
                                   name.substr(name.rfind('/') + 1)));
}

void CheckSeries(const std::string& file, const std::vector<JsonPlace>& places, std::vector<std::string>& found) {
    std::map<std::string, std::vector<TextAtLine>> all;
    for (const JsonPlace& place : places)
        if (!place.text.empty()) all[SeriesOf(place.path, place.name)].push_back({place.text, place.line});
    for (const auto& [series, said] : all) {
        const std::string name = series.substr(series.rfind('/') + 1);
        if (const auto other = FindDifferentValue(said))
            found.push_back(
                Format("{0}:{1}, {2}: {3} is the only different value", file, other->line, name, other->text));
        std::map<std::string, int> words;
        for (const TextAtLine& each : said) ++words[each.text];
        for (const auto& [word, count] : words)
            for (const auto& [other, others] : words)
                if (count == 1 && others >= kMinCommonCount && !IsDigit(word.back()) && IsMisprint(word, other) &&
                    !ToLower(word).ends_with(ToLower(other))) // "Uncommon" ends with "Common"
                    found.push_back(Format("{0}:{1}, {2}: {3} stands nowhere else; did you mean {4}", file,
                                           std::ranges::find(said, word, &TextAtLine::text)->line, name, word, other));
        if (series.find('*', 1) != series.npos) continue; // a list begins again in each row
        NumberSeries numbers;
        for (const TextAtLine& each : said)
            for (const Number& number : NumbersIn(each.text, each.line)) numbers.push_back(number);
        if (const auto strange = FindNumberUnlikeNeighbours(numbers); strange && numbers.size() == said.size())
            found.push_back(DescribeUnlikeNeighbours(file, strange->line, name, strange->value));
    }
}

} // namespace

std::optional<TextAtLine> FindDifferentValue(const std::vector<TextAtLine>& all, std::size_t minCount) {
    if (all.size() < std::max<std::size_t>(minCount, 3)) return std::nullopt;
    const std::string& usual = all[0].text == all[1].text ? all[0].text : all[2].text;
    const auto isOther = [&](const TextAtLine& said) { return said.text != usual; };
    return std::ranges::count_if(all, isOther) == 1 ? std::optional(*std::ranges::find_if(all, isOther)) : std::nullopt;
}

std::vector<std::string> FindOddValues(const std::string& file, const std::vector<JsonPlace>& places) {
    std::vector<std::string> found;
    CheckOwnNames(file, places, found);
    CheckSeries(file, places, found);
    CheckLengths(file, places, found);
    CheckZeros(file, places, found);
    std::ranges::move(FindUpperOutliers(file, places), std::back_inserter(found));
    return found;
}

std::vector<std::string> FindUpperOutliers(const std::string& file, const std::vector<JsonPlace>& places) {
    std::vector<std::string> found;
    for (const auto& [member, numbers] : NumbersOf(places))
        if (const auto number = FindUpperOutlier(numbers))
            found.push_back(Format("{0}:{1}, {2}: {3} is far more than all other values", file, number->line, member,
                                   ToPlainText(number->value)));
    return found;
}

} // namespace vettle
