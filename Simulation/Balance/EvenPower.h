#pragma once

namespace vettle {

struct FightAttempt {
    int power = 0; // of the squad
    bool isWon = false;
};

// Returns the power of a squad that wins half of its attempts. Null: fewer than `minAttempts` of stronger squads, or of
// weaker ones, so the result would be a guess.
std::optional<int> FindEvenPower(std::span<const FightAttempt> attempts, int minAttempts);

} // namespace vettle
