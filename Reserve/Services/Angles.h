// Directions in the plane of the screen and their angles, in degrees counterclockwise from the x axis.
#pragma once

#include "Platform/Engine/Scene/Vector.h"

namespace vettle {

Vector3 GetVectorFromAngle(float angle);
float GetAngleFromVectorFloat(Vector3 direction); // from 0 to 360; 0 if the vector has no direction
int GetAngleFromVector(Vector3 direction);
int GetAngleFromVector180(Vector3 direction); // from -180 to 180
Vector3 ApplyRotationToVector(Vector3 vector, float angle);
Vector3 ApplyRotationToVector(Vector3 vector, Vector3 direction);
Vector3 GetRandomDir();

// Lower objects are drawn in front.
int GetSortingOrder(Vector3 position, int offset, int baseSortingOrder = 5000);

} // namespace vettle
