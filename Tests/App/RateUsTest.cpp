#include "App/GameConfiguration.h"
#include "App/GameHost.h"
#include "Features/RateUs/RateUsHandler.h"
#include "Features/RateUs/RateUsPopupView.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Platform/Device/Device.h"
#include "Services/Events/EventService.h"
#include "Services/Map/MapService.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "Tests/App/GrownPlayer.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

constexpr UtcTime kFirstDay = std::chrono::sys_days(std::chrono::January / 5 / 2026) + 12h;

// Triggers the question after a success, and presses the button if the question appears. False: the game does not ask.
bool AsksAfter(std::chrono::hours time, MemoryFiles& files, const char* button) {
    GameHost game{{.files = files, .date = kFirstDay + time}};
    game.RunUntil([&] { return game.Shows<WorkshopHUD>(); }, 10s);
    RateUsHandler& rating = Services().rateUs;
    EXPECT_FALSE(rating.IsReadyToShow()) << "no success has triggered the question yet";
    rating.Trigger();
    const bool asks = rating.IsReadyToShow();
    if (asks) {
        EXPECT_TRUE(WaitForPopup(game, "RateUsPopupView"));
        game.Run(1s);
        game.SavePicture("build/Pictures/rate-us.png");
        game.Tap(std::string("RateUsPopupView/") + button);
        game.Run(1s);
        EXPECT_FALSE(game.Shows<RateUsPopupView>());
        EXPECT_EQ(game.device->review.launched, std::string_view(button) == "rateUsButton");
    }
    files = FilesOf(game);
    return asks;
}

TEST(RateUs, AsksAfterAPauseAndNeverAgainAfterAVisitToTheStore) {
    MemoryFiles files = UnlockedPlayer();
    const auto config = std::dynamic_pointer_cast<const SharedGameConfig>(LoadGameConfig().shared);
    const std::chrono::hours pause(config->globalOptions->rateUsCooldownHours);
    EXPECT_TRUE(AsksAfter(0h, files, "laterButton"));
    EXPECT_FALSE(AsksAfter(pause - 1h, files, "laterButton"));
    EXPECT_TRUE(AsksAfter(pause + 1h, files, "rateUsButton"));
    EXPECT_FALSE(AsksAfter(3 * pause, files, "laterButton"));
}

TEST(RateUs, ForgetsAPerfectVictoryAfterADefeat) {
    GameHost game{{.files = UnlockedPlayer(), .date = kFirstDay}};
    game.RunUntil([&] { return game.Shows<WorkshopHUD>(); }, 10s);
    const auto isReadyAfterVictory = [](int stars) {
        Services().map.onPveCompleted.Raise({.completedProgress = stars});
        return Services().rateUs.IsReadyToShow();
    };
    EXPECT_FALSE(isReadyAfterVictory(2));
    EXPECT_TRUE(isReadyAfterVictory(3));
    EXPECT_TRUE(isReadyAfterVictory(2)) << "the perfect victory still counts";
    Services().events.Raise(EventType::OnDefeat{});
    EXPECT_FALSE(isReadyAfterVictory(2));
    EXPECT_TRUE(isReadyAfterVictory(3));
}

TEST(RateUs, AcceptsOnlyVersionsWithThreeNumbers) {
    EXPECT_EQ(GetMajorMinorVersion("01.2.3"), "1.2");
    for (const char* const version : {"", "1.5", "1.x.3", "a.1.2"})
        EXPECT_FALSE(GetMajorMinorVersion(version)) << version;
}

} // namespace
} // namespace vettle
