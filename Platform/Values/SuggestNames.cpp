#include "Platform/Values/SuggestNames.h"
#include "Platform/Values/Letters.h"

namespace vettle {
namespace {

// The number of letters to change, add or remove to turn one text into the other.
std::size_t CountEdits(std::string_view a, std::string_view b) {
    std::vector<std::size_t> row(b.size() + 1);
    std::iota(row.begin(), row.end(), 0);
    for (std::size_t i = 0; i < a.size(); ++i) {
        std::size_t before = std::exchange(row[0], i + 1);
        for (std::size_t k = 0; k < b.size(); ++k) {
            const std::size_t changed = before + (ToLower(a[i]) == ToLower(b[k]) ? 0 : 1);
            before = row[k + 1];
            row[k + 1] = std::min({changed, before + 1, row[k] + 1});
        }
    }
    return row.back();
}

// Compares with the end of the path only: the name may leave out the parents of a node.
std::size_t CountEditsToPathEnd(std::string_view name, std::string_view path) {
    const auto parts = std::ranges::count(name, '/') + 1;
    std::size_t start = path.size() + 1;
    for (auto i = parts; i > 0 && start != std::string_view::npos && start > 0; --i) start = path.rfind('/', start - 1);
    return CountEdits(name, start == std::string_view::npos || start > path.size() ? path : path.substr(start + 1));
}

} // namespace

std::string SuggestNames(std::string_view name, std::vector<std::string> names) {
    std::ranges::stable_sort(names, {}, [&](const std::string& other) { return CountEditsToPathEnd(name, other); });
    std::string text;
    for (const std::string& near : names | std::views::take(3))
        text += (text.empty() ? "; did you mean " : ", ") + near;
    return text.empty() ? text : text + "?";
}

bool IsMisprint(std::string_view name, std::string_view other) {
    const std::size_t longer = std::max(name.size(), other.size()), shorter = std::min(name.size(), other.size());
    return longer - shorter <= 2 && CountEdits(name, other) <= std::min<std::size_t>(2, name.size() / 3);
}

std::string SuggestNamesFromCode(std::string_view name, const std::vector<std::string>& names) {
    const bool isMisprint =
        std::ranges::any_of(names, [&](const std::string& other) { return IsMisprint(name, other); });
    return SuggestNames(name, names) + (isMisprint ? "" : " A new one needs code.");
}

} // namespace vettle
