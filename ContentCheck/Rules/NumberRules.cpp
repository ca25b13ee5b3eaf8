#include "ContentCheck/Rules/NumberRules.h"

#include "Platform/Records/JsonPlaces.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/List.h"

namespace vettle {
namespace {

constexpr double kNoEnd = std::numeric_limits<double>::max();

struct Limits {
    std::string_view name;
    double minValue;
    double maxValue;
};
constexpr Limits kLimits[]{
    {"amount", 1, kNoEnd}, // of a reward in Content/Data
    {"ChancePercent", 0.01, 1},
    {"atMost", 0.1, 60}, // seconds in a lesson, like "value"
    {"delay", 0, 10},    // seconds in a sound, like "step"
    {"DiscountValue", 0, 99},
    {"durationback", 0.01, 5},
    {"echo", 0, 0.9},
    {"fade", 0, 10},
    {"friction", 0.1, 1},
    {"HardCurrencyCostForPoint", 0.01, 10}, // a stage that costs less than 1 Vuvo can't be bought
    {"level", 1, 99},
    {"Max", -1, kNoEnd}, // of a segment: -1 selects the players who lack a module or a victory
    {"MaxSecondaryCharacteristicsCount", 0, 20},
    {"maxParallelLoads", 1, kNoEnd},
    {"MissionResetIntervalSeconds", 3600, 30 * 86'400},
    {"PointsPerWin", 1, kNoEnd},
    {"PointsToComplete", 1, kNoEnd},
    {"PointsToReward", 1, kNoEnd},
    {"ReviveHpMaxPercent", 0.01, 1},
    {"ReviveHpMinPercent", 0.01, 1},
    {"RewardPointsAmount", 1, kNoEnd},
    {"ScoreForWin", 1, kNoEnd},
    {"SkipBattlePlayerPowerFactor", 0.1, 2},
    {"SquadPower", 1, kNoEnd},
    {"side", -1, 1},
    {"step", 0.001, 10},
    {"TaskTarget", 1, kNoEnd},
    {"TriggerHpPercent", 0.01, 1},
    {"value", 0, 60},
    {"x", -10'000, 10'000}, // positions in a fight and on the screen
    {"y", -10'000, 10'000},
    {"VettleCostPerSparePart", 1, kNoEnd},
    {"zoom", 0, 100},
    {"volume", 0.001, 1},
};

constexpr std::array kShares{"AllySupportShare",
                             "DamageMaxPercent",
                             "DamageMinPercent",
                             "EnemyNerfConstant",
                             "EnemyStunConstant",
                             "EnemyTargetingConstant",
                             "MaxControlChanceConstant",
                             "MaxDebuffChance",
                             "Md",
                             "MinControlChanceConstant",
                             "MinDebuffChance",
                             "NerfEffectChance",
                             "SelfBuff",
                             "SplashMultiplier",
                             "StunEnemyEffectChance",
                             "TargetingEffectChance",
                             "TargetProbability"};

// For layouts, sceneries and the rows of timelines.
constexpr Limits kLimitsOfDrawings[]{
    {"active", 0, 1},      {"align", 0, 1},          {"alpha", 0, 1},
    {"at", -6000, 6000},   {"begins", 0, 60},        {"contentAlign", 0, 1},
    {"corner", 0, 1000},   {"count", 1, 200},        {"gravity", -6000, 6000},
    {"growth", 0.1, 4},    {"iconShare", 0.1, 3},    {"lasts", 0, 60},
    {"lip", 0, 40},        {"margins", -2000, 2000}, {"padding", 0, 1000},
    {"plays", 0, 1},       {"scale", 0, 10},         {"scale of a part", 0.1, 5},
    {"core", 0, 1},        {"depth", 0, 1},          {"from", 0, 1},
    {"width", 0.1, 10000}, {"seconds", 0, 30},       {"shadow", 0, 40},
    {"size", -1000, 8000}, {"spacing", -500, 500},   {"speed", 0, 6000},
    {"textSize", 10, 350},
};

// These may be negative: a module may give or use energy, a lost fight may cost points, and positions and tones may lie
// on both sides of 0.
constexpr std::array kOfAnySign{"Energy", "ScoreForLose", "ChestsClassNumber", "ClassPreviewItemIndex", "x",
                                "y",      "slide"};

Limits LimitsOf(std::string_view name) {
    const auto* const known = std::ranges::find(kLimits, name, &Limits::name);
    if (known != std::end(kLimits)) return *known;
    if (HasItem(kShares, name)) return {name, 0, 1};
    const bool isOfAnySign = HasItem(kOfAnySign, name) || name.ends_with("Priority");
    return {name, isOfAnySign ? -kNoEnd : 0, kNoEnd};
}

} // namespace

static std::optional<double> NumberIn(const JsonPlace& place) { // some numbers are saved as texts
    if (place.text.empty() || place.text.find_first_not_of("-.0123456789") != place.text.npos) return std::nullopt;
    char* end = nullptr;
    const double number = std::strtod(place.text.c_str(), &end);
    return *end == 0 ? std::optional(number) : std::nullopt;
}

static void Check(const JsonPlace& place, const Limits& limits) {
    const std::optional<double> number = NumberIn(place);
    if (!number) return;
    if (*number < limits.minValue)
        throw std::invalid_argument(Format("{0} is less than {1}", place.text, limits.minValue));
    if (*number > limits.maxValue)
        throw std::invalid_argument(Format("{0} is more than {1}", place.text, limits.maxValue));
}

void CheckNumber(const JsonPlace& place) { Check(place, LimitsOf(place.name)); }

void CheckDrawingNumber(const JsonPlace& place, std::string_view property) {
    constexpr double kMaxCoordinate = 100'000; // the longest horizon has 97,000
    const auto* const known = std::ranges::find(kLimitsOfDrawings, property, &Limits::name);
    Check(place, known != std::end(kLimitsOfDrawings) ? *known : Limits{property, -kMaxCoordinate, kMaxCoordinate});
}

// Number of elements of such a member in layouts and sceneries: [x, y], or [left, bottom, width, height]. 0: any
// number.
static int LengthOf(std::string_view property) {
    constexpr std::array kPairs{"align", "at",      "cell",   "contentAlign", "from",
                                "line",  "padding", "points", "rays",         "size"};
    if (property == "box" || property == "glow") return 4;
    if (property == "repeat") return 3;
    return HasItem(kPairs, property) ? 2 : 0;
}

std::vector<const JsonPlace*> FindWrongLengths(const std::vector<JsonPlace>& places) {
    std::vector<const JsonPlace*> wrong;
    for (auto first = places.begin(); first != places.end();) {
        const std::string list = first->path.substr(0, first->path.rfind('/') + 1);
        const auto isBeside = [&](const JsonPlace& place) {
            return !place.text.empty() && !place.isText && place.path.starts_with(list) &&
                   place.path.find('/', list.size()) == place.path.npos;
        };
        const auto end = std::find_if_not(first, places.end(), isBeside);
        const int length = first->path.ends_with("/0") ? LengthOf(first->name) : 0;
        if (end != first && length && end - first != length) wrong.push_back(&*first);
        first = std::max(end, first + 1);
    }
    return wrong;
}

std::string ToPlainText(double number) {
    const auto whole = static_cast<std::int64_t>(number);
    return static_cast<double>(whole) == number ? std::to_string(whole) : Format("{0}", number);
}

} // namespace vettle
