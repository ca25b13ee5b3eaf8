// Where the fighters stand, in units of the screen from its middle: their feet.
#pragma once

#include "Platform/Engine/Scene/Vector.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

enum class EnemyLayout;

constexpr float kMetre = 108; // in these units; cameras and the data of abilities count in metres

struct UnitPlace {
    Vector2 feet;
    float scale = 1; // of the drawing, in which a robot is 450 high
};

float GetFigureScale(int size); // of one who is shown alone; 1 to 3

// Of a side's spawn point, for somebody who takes several of them.
UnitPlace GetUnitPlace(Team team, int spawnPoint, int size, EnemyLayout layout);
// What an ability's data says of the middle of a fighter, while its blow is shown.
UnitPlace GetPosedPlace(Vector2 metres, float scale);

} // namespace vettle
