#include "UI/Items/UiItemDurationComponent.h"

#include "SharedCode/Player/PlayerModel.h"
#include "Tests/UI/TestScreen.h"

namespace vettle {
namespace {

TEST_F(TestScreen, CountdownChangesItsColourNearTheEndAndStopsAtZero) {
    const EpochTime start = player.Now();
    auto& left = Build<UiItemDurationComponent>(canvas, "left");
    const Label& text = *left.FindNode("text")->Find<Label>();
    const Color usual = text.color;
    left.SetEndTime(start + ModelDuration(1h), start + ModelDuration(50h));
    const auto after = [&](std::chrono::milliseconds passed) {
        player.StartClock(start + ModelDuration(passed));
        Frame();
        return left.GetTimerText();
    };
    EXPECT_EQ(after(59min), "2d 1h");
    EXPECT_EQ(text.color, usual);
    EXPECT_EQ(after(60min), "2d 1h");
    EXPECT_NE(text.color, usual);
    EXPECT_EQ(after(49h), "1h 0m");
    EXPECT_EQ(after(50h), "0m 0s");
    after(51h);
    EXPECT_EQ(after(30h), "0m 0s"); // the countdown has stopped

    int ends = 0;
    left.finished.Add([&] { ++ends; });
    left.SetEndTime({}, start + ModelDuration(50h));
    EXPECT_EQ(after(31h), "19h 0m");
    EXPECT_EQ(text.color, usual);
    EXPECT_EQ(after(90h), "0m 0s") << "the device has slept over the end";
    after(91h);
    EXPECT_EQ(ends, 1);
}

} // namespace
} // namespace vettle
