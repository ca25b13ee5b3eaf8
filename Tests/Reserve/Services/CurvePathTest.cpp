#include "Reserve/Services/CurvePath.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

TEST(CurvePath, ClosesAndOpensAgain) {
    CurvePath path({0, 0});
    path.SetClosed(true);
    EXPECT_EQ(path.NumSegments(), 2);
    EXPECT_EQ(path[4], (Vector2{1.5f, 0.5f}));
    EXPECT_EQ(path[5], (Vector2{-1.5f, -0.5f}));
    path.DeleteSegment(0); // the last two segments of a closed path can't be deleted
    EXPECT_EQ(path.NumPoints(), 6);
    path.SetClosed(false);
    EXPECT_EQ(path.NumPoints(), 4);
}

TEST(CurvePath, MovingAPointAdjustsItsNeighbours) {
    CurvePath path({0, 0});
    path.AddSegment({3, 0});
    path.MovePoint(3, {1, 1}); // an anchor
    EXPECT_EQ(path[2], (Vector2{0.5f, 0.5f}));
    EXPECT_EQ(path[4], (Vector2{1.5f, 1.5f}));
    path.MovePoint(2, {1, 0}); // its control point; the opposite one turns with it and keeps its distance
    EXPECT_FLOAT_EQ(path[4].x, 1);
    EXPECT_FLOAT_EQ(path[4].y, 1 + std::sqrt(0.5f));

    path.SetAutoSetControlPoints(true);
    const Vector2 control = path[2];
    path.MovePoint(2, {7, 7});
    EXPECT_EQ(path[2], control);
}

TEST(CurvePath, SpacesPointsEvenlyAlongThePath) {
    CurvePath path({0, 0});
    path.SetAutoSetControlPoints(true);
    path.AddSegment({5, 0}); // all points are on one line
    const std::vector<Vector2> points = path.CalculateEvenlySpacedPoints(0.5f);
    ASSERT_GE(points.size(), 12u);
    for (std::size_t i = 0; i < 12; ++i) EXPECT_NEAR(points[i].x, -1 + 0.5f * static_cast<float>(i), 0.01f);
    EXPECT_EQ(path.CalculateEvenlySpacedPoints(100).size(), 1u);
    EXPECT_EQ(path.CalculateEvenlySpacedPoints(0).size(), 1u);
}

} // namespace
} // namespace vettle
