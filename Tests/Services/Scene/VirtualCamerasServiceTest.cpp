#include "Services/Scene/VirtualCamerasService.h"
#include "Platform/Engine/UI/Engine.h"
#include "Platform/Engine/UI/View.h"
#include "Platform/Values/Text.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct VirtualCamerasServiceTest : testing::Test {
    VirtualCamerasServiceTest() { main.tag = Camera::mainTag; }
    void Run(double seconds) {
        for (double passed = 0; passed < seconds; passed += 0.05) engine.Frame(Seconds(0.05));
    }

    Engine engine;
    Camera& main = Build<Camera>(engine.stage.Root(), "Camera");
    VirtualCamerasService cameras;
};

TEST_F(VirtualCamerasServiceTest, ShowsTheLastSelectedCamera) {
    cameras.ChangeVirtualCamera(CameraType::MainCamera);
    const VirtualCamera* const hub = cameras.GetCurrentVirtualCamera();
    cameras.ChangeVirtualCamera(CameraType::BattleCamera);
    Run(0.1);
    CameraBrain& brain = *main.Find<CameraBrain>();
    EXPECT_EQ(brain.Shown(), cameras.GetCurrentVirtualCamera());
    cameras.ChangeVirtualCamera(CameraType::MainCamera);
    Run(0.1);
    EXPECT_EQ(brain.Shown(), hub);
}

TEST_F(VirtualCamerasServiceTest, ANewMovementStartsAtTheCurrentPosition) {
    cameras.ChangeVirtualCamera(CameraType::MainCamera);
    cameras.ExtensionCameraOffset({10, 0, 0}, Seconds(1));
    Run(0.5);
    const float reached = cameras.GetCameraOffset().x;
    EXPECT_GT(reached, 4);
    cameras.ExtensionCameraOffset({0, 0, 0}, Seconds(1));
    Run(0.5);
    EXPECT_LT(cameras.GetCameraOffset().x, reached);
    Run(0.6);
    EXPECT_EQ(cameras.GetCameraOffset(), Vector3());
    EXPECT_FALSE(cameras.IsExtensionCameraOffsetAnimating());
}

TEST_F(VirtualCamerasServiceTest, ReturnsToItsPositionAfterShaking) {
    cameras.ChangeVirtualCamera(CameraType::MainCamera);
    Run(1);
    const Vector3 place = main.Position();
    cameras.Shake("", Seconds(0.2), 3); // without a signal, the camera does not shake
    Run(0.1);
    EXPECT_EQ(main.Position(), place);
    cameras.Shake("explosion", Seconds(0.2), 3);
    Run(0.1);
    EXPECT_GT((main.Position() - place).Length(), 0.1f);
    Run(0.2);
    EXPECT_EQ(main.Position(), place);
    cameras.Shake("explosion", Seconds(0.2)); // uses the last amplitude
    EXPECT_EQ(main.Find<CameraBrain>()->shakeAmplitude, 3);
}

TEST_F(VirtualCamerasServiceTest, LightBlowShakesLessThanAStrongOne) {
    cameras.ChangeVirtualCamera(CameraType::MainCamera);
    const auto shake = [&](const char* signal) {
        cameras.Shake(signal, Seconds(0.2), 1);
        return main.Find<CameraBrain>()->shakeAmplitude;
    };
    EXPECT_LT(shake("Light"), shake("Strong"));
}

// A fast shaking flickers, which some people can't bear.
TEST_F(VirtualCamerasServiceTest, ShakesNoFasterInAFastFight) {
    for (const float speed : {1.0f, 3.0f}) {
        SCOPED_TRACE(speed);
        engine.loop.clocks.timeScale = speed;
        cameras.ChangeVirtualCamera(CameraType::MainCamera);
        cameras.Shake("explosion", Seconds(speed), 1);
        int turns = 0;
        float height = 0, way = 0;
        for (int frame = 0; frame < 95; ++frame) {
            engine.Frame(10ms);
            const float nextWay = main.Position().y - std::exchange(height, main.Position().y);
            turns += std::exchange(way, nextWay) * nextWay < 0;
        }
        EXPECT_GT(turns, 5);
        EXPECT_LT(turns, 13) << "6 times up and down in a second";
    }
}

TEST_F(VirtualCamerasServiceTest, EachSceneHasItsOwnCameras) {
    cameras.ChangeVirtualCamera(CameraType::MainCamera);
    cameras.ZoomPerspective(30, {}); // immediately
    VirtualCamera* const first = cameras.GetCurrentVirtualCamera();
    EXPECT_EQ(first->lens.fieldOfView, 30);
    cameras.CleanUp();
    cameras.ChangeVirtualCamera(CameraType::MainCamera);
    EXPECT_NE(cameras.GetCurrentVirtualCamera(), first);
    EXPECT_EQ(cameras.GetCurrentVirtualCamera()->Position(), Vector3(0, 0, -10));
    EXPECT_NE(cameras.GetDefaultCameraFieldOfView(), 30);
}

TEST_F(VirtualCamerasServiceTest, KeepsTheVisibleWidthOnAnotherScreen) {
    cameras.ChangeVirtualCamera(CameraType::MainCamera);
    const float size = cameras.GetDefaultOrthographicSize();
    engine.screen.Resize({3840, 1080});
    EXPECT_FLOAT_EQ(cameras.GetDefaultOrthographicSize(), size / 2);
}

} // namespace
} // namespace vettle
