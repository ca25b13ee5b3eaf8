// Opens a place, lets something happen there, and looks whether the player can still go home and has paid for nothing.
#include "App/GameHost.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/UI/Input.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Texts/LocalizationService.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "Tests/App/GrownPlayer.h"
#include "UI/Loading/LoadingCurtain.h"
#include "UI/PopUps/PopupViewBase.h"
#include "UI/PopUps/PremiumPopup.h"
#include "UI/Rewards/RewardScreens.h"
#include "UI/Windows/UIService.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct Place {
    const char* name;
    std::vector<const char*> taps; // from the workshop
};
const std::array kPlaces{
    Place{"workshop", {}},
    Place{"robot", {"WorkshopHUD/robotButton"}},
    Place{"squad", {"WorkshopHUD/squadButton"}},
    Place{"shop", {"WorkshopHUD/shopButton"}},
    Place{"more energy", {"currencyContaines/2/buyButton"}},
    Place{"settings", {"WorkshopHUD/settingsButton"}},
    Place{"profile", {"profileButton"}},
    Place{"road", {"trophyRoadButton"}},
    Place{"jar", {"idleIncomeEntry/button"}},
    Place{"plant", {"plantEntry/button"}},
    Place{"hub", {"WorkshopHUD/battleButton"}},
    Place{"season", {"hubMainMenuRightSidePanel/card/button"}},
    Place{"season's premium", {"hubMainMenuRightSidePanel/card/button", "SeasonPassWindow/premiumButton"}},
    Place{"land", {"WorkshopHUD/battleButton", "HubWindow/card/button"}},
};

void Sleep(GameHost& game, Duration time) {
    SetClock& clock = static_cast<TestDevice&>(*game.game.device).setClock;
    game.game.engine.loop.application.paused.Raise(true);
    clock.Set(clock.UtcNow() + time);
    game.game.engine.loop.application.paused.Raise(false);
}

struct Happening {
    const char* name;
    void (*happen)(GameHost& game);
};
constexpr std::array kHappenings{
    Happening{"a finger taps on",
              [](GameHost& game) {
                  for (int tap = 0; tap < 20; ++tap) {
                      game.TapAt(game.game.engine.input.PointerPosition());
                      game.Run(40ms);
                  }
              }},
    Happening{"a short night", [](GameHost& game) { Sleep(game, 9h); }},
    Happening{"all events end", [](GameHost& game) { Sleep(game, 24h * 40); }},
    Happening{"the connection is lost", [](GameHost& game) { game.SetFault("loss:ConnectionLost*1"); }},
    Happening{"another device plays", [](GameHost& game) { game.SetFault("new-device*1"); }},
    Happening{"a gift is shown",
              [](GameHost&) { ShowRewardScreensAsync({CurrencyReward(CurrenciesType::Vettle, 5)}); }},
    Happening{"a narrow window", [](GameHost& game) { game.game.engine.screen.Resize({1440, 1080}); }},
};

class OpenPlacesTest : public testing::Test {
protected:
    bool IsHome(GameHost& game) {
        return game.Shows<WorkshopHUD>() && Services().ui.IsTopWindow(UIId::WorkshopHUD) && !game.Shows<PopupView>() &&
               Services().curtain.HasGone() && Services().input.GetInputState();
    }
    // With the back key, and by what lies open before him.
    void GoHome(GameHost& game) {
        for (int press = 0; press < 40 && !IsHome(game); ++press) {
            if (press % 2 == 0)
                game.game.engine.input.PressKey(Key::Back);
            else
                PressAway(game);
            game.Run(1500ms);
        }
        EXPECT_TRUE(IsHome(game)) << game.Tree();
    }
    void Visit(const Place& place, const Happening& happening) {
        SCOPED_TRACE(Format("{0}, {1}", place.name, happening.name));
        GameHost game{{.files = OpenPlayer()}};
        EnterWorkshop(game);
        for (const char* tap : place.taps) {
            game.Tap(tap);
            game.Run(2s);
        }
        const CapturedLog log;
        const int vuvo = game.game.backend.Player().Currencies().GetAmount(CurrenciesType::Vuvo);
        happening.happen(game);
        game.Run(5s);
        const auto popups = game.game.engine.stage.Root().FindAllBelow<PopupView>();
        EXPECT_LE(std::ranges::count_if(popups, &Node::IsActive), 1) << game.Tree();
        GoHome(game);
        EXPECT_GE(game.game.backend.Player().Currencies().GetAmount(CurrenciesType::Vuvo), vuvo);
        for (const LogEntry& entry : log.entries) EXPECT_NE(entry.level, LogLevel::Exception) << entry.text;
    }
};

// One thing at each place; VETTLE_PLACES=all lets everything happen everywhere.
TEST_F(OpenPlacesTest, ThereIsAlwaysAWayHome) {
    const bool isLong = std::getenv("VETTLE_PLACES");
    for (std::size_t place = 0; place < kPlaces.size(); ++place)
        for (std::size_t happening = 0; happening < kHappenings.size(); ++happening)
            if (isLong || place % kHappenings.size() == happening) Visit(kPlaces[place], kHappenings[happening]);
}

} // namespace
} // namespace vettle
