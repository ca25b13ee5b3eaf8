#include "App/GameHost.h"
#include "Features/ProcessingPlant/ProcessingPlantWindow.h"
#include "Services/GameServices.h"
#include "Services/Player/CurrencyService.h"
#include "Tests/App/GrownPlayer.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

constexpr const char* kFirstBlueprint = "blueprintSection/content/list/viewport/content/blueprint";

// What the machine shows is what it gives, however often it is asked.
TEST(ProcessingPlant, MakesDustOfWhatThePlayerCanSpare) {
    GameHost game{{.files = OpenPlayer()}};
    EnterWorkshop(game);
    game.Tap("plantEntry/button");
    game.Run(2s);
    game.Tap("ProcessingPlantInfoPopup/closeButton"); // it explains itself once
    game.Run(1s);
    const auto dust = [] { return Services().currencies.GetAmount(CurrenciesType::ScrapDust); };
    const int before = dust();
    game.Tap(kFirstBlueprint);
    game.Run(500ms);
    game.Tap("blueprintSection/content/tradeButton");
    game.Run(1s);
    const int promised = std::stoi(game.Text("ConfirmConversionPopup/rewards"));
    EXPECT_GT(promised, 0);
    game.Tap("ConfirmConversionPopup/confirmButton");
    game.Run(2s);
    EXPECT_EQ(dust() - before, promised);
    game.Tap("ScrollRewardsTransparentWindow/closeButton");
    game.Run(1s);
    game.Tap("blueprintSection/content/tradeButton"); // nothing is chosen now
    game.Run(1s);
    EXPECT_EQ(dust() - before, promised);
}

} // namespace
} // namespace vettle
