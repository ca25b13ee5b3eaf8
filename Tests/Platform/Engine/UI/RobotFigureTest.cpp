#include "Platform/Engine/UI/RobotFigure.h"
#include "Platform/Engine/UI/Engine.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

FigureDrawingPointer Draw(const std::vector<std::string>& lines) { return std::make_shared<FigureDrawing>(lines); }

TEST(FigureDrawing, ReadsBoxesAndRejectsOtherLines) {
    const FigureDrawing drawing({"body 10 0 20 40", "trim 30 5 10 10 5 90 both"});
    ASSERT_EQ(drawing.boxes.size(), 3u);
    EXPECT_EQ(drawing.boxes[2].middle, Vector2(-30, 5));
    EXPECT_EQ(drawing.boxes[2].turn, -90);
    EXPECT_FLOAT_EQ(drawing.bounds.min.x, -35);
    EXPECT_FLOAT_EQ(drawing.bounds.max.y, 20);
    for (const char* line : {"", "body", "body 1 2 3", "bdy 1 2 3 4", "body 1 2 3 4 5 6 7", "body 1 2 3 4 twice"})
        EXPECT_THROW(FigureDrawing({line}), std::runtime_error) << line;
}

struct RobotFigureTest : testing::Test {
    Engine engine;
    RobotFigure& robot = Build<RobotFigure>(engine.stage.Root(), "robot");
};

TEST_F(RobotFigureTest, FillsItsNodeWithTheVisibleModules) {
    robot.SetBuild(FigureBuild::ForModule(RobotModule::Head));
    robot.SetDrawing(RobotModule::Head, Draw({"body 500 500 10 20"}));
    robot.fits = true;
    for (const bool isEnemy : {false, true}) {
        robot.isEnemy = isEnemy;
        const Box bounds = robot.Bounds();
        EXPECT_NEAR(bounds.Size().y, robot.Size().y, 0.01f);
        EXPECT_NEAR(bounds.Size().x, robot.Size().y / 2, 0.01f);
        EXPECT_NEAR(bounds.Centre().x, robot.Rectangle().Centre().x, 0.01f);
    }
}

TEST_F(RobotFigureTest, PointsFollowThePose) {
    const Vector2 hand = robot.PointAt("right_hand"), head = robot.PointAt("head");
    EXPECT_GT(head.y, hand.y);
    robot.SetPose(RobotPose::Strike, 0.5f);
    EXPECT_GT(robot.PointAt("right_hand").x, hand.x + 50);
    robot.SetPose(RobotPose::Cheer, 0.5f);
    EXPECT_GT(robot.PointAt("right_hand").y, head.y);
    robot.SetPose(RobotPose::Slump, 0.5f);
    EXPECT_LT(robot.PointAt("head").y, head.y);
    robot.SetPose(RobotPose::Fall, 1);
    EXPECT_LT(robot.PointAt("head").y, head.y - 200);
    robot.SetPose(RobotPose::Stand);
    EXPECT_EQ(robot.PointAt("right_hand"), hand);
    robot.MoveToPose(RobotPose::Strike, 0.5f); // begins where the last pose was
    EXPECT_NEAR(robot.PointAt("right_hand").x, hand.x, 0.01f);
}

TEST_F(RobotFigureTest, BonesTurnWithThePoseAndAreMirroredForEnemies) {
    EXPECT_NEAR(robot.TurnAt("right_hand"), 0, 0.01f);
    robot.SetPose(RobotPose::Raise, 0.5f);
    const float raised = robot.TurnAt("right_hand");
    EXPECT_NEAR(raised, 130, 0.01f);
    EXPECT_NEAR(robot.TurnAt("legs"), 0, 0.01f);
    EXPECT_EQ(robot.TurnAt("ground"), 0);
    robot.isEnemy = true;
    EXPECT_NEAR(robot.TurnAt("right_hand"), -raised, 0.01f);
}

} // namespace
} // namespace vettle
