#include "App/GameHost.h"
#include "Features/RateUs/RateUsHandler.h"
#include "Features/RateUs/RateUsPopupView.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Platform/Device/Device.h"
#include "Tests/App/GrownPlayer.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

constexpr UtcTime kFirstDay = std::chrono::sys_days(std::chrono::January / 5 / 2026) + 12h;

// Whether it would ask after a good moment, and then what the player presses.
bool AsksOn(int day, MemoryFiles& files, const char* button) {
    GameHost game{{.files = files, .date = kFirstDay + day * 24h}};
    game.RunUntil([&] { return game.Shows<WorkshopHUD>(); }, 10s);
    RateUsHandler& rating = Services().rateUs;
    EXPECT_FALSE(rating.IsReadyToShow()) << "nothing good has happened";
    rating.Trigger();
    const bool asks = rating.IsReadyToShow();
    if (asks) {
        OpenRateUsPopup();
        game.Run(1s);
        game.SavePicture("build/Pictures/rate-us.png");
        game.Tap(std::string("RateUsPopupView/") + button);
        game.Run(1s);
        EXPECT_FALSE(game.Shows<RateUsPopupView>());
        const bool isInStore = !static_cast<TestDevice&>(*game.game.device).recorded.opened.empty();
        EXPECT_EQ(isInStore, std::string_view(button) == "rateUsButton");
    }
    files = FilesOf(game);
    return asks;
}

TEST(RateUs, AsksRarelyAndNeverAgainOnceThePlayerWasInTheStore) {
    MemoryFiles files = OpenPlayer();
    EXPECT_TRUE(AsksOn(0, files, "laterButton"));
    EXPECT_FALSE(AsksOn(10, files, "laterButton")) << "two weeks have to pass";
    EXPECT_TRUE(AsksOn(15, files, "rateUsButton"));
    EXPECT_FALSE(AsksOn(40, files, "laterButton"));
}

TEST(RateUs, OnlyThreeNumbersAreAVersion) {
    EXPECT_EQ(GetMajorMinorVersion("01.2.3"), "1.2");
    for (const char* const version : {"", "1.5", "1.x.3", "a.1.2"})
        EXPECT_FALSE(GetMajorMinorVersion(version)) << version;
}

} // namespace
} // namespace vettle
