#include "Reserve/Services/Angles.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

TEST(Angles, GrowCounterclockwise) {
    EXPECT_EQ(GetAngleFromVector({0, 2}), 90);
    EXPECT_EQ(GetAngleFromVector({0, -2}), 270);
    EXPECT_EQ(GetAngleFromVector180({0, -2}), -90);
    EXPECT_EQ(GetAngleFromVector180({-1, 0}), 180);
    EXPECT_EQ(GetAngleFromVector({}), 0);
    EXPECT_NEAR((ApplyRotationToVector({1, 0}, Vector3{0, 3}) - Vector3(0, 1)).Length(), 0, 1e-6);
}

} // namespace
} // namespace vettle
