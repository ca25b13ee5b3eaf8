// How often squads win at equal power, by the abilities that their robots wear.
#pragma once

namespace vettle {

struct EqualFights { // of a player's squad on one day, against enemies of equal power
    int player = 0, day = 0;
    std::multiset<std::string> abilities; // of all its robots
    int fights = 0, victories = 0;
};

struct AbilityGroup { // all squads that wear an ability on the same number of robots
    std::string ability;
    int wearers = 0;
    bool isKnown = false; // false: too few players for a result
    double victories = 0; // share of the fights
    double error = 0;     // standard error of `victories`
    // The share that all squads win on the same days. An ability of strong modules is worn only in the last weeks, when
    // fights may be harder for everyone.
    double everyone = 0;
};

std::vector<AbilityGroup> GroupByAbility(std::span<const EqualFights> squads);

// Returns the group whose fights are not open although the powers are equal. Null: there is none.
// If several groups qualify, one ability is often the cause of all: squads without the best left hand wear another one.
// So this returns only the group that differs most from all squads.
const AbilityGroup* FindUnfairGroup(std::span<const AbilityGroup> groups);

} // namespace vettle
