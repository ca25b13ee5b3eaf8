#include "Platform/Engine/UI/VideoPlayer.h"

#include "Platform/Engine/UI/Engine.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

TEST(VideoPlayerTest, EndsOnceInRealTimeAndOnlyWhileVisible) {
    Engine engine;
    auto& video = Build<VideoPlayer>(engine.stage.Root(), "video");
    int ends = 0;
    video.ended.Add([&] { ++ends; });
    video.SetActive(false);
    video.SetClip(std::make_shared<VideoClip>("Scrapyard at dawn", 2s));
    engine.Frame(5s);
    EXPECT_EQ(ends, 0);
    engine.loop.clocks.timeScale = 0;
    video.SetActive(true);
    engine.Frame(1s);
    EXPECT_EQ(ends, 0);
    engine.Frame(1s);
    engine.Frame(1s);
    EXPECT_EQ(ends, 1);
}

} // namespace
} // namespace vettle
