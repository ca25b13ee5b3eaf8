#include "Reserve/Services/Angles.h"

#include "Platform/Engine/Core/Loop.h"
#include "Platform/Engine/Core/Numbers.h"

namespace vettle {

static bool HasDirection(Vector3 vector) { return vector.Length() > 0.00001f; }

Vector3 GetVectorFromAngle(float angle) { return {std::cos(ToRadians(angle)), std::sin(ToRadians(angle))}; }

float GetAngleFromVectorFloat(Vector3 direction) {
    const float angle = HasDirection(direction) ? Vector2(direction).Angle() : 0;
    return angle < 0 ? angle + 360 : angle;
}

int GetAngleFromVector(Vector3 direction) { return RoundedHalfToEven(GetAngleFromVectorFloat(direction)); }

int GetAngleFromVector180(Vector3 direction) {
    const float angle = GetAngleFromVectorFloat(direction);
    return RoundedHalfToEven(angle > 180 ? angle - 360 : angle);
}

Vector3 ApplyRotationToVector(Vector3 vector, float angle) {
    const Vector3 x = GetVectorFromAngle(angle);
    return {vector.x * x.x - vector.y * x.y, vector.x * x.y + vector.y * x.x, vector.z};
}

Vector3 ApplyRotationToVector(Vector3 vector, Vector3 direction) {
    return ApplyRotationToVector(vector, GetAngleFromVectorFloat(direction));
}

Vector3 GetRandomDir() {
    Random& random = Loop::Current().cosmeticRandom;
    const Vector3 direction{random.Range(-1.0f, 1.0f), random.Range(-1.0f, 1.0f)};
    return HasDirection(direction) ? direction * (1 / direction.Length()) : Vector3();
}

int GetSortingOrder(Vector3 position, int offset, int baseSortingOrder) {
    return Truncated(static_cast<float>(baseSortingOrder) - position.y) + offset;
}

} // namespace vettle
