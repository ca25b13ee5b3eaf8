// The positions of the fighters' feet, in units of the screen from its middle.
#pragma once

#include "Platform/Engine/Scene/Vector.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

enum class EnemyLayout;

constexpr float kUnitsPerMetre = 108; // units in a metre; cameras and the data of abilities use metres

struct UnitPlace {
    Vector2 feet;
    float scale = 1; // of the drawing, in which a robot is 450 units high
};

float GetFigureScale(int size); // scale of a fighter that is shown alone; `size` is 1 to 3

// A large fighter takes several spawn points; `spawnPoint` is its first one.
UnitPlace GetUnitPlace(Team team, int spawnPoint, int size, EnemyLayout layout);
// Converts a position from an ability's data, which gives the middle of the fighter instead of its feet.
UnitPlace GetPosedPlace(Vector2 metres, float scale);

} // namespace vettle
