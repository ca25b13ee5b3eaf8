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
    {"fade", 0, 1},
    {"MaxSecondaryCharacteristicsCount", 0, 20},
    {"PointsPerWin", 1, kNoEnd},
    {"PointsToComplete", 1, kNoEnd},
    {"PointsToReward", 1, kNoEnd},
    {"RewardPointsAmount", 1, kNoEnd},
    {"SquadPower", 1, kNoEnd},
    {"TaskTarget", 1, kNoEnd},
    {"value", 0, 60},
    {"volume", 0, 1},
};

// A module takes energy of a robot or gives it some, a lost fight costs points, and places lie on both sides of 0.
constexpr std::array kOfAnySign{"Energy", "ScoreForLose", "ChestsClassNumber", "ClassPreviewItemIndex", "x", "y"};

Limits LimitsOf(std::string_view name) {
    const auto* const known = std::ranges::find(kLimits, name, &Limits::name);
    if (known != std::end(kLimits)) return *known;
    const bool isOfAnySign = std::ranges::find(kOfAnySign, name) != kOfAnySign.end() || name.ends_with("Priority");
    return {name, isOfAnySign ? -kNoEnd : 0, kNoEnd};
}

} // namespace

void CheckNumber(const JsonPlace& place) {
    if (!place.isNumber) return;
    const double number = std::strtod(place.text.c_str(), nullptr);
    const Limits limits = LimitsOf(place.name);
    if (number < limits.least) throw std::invalid_argument(Format("{0} is less than {1}", place.text, limits.least));
    if (number > limits.most) throw std::invalid_argument(Format("{0} is more than {1}", place.text, limits.most));
}

} // namespace vettle
