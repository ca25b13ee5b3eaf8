#include "Reserve/UI/ScreenFitting.h"
#include "Platform/Engine/Scene/Collider.h"
#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/VideoPlayer.h"
#include "Reserve/Services/ParallaxSystem.h"
#include "Reserve/UI/CustomTooltipCloser.h"
#include "Services/Scene/VirtualCamerasService.h"
#include "Tests/UI/TestScreen.h"

namespace vettle {
namespace {

struct ScreenFittingTest : TestScreen {
    ScreenFittingTest() {
        camera.tag = Camera::mainTag;
        camera.orthographicSize = 5;
        engine.screen.Resize({2000, 1000}); // the camera shows 20 x 10 units of the world
    }
    Camera& camera = Build<Camera>(engine.stage.Root(), "Camera");
};

TEST_F(ScreenFittingTest, PicturesFitARectangleOfTheInterface) {
    auto& rectangle = Build(canvas, "rectangle");
    rectangle.SetSize({100, 40});
    auto& picture = Build<Image>(engine.stage.Root(), "picture");
    picture.scale = Vector3(2, 2, 1);
    auto& frame = Build(engine.stage.Root(), "frame");
    frame.SetPosition({3, 4});
    using Fitter = SpriteRendererToRectTransformFitter;
    auto& fitter =
        frame.Attach<Fitter>(rectangle, std::vector{Fitter::FitableSpriteRenderer{picture, {10, 10}, {1, 0}}});
    int changes = 0;
    fitter.onSizeChanged.Add([&] { ++changes; });
    Frame();
    EXPECT_EQ(picture.Size(), (Vector2{55, 25}));
    EXPECT_EQ(picture.Position(), Vector3(4, 4));
    EXPECT_EQ(changes, 0);
    rectangle.SetSize({200, 40});
    Frame();
    Frame();
    EXPECT_EQ(picture.Size(), (Vector2{105, 25}));
    EXPECT_EQ(changes, 1);
}

TEST_F(ScreenFittingTest, TheNextTouchClosesATooltip) {
    auto& tooltip = Build(engine.stage.Root(), "tooltip");
    tooltip.Attach<CustomTooltipCloser>();
    tooltip.SetActive(false);
    auto& robot = Build(engine.stage.Root(), "robot");
    robot.Attach<Collider>();
    robot.Pointer().down.Add([&](const PointerEvent&) { tooltip.SetActive(true); });
    engine.input.Press({1000, 500});
    Frame();
    Frame();
    EXPECT_TRUE(tooltip.IsActive());
    engine.input.Release({1000, 500});
    Frame();
    engine.input.Press({10, 10});
    Frame();
    EXPECT_FALSE(tooltip.IsActive());
}

TEST_F(ScreenFittingTest, LayersMoveWithTheCamera) {
    services->cameras.ChangeVirtualCamera(CameraType::MainCamera);
    auto& layer = Build<Node>(engine.stage.Root(), "layer");
    auto& scene = Build<Node>(engine.stage.Root(), "scene");
    scene.Attach<ParallaxSystem>().Add(layer, 0.5f);
    Frame();
    services->cameras.ComposerOffset({2, 0, 0}, {});
    Frame();
    EXPECT_FLOAT_EQ(layer.Position().x, 1);
    Frame();
    EXPECT_FLOAT_EQ(layer.Position().x, 1);
    scene.SetActive(false);
    services->cameras.ComposerOffset({4, 0, 0}, {});
    Frame();
    EXPECT_FLOAT_EQ(layer.Position().x, 1);
}

TEST_F(ScreenFittingTest, ACameraSeesTheSameWidthOnEveryScreen) {
    auto& seen = Build<VirtualCamera>(engine.stage.Root(), "seen");
    seen.Attach<AdaptiveCamera>();
    struct Case {
        Vector2 screen;
        float fieldOfView, orthographicSize;
    };
    for (const Case& c : {Case{{1920, 1080}, 36.883f, 2.8125f}, Case{{1000, 1000}, 61.5f, 5}}) {
        engine.screen.Resize(c.screen);
        Frame();
        EXPECT_NEAR(seen.lens.fieldOfView, c.fieldOfView, 0.001f);
        EXPECT_FLOAT_EQ(seen.lens.orthographicSize, c.orthographicSize);
    }
}

TEST_F(ScreenFittingTest, AVideoKeepsItsProportions) {
    engine.screen.Resize({1080, 1920});
    auto& player = Build<VideoPlayer>(canvas, "video");
    player.SetClip(std::make_shared<VideoClip>("film", 1s, Vector2{1920, 1080}));
    player.Attach<VideoScaler>();
    Frame();
    EXPECT_EQ(player.scale->x, 1);
    EXPECT_NEAR(player.scale->y, 0.3164f, 0.0001f);
}

TEST_F(ScreenFittingTest, PicturesDriftWithTheDevice) {
    auto& image = Build(canvas, "image");
    canvas.Attach<GyroParallaxEffect>().Add(image, 10);
    engine.input.gyroscope.unbiasedRate = {1, 2, 0};
    Frame();
    EXPECT_EQ(*image.anchoredPosition, Vector3());
    engine.input.gyroscope.isPresent = true;
    Frame();
    EXPECT_EQ(*image.anchoredPosition, Vector3(-20, 10, 0));
    engine.screen.isTurnedLeft = false; // so the same rotation moves the picture back
    Frame();
    EXPECT_EQ(*image.anchoredPosition, Vector3());
}

} // namespace
} // namespace vettle
