#include "Platform/Engine/UI/Placement.h"

#include "Platform/Engine/Scene/AutoDestroyComponent.h"
#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/UI/LayoutGroup.h"
#include "Platform/Values/List.h"
#include "Platform/Values/SuggestNames.h"

namespace vettle {
namespace {

bool Has(std::string_view words, std::string_view word) { return words.find(word) != words.npos; }

void RequireWords(std::string_view text, const std::vector<std::string>& known) {
    std::istringstream words{std::string(text)};
    for (std::string word; words >> word;)
        if (!HasItem(known, word)) throw std::invalid_argument("there is no " + word + SuggestNames(word, known));
}

// Attaches the node to a side of its parent. Examples: "top right", "center", "left tall", "top wide", "fill".
void SetAnchor(Node& node, std::string_view words) {
    RequireWords(words, {"left", "right", "top", "bottom", "center", "wide", "tall", "fill"});
    const bool isFull = Has(words, "fill");
    const Vector2 side{Has(words, "left")    ? 0.0f
                       : Has(words, "right") ? 1.0f
                                             : 0.5f,
                       Has(words, "bottom") ? 0.0f
                       : Has(words, "top")  ? 1.0f
                                            : 0.5f};
    const bool isWide = isFull || Has(words, "wide");
    const bool isTall = isFull || Has(words, "tall");
    node.pivot = side;
    node.anchorMin = Vector2{isWide ? 0 : side.x, isTall ? 0 : side.y};
    node.anchorMax = Vector2{isWide ? 1 : side.x, isTall ? 1 : side.y};
    node.ignoresLayout = true;
}

// `at` is the distance from that side, inwards. From the centre, it points right and up.
void SetAt(Node& node, Vector2 at) {
    const Vector2 inwards{node.pivot->x == 1 ? -1.0f : 1.0f, node.pivot->y == 1 ? -1.0f : 1.0f};
    node.anchoredPosition = Vector3(at * inwards);
    node.ignoresLayout = true;
}

void SetMargins(Node& node, const LayoutValue& value) { // left, bottom, right and top, or one value for all sides
    const auto side = [&](std::size_t index) { return value.Number(value.numbers.size() > 1 ? index : 0); };
    node.Stretch({side(0), side(1)}, {side(2), side(3)});
    node.ignoresLayout = true;
}

LayoutGroup& Group(Node& node) { return node.GetLayoutGroup() ? *node.GetLayoutGroup() : node.Attach<LayoutGroup>(); }

Sorting& Sort(Node& node) { return node.GetSorting() ? *node.GetSorting() : node.Attach<SortingGroup>(); }

void SetArrange(Node& node, std::string_view kind) {
    RequireWords(kind, {"row", "column", "grid", "flow", "free"});
    constexpr std::array kKinds{"row", "column", "grid", "flow"};
    const auto found = std::ranges::find(kKinds, kind);
    Group(node).enabled = found != kKinds.end(); // "free" disables the arrangement
    if (found != kKinds.end()) Group(node).arrange = static_cast<Arrange>(found - kKinds.begin());
}

using Setter = void (*)(Node& node, const LayoutValue& value);

const std::map<std::string_view, Setter> kSetters{
    {"anchor", [](Node& node, const LayoutValue& value) { SetAnchor(node, value.Text()); }},
    {"at", [](Node& node, const LayoutValue& value) { SetAt(node, value.Pair()); }},
    {"margins", SetMargins},
    {"size", [](Node& node, const LayoutValue& value) { node.sizeDelta = node.layoutSize = value.Pair(); }},
    {"scale", [](Node& node, const LayoutValue& value) { node.scale = Vector3(value.Number(), value.Number(), 1); }},
    {"rotation", [](Node& node, const LayoutValue& value) { node.rotation = value.Number(); }},
    {"active", [](Node& node, const LayoutValue& value) { node.SetActive(value.IsTrue()); }},
    {"alpha", [](Node& node, const LayoutValue& value) { node.group.alpha = value.Number(); }},
    {"clips", [](Node& node, const LayoutValue& value) { node.clipsChildren = value.IsTrue(); }},
    {"layer", [](Node& node, const LayoutValue& value) { Sort(node).layer = value.As<SortingLayer>(); }},
    {"order", [](Node& node, const LayoutValue& value) { Sort(node).order = value.As<int>(); }},
    {"over",
     [](Node& node, const LayoutValue& value) {
         Sort(node).isRelative = true;
         Sort(node).order = value.As<int>();
     }},
    {"tag", [](Node& node, const LayoutValue& value) { node.tag = value.Text(); }},
    {"secondsToDestroy",
     [](Node& node, const LayoutValue& value) { node.Attach<AutoDestroyComponent>(value.Number()); }},
    {"arrange", [](Node& node, const LayoutValue& value) { SetArrange(node, value.Text()); }},
    {"spacing",
     [](Node& node, const LayoutValue& value) {
         Group(node).spacing = Vector2{value.Number(), value.Number(value.numbers.size() - 1)};
     }},
    {"padding",
     [](Node& node, const LayoutValue& value) {
         Group(node).padding = Vector2{value.Number(), value.Number(value.numbers.size() - 1)};
     }},
    {"contentAlign", [](Node& node, const LayoutValue& value) { Group(node).align = value.Pair(); }},
    {"cell", [](Node& node, const LayoutValue& value) { Group(node).cell = value.Pair(); }},
    {"columns", [](Node& node, const LayoutValue& value) { Group(node).columns = value.As<int>(); }},
    {"stretches", [](Node& node, const LayoutValue& value) { Group(node).stretches = value.IsTrue(); }},
    {"fits",
     [](Node& node, const LayoutValue& value) {
         RequireWords(value.Text(), {"width", "height"});
         Group(node).fitsWidth = Has(value.Text(), "width");
         Group(node).fitsHeight = Has(value.Text(), "height");
     }},
};

} // namespace

bool SetPlacement(Node& node, const LayoutProperty& property) {
    const auto setter = kSetters.find(property.name);
    if (setter != kSetters.end()) setter->second(node, property.value);
    return setter != kSetters.end();
}

std::vector<std::string> PlacementProperties() {
    const auto names = std::views::keys(kSetters);
    return {names.begin(), names.end()};
}

} // namespace vettle
