#include "App/GameHost.h"
#include "Features/Robots/Modules/OwnerRobotPopup.h"
#include "Features/Robots/RobotWindow.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Platform/Engine/UI/Button.h"
#include "Services/Player/CurrencyService.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Modules/ModuleActions.h"
#include "SharedCode/Rewards/RewardCheats.h"
#include "Tests/App/GetTestOption.h"
#include "Tests/App/GrownPlayer.h"
#include "Tests/Services/ExpectNoExceptions.h"
#include "UI/Rewards/ScrollRewardsWindow.h"
#include "UI/Robots/UIModuleCardItem.h"

#include <gtest/gtest.h>
#include <random>

namespace vettle {
namespace {

using namespace std::chrono_literals;

// Changes the modules of robots with random taps.
struct RandomModulesTest : testing::Test {
    RandomModulesTest() {
        game.RunUntil([&] { return game.Shows<WorkshopHUD>(); }, 10s);
        for (const char* part : {"torso", "head", "legs", "left_hand", "right_hand"})
            for (const char* kind : {"scrap", "kettle", "volcano"}) {
                Do(CreateModuleAction(Format("{0}_{1}", part, kind), 0));
                Do(CreateBlueprintCheatAction(Format("{0}_{1}", part, kind), 9));
            }
        Do(CreateModuleAction("skeleton_common", 0));
        game.Run(1s);
    }
    void Do(const Poly<PlayerActionRoot>& action) { (void)game.backend.ExecuteAction(action); }

    void TapAnyButton() {
        std::vector<Button*> buttons;
        const Node* const window = game.Find<PopupView>()     ? static_cast<Node*>(game.Find<PopupView>())
                                   : game.Find<RobotWindow>() ? static_cast<Node*>(game.Find<RobotWindow>())
                                                              : &game.engine.stage.Root();
        for (Button* const button : window->FindAllBelow<Button>())
            if (button->IsActive() && button->CanBePressed()) buttons.push_back(button);
        if (buttons.empty()) return;
        Press(*buttons[random() % buttons.size()]);
    }
    void Press(const Node& button) { // if another node covers the button, that node receives the tap
        tapped = button.Path();
        game.Tap(button);
    }
    // The text at this path; null: it is not visible.
    std::optional<std::string> Shown(const char* path) {
        const auto found = game.engine.stage.Root().FindNodes(path);
        const bool isSeen = !found.empty() && found.front()->IsActive();
        return isSeen ? std::optional(game.Text(path)) : std::nullopt;
    }
    void ExpectRealValues() {
        const auto robot = Services().robots.GetCurrentRobotContainer();
        // while the player chooses a module, the window previews a changed robot
        const bool isChoosing = game.Shows<UIModuleCardItem>();
        if (const auto power = Shown("RobotWindow/robotInfo/powerText"); robot && power && !isChoosing)
            EXPECT_EQ(*power, FormattedAmount(robot->GetTotalPower()));
        const bool isCurrencyMoving = game.Shows<ScrollRewardsSolidWindow>(); // the currency is still moving to its bar
        if (const auto vettle = Shown("RobotWindow/currencyContaines/0/valueText"); vettle && !isCurrencyMoving)
            EXPECT_EQ(*vettle, FormattedAmount(Services().currencies.GetAmount(CurrenciesType::Vettle)));
    }

    void ExpectNoErrors() {
        EXPECT_FALSE(log.Has("Localization for key"));
        ExpectNoExceptions(log, "[ReloadGameService]");
    }
    void Play(int steps, const std::function<void()>& after) {
        for (int step = 0; step < steps; ++step) {
            if (!game.Shows<RobotWindow>() && !game.Shows<PopupView>() && game.Shows<WorkshopHUD>())
                Press(game.Get("WorkshopHUD/robotButton"));
            else
                TapAnyButton();
            after();
            ExpectNoErrors();
            if (!HasFailure()) continue;
            game.SavePicture("build/Pictures/random-modules.png");
            FAIL() << "step " << step << ", " << tapped;
        }
    }
    static int Steps() { return GetTestOption("VETTLE_STEPS", 150); }

    std::mt19937 random{static_cast<unsigned>(GetTestOption("VETTLE_SEED", 7))};
    GameHost game{{.files = GrownPlayer(), .acceptsCheats = true}};
    std::string tapped;
    CapturedLog log;
};

TEST_F(RandomModulesTest, WindowShowsTheRealValues) {
    Play(Steps(), [this] {
        game.Run(2500ms); // until all numbers have finished counting
        ExpectRealValues();
    });
}

TEST_F(RandomModulesTest, PlayerReachesTheWorkshopAfterConnectionFaults) {
    Play(Steps(), [this] {
        constexpr std::array kFaults{"loss:ConnectionLost*1", "loss:+ConnectionLost*1", "late:700", "-late",
                                     "desync*1"};
        if (random() % 15 == 0) game.SetFault(kFaults[random() % kFaults.size()]);
        game.Run(static_cast<int>(random() % 900) * 1ms);
    });
    game.SetFault("-late");
    for (int press = 0; press < 60 && !game.Shows<WorkshopHUD>(); ++press) {
        TapAnyButton();
        game.Run(10s);
    }
    EXPECT_TRUE(game.Shows<WorkshopHUD>()) << game.Tree();
}

} // namespace
} // namespace vettle
