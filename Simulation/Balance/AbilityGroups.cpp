#include "Simulation/Balance/AbilityGroups.h"

#include "SharedCode/Config/GameConfig.h"

namespace vettle {
namespace {

constexpr int kMinPlayers = 10;
constexpr double kFewestVictories = 0.35, kMostVictories = 0.6; // of an open fight
constexpr double kMinDifference = 0.1;                          // from all squads on the same days

struct FightSum {
    double fights = 0, victories = 0;
    void Add(const EqualFights& squad) {
        fights += squad.fights;
        victories += squad.victories;
    }
};

AbilityGroup MeasureGroup(std::span<const EqualFights> squads, const std::string& ability, int wearers) {
    FightSum group;
    std::map<int, FightSum> byPlayer, byDay, everyoneByDay;
    for (const EqualFights& squad : squads) {
        if (squad.fights == 0) continue;
        everyoneByDay[squad.day].Add(squad);
        if (std::cmp_not_equal(squad.abilities.count(ability), wearers)) continue;
        group.Add(squad);
        byPlayer[squad.player].Add(squad);
        byDay[squad.day].Add(squad);
    }
    AbilityGroup result{.ability = ability, .wearers = wearers, .isKnown = std::ssize(byPlayer) >= kMinPlayers};
    if (!result.isKnown) return result;
    result.victories = group.victories / group.fights;

    // A player's squads resemble each other, so each player counts as one observation, however many fights there are.
    double squares = 0;
    for (const auto& [player, sum] : byPlayer) squares += std::pow(sum.victories - result.victories * sum.fights, 2);
    result.error = std::sqrt(squares) / group.fights;

    for (const auto& [day, sum] : byDay) {
        const FightSum& everyone = everyoneByDay[day];
        result.everyone += everyone.victories / everyone.fights * sum.fights / group.fights;
    }
    return result;
}

double DifferenceOf(const AbilityGroup& group) { return std::abs(group.victories - group.everyone); }

bool IsUnfair(const AbilityGroup& group) {
    const double margin = 2 * group.error;
    return group.isKnown && DifferenceOf(group) >= kMinDifference &&
           (group.victories + margin < kFewestVictories || group.victories - margin > kMostVictories);
}

} // namespace

std::vector<AbilityGroup> GroupByAbility(std::span<const EqualFights> squads) {
    std::set<std::string> abilities;
    for (const EqualFights& squad : squads) abilities.insert(squad.abilities.begin(), squad.abilities.end());
    std::vector<AbilityGroup> groups;
    for (const std::string& ability : abilities)
        for (int wearers = 0; wearers <= GameConfig::MaxRobotsPerSquad; ++wearers)
            groups.push_back(MeasureGroup(squads, ability, wearers));
    return groups;
}

const AbilityGroup* FindUnfairGroup(std::span<const AbilityGroup> groups) {
    const AbilityGroup* unfair = nullptr;
    for (const AbilityGroup& group : groups)
        if (IsUnfair(group) && (!unfair || DifferenceOf(group) > DifferenceOf(*unfair))) unfair = &group;
    return unfair;
}

} // namespace vettle
