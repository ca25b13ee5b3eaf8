#include "Platform/Engine/Core/Ease.h"

namespace vettle {

using std::numbers::pi;

struct Strength { // eases that change on both sides use larger values
    double overshoot = 1.70158;
    double period = 0.3;
};

static double Bounce(double left) { // the height of a bouncing ball that comes to rest at 1
    constexpr double kSteepness = 7.5625;
    for (const auto& [until, centre, floor] : std::initializer_list<std::array<double, 3>>{
             {1, 0, 0}, {2, 1.5, 0.75}, {2.5, 2.25, 0.9375}, {3, 2.625, 0.984375}}) {
        if (left * 2.75 > until && until < 3) continue;
        const double x = left - centre / 2.75;
        return kSteepness * x * x + floor;
    }
    return 1;
}

// The "In" curve of each family, in the order of the enum. The "Out" curve is the same one reversed.
static double EaseIn(int family, double x, Strength strength) {
    switch (family) {
    case 0: return 1 - std::cos(x * pi / 2);
    case 1: return x * x;
    case 2: return x * x * x;
    case 3: return x * x * x * x;
    case 4: return x * x * x * x * x;
    case 5: return std::exp2(10 * (x - 1));
    case 6: return 1 - std::sqrt(1 - x * x);
    case 7: return -std::exp2(10 * (x - 1)) * std::sin((x - 1 - strength.period / 4) * 2 * pi / strength.period);
    case 8: return x * x * ((strength.overshoot + 1) * x - strength.overshoot);
    default: return 1 - Bounce(1 - x);
    }
}

double Eased(Ease ease, double share) {
    if (share <= 0) return 0;
    if (share >= 1) return 1;
    if (ease == Ease::Linear) return share;
    const int index = static_cast<int>(ease) - 1;
    const int family = index / 3;
    switch (index % 3) {
    case 0: return EaseIn(family, share, {});
    case 1: return 1 - EaseIn(family, 1 - share, {});
    default: break;
    }
    constexpr Strength kBothSides{1.70158 * 1.525, 0.45};
    const double half = EaseIn(family, share < 0.5 ? share * 2 : 2 - share * 2, kBothSides) / 2;
    return share < 0.5 ? half : 1 - half;
}

} // namespace vettle
