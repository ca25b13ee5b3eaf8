#include "Simulation/Balance/EvenPower.h"

namespace vettle {

// The chance of a victory is 1 / (1 + (even power / power) ^ steepness). The even power is the one for which the sum of
// these chances equals the number of victories. So all attempts count, and it does not matter that strong squads are
// scarce.
std::optional<int> FindEvenPower(std::span<const FightAttempt> attempts, int minAttempts) {
    constexpr double kSteepness = 9; // fits nearly all fights; with 7 or 11, the results change by less than 1 %
    const auto victories = std::ranges::count_if(attempts, &FightAttempt::isWon);
    double low = 1, high = 1e9;
    while (high > low * 1.0001) {
        const double even = std::sqrt(low * high);
        double expected = 0;
        for (const FightAttempt& attempt : attempts) expected += 1 / (1 + std::pow(even / attempt.power, kSteepness));
        (expected > static_cast<double>(victories) ? low : high) = even;
    }
    const auto stronger =
        std::ranges::count_if(attempts, [&](const FightAttempt& attempt) { return attempt.power > high; });
    if (std::min(stronger, std::ssize(attempts) - stronger) < minAttempts) return {};
    return static_cast<int>(std::lround(high));
}

} // namespace vettle
