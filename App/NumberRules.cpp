#include "App/NumberRules.h"

#include "Platform/Records/JsonPlaces.h"
#include "Platform/Values/Format.h"

namespace vettle {
namespace {

constexpr double kNoEnd = std::numeric_limits<double>::max();

struct Limits {
    std::string_view name;
    double least;
    double most;
};
constexpr Limits kLimits[]{
    {"amount", 1, kNoEnd}, // of a reward in Content/Data
    {"atMost", 0, 60},     // seconds of a lesson, like its "value"
    {"DiscountValue", 0, 99},
    {"fade", 0, 10},
    {"MaxSecondaryCharacteristicsCount", 0, 20},
    {"PointsPerWin", 1, kNoEnd},
    {"PointsToComplete", 1, kNoEnd},
    {"PointsToReward", 1, kNoEnd},
    {"ReviveHpMaxPercent", 0.01, 1},
    {"ReviveHpMinPercent", 0.01, 1},
    {"RewardPointsAmount", 1, kNoEnd},
    {"SquadPower", 1, kNoEnd},
    {"TaskTarget", 1, kNoEnd},
    {"TriggerHpPercent", 0.01, 1},
    {"value", 0, 60},
    {"volume", 0, 1},
};

// A module takes energy of a robot or gives it some, a lost fight costs points, and places and tones lie on both sides
// of 0.
constexpr std::array kOfAnySign{"Energy", "ScoreForLose", "ChestsClassNumber", "ClassPreviewItemIndex", "x", "y",
                                "side",   "slide"};

Limits LimitsOf(std::string_view name) {
    const auto* const known = std::ranges::find(kLimits, name, &Limits::name);
    if (known != std::end(kLimits)) return *known;
    const bool isOfAnySign = std::ranges::find(kOfAnySign, name) != kOfAnySign.end() || name.ends_with("Priority");
    return {name, isOfAnySign ? -kNoEnd : 0, kNoEnd};
}

} // namespace

static std::optional<double> NumberIn(const JsonPlace& place) { // some are kept as texts
    if (place.text.empty() || place.text.find_first_not_of("-.0123456789") != place.text.npos) return std::nullopt;
    char* end = nullptr;
    const double number = std::strtod(place.text.c_str(), &end);
    return *end == 0 ? std::optional(number) : std::nullopt;
}

void CheckNumber(const JsonPlace& place) {
    const std::optional<double> number = NumberIn(place);
    if (!number) return;
    const Limits limits = LimitsOf(place.name);
    if (*number < limits.least) throw std::invalid_argument(Format("{0} is less than {1}", place.text, limits.least));
    if (*number > limits.most) throw std::invalid_argument(Format("{0} is more than {1}", place.text, limits.most));
}

void CheckLength(const JsonPlace& place) {
    constexpr double kFarthest = 50'000; // the longest horizon has 42,000
    if (const auto number = NumberIn(place); number && std::abs(*number) > kFarthest)
        throw std::invalid_argument(place.text + " is farther than anybody can look");
}

} // namespace vettle
