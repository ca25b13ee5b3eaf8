#include "Gameplay/BattleViews/UnitPlaces.h"

#include "Gameplay/Battles/EnemyTeam.h"

namespace vettle {
namespace {

constexpr float kHalfHeight = 230; // of a robot

// The player's side. The enemy's side is mirrored. The first place is the nearest to the enemies, as in the poses of
// abilities, so that fighters don't cross each other's path.
constexpr std::array kPlaces{Vector2{-205, -265}, Vector2{-485, -320}, Vector2{-775, -180}};
// For one or two enemies, or for large ones.
constexpr std::array kWidePlaces{Vector2{-330, -310}, Vector2{-690, -225}, Vector2{-790, -105}};
constexpr std::array kBossPlaces{Vector2{-570, -306}, Vector2{-270, -346}, Vector2{-850, -346}};

constexpr std::array kSizes{1.0f, 1.45f, 1.55f};
constexpr std::array kLineUpScales{1.22f, 1.1f, 1.0f}; // scale in the line-up, relative to a pose, by size

} // namespace

static std::size_t SizeIndex(int size) { return static_cast<std::size_t>(std::clamp(size, 1, 3) - 1); }

float GetFigureScale(int size) { return kSizes[SizeIndex(size)]; }

UnitPlace GetUnitPlace(Team team, int spawnPoint, int size, EnemyLayout layout) {
    const auto point = static_cast<std::size_t>(std::clamp(spawnPoint, 0, 2));
    const float scale = GetFigureScale(size) * kLineUpScales[SizeIndex(size)];
    if (team == Team::Player) return {kPlaces[point], scale};
    const auto& places = layout == EnemyLayout::Boss ? kBossPlaces : layout == EnemyLayout::Big ? kWidePlaces : kPlaces;
    return {places[point] * Vector2{-1, 1}, scale};
}

UnitPlace GetPosedPlace(Vector2 metres, float scale) {
    return {metres * kUnitsPerMetre - Vector2{0, kHalfHeight * scale}, scale};
}

} // namespace vettle
