// Opens the trophy road, the season, the idle income and the plant, and presses random buttons there, while the
// connection is lost and the clock jumps.
#include "App/GameHost.h"
#include "Features/IdleIncome/IdleIncomeWindow.h"
#include "Features/ProcessingPlant/ProcessingPlantWindow.h"
#include "Features/SeasonPass/SeasonPassWindow.h"
#include "Features/TrophyRoad/TrophyRoadWindow.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Platform/Engine/UI/Button.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Modules/ModuleActions.h"
#include "SharedCode/Rewards/RewardCheats.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/SeasonPass/SeasonPassActions.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"
#include "SharedCode/TrophyRoad/TrophyRoadMessages.h"
#include "Tests/App/GetTestOption.h"
#include "Tests/App/GrownPlayer.h"
#include "Tests/App/RandomFinger.h"
#include "Tests/Services/ExpectNoExceptions.h"
#include "UI/Windows/UIService.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct RestlessCollector : testing::Test {
    int Any(int count) { return finger.Any(count); }
    static const PlayerModel* Player() { return Services().backend.PlayerUnchecked(); }

    // A lost connection can undo claims.
    void RemoveUnclaimedLevels() {
        if (const PlayerModel* const player = Player())
            std::erase_if(claimed, [&](int level) {
                return !player->TrophyRoad().GetIsClaimedReward(player->Config().trophyRoadLevels[level], *player);
            });
    }
    void GiveItems() {
        const auto execute = [](const Poly<PlayerActionRoot>& action) {
            if (Player()) (void)Services().backend.ExecuteAction(action);
        };
        execute(AddSeasonPassPointsCheatAction(Any(400)));
        for (const char* part : {"torso_scrap", "head_kettle", "legs_moss"})
            execute(CreateBlueprintCheatAction(part, 1 + Any(9)));
    }
    void OpenRandomWindow() {
        UIService& ui = Services().ui;
        const SeasonPassEventController* const season = FindSeason();
        switch (Any(4)) {
        case 0: ui.OpenWindowWithLoadingScreenAsync<TrophyRoadWindow>(); break;
        case 1: ui.OpenWindowWithLoadingScreenAsync<IdleIncomeWindow>(); break;
        case 2: ui.OpenWindowWithLoadingScreenAsync<ProcessingPlantWindow>(); break;
        default:
            if (season)
                ui.OpenWindowWithLoadingScreenAsync<SeasonPassWindow>(
                    {.parameter = SeasonPassWindowParameters{season->id}});
        }
    }
    bool IsAtHome() const { return game.Shows<WorkshopHUD>() && Services().ui.IsTopWindow(UIId::WorkshopHUD); }

    // Sometimes twice, like an impatient player.
    void TapAnyButton() {
        const Button* const button = finger.PickButton(ButtonsOverWorkshop(game));
        if (!button) return;
        const Vector2 place = game.MiddleOf(*button);
        game.TapAt(place);
        if (Any(3) == 0) game.TapAt(place);
    }
    void Step() {
        static constexpr std::array kFaults{
            "loss:ConnectionLost*1", "loss:+ConnectionLost*1", "late:700", "-late", "desync*1",
            "terminated*1",          "store:Declined*1"};
        if (IsAtHome() && !Services().popups.HasActivePopup()) return Any(5) ? OpenRandomWindow() : GiveItems();
        switch (Any(40)) {
        case 0: return game.SetFault(kFaults[Any(kFaults.size())]);
        case 1:
            hours += Any(30);
            game.SetFault(Format("clock:{0}", hours * 3600));
            return game.SetFault("loss:+ConnectionLost*1");
        case 2: return game.engine.input.PressKey(Key::Back);
        default: return Any(3) ? TapAnyButton() : void(PressAway(game));
        }
    }

    void ReturnToWorkshop() {
        game.SetFault("-late");
        for (int press = 0; press < 60 && !IsAtHome(); ++press) {
            LeaveBattle(game);
            game.engine.input.PressKey(Key::Back);
            if (press % 3 == 2) TapAnyButton();
            game.Run(2s);
        }
        ASSERT_TRUE(IsAtHome()) << game.Tree();
    }

    RandomFinger finger{GetTestOption("VETTLE_SEED", 11)};
    GameHost game{{.files = UnlockedPlayer(), .acceptsCheats = true}};
    std::set<int> claimed; // levels of the trophy road
    int hours = 0;
};

TEST_F(RestlessCollector, ClaimsNothingTwiceAndReachesTheWorkshop) {
    const int steps = GetTestOption("VETTLE_STEPS", 250); // 10000 steps take some minutes
    EnterWorkshop(game);
    Grant(game, {PlayerExperienceReward(40'000)}); // enough for the last level
    const Subscription consumed =
        Services().hub.Listen<TrophyRoadRewardConsumedMessage>([&](const TrophyRoadRewardConsumedMessage& message) {
            RemoveUnclaimedLevels();
            claimed.insert(message.level);
        });
    Services().ui.OpenWindowWithLoadingScreenAsync<TrophyRoadWindow>();
    game.Tap("TrophyRoadItem/claimButton");
    EXPECT_EQ(claimed.size(), 1);
    CapturedLog log;
    int away = 0;
    for (int step = 0; step < steps && !HasFailure(); ++step) {
        SCOPED_TRACE(step);
        const auto before = claimed.size();
        Step();
        game.Run(Any(900) * 1ms);
        EXPECT_LE(claimed.size(), before + 1) << "one tap may claim only one level";
        if (const PlayerModel* const player = Player())
            for (const CurrenciesType type : {CurrenciesType::Vettle, CurrenciesType::Vuvo, CurrenciesType::ScrapDust})
                EXPECT_GE(player->Currencies().GetAmount(type), 0);
        ExpectNoExceptions(log, "[ReloadGameService]");
        away = IsAtHome() ? 0 : away + 1;
        if (away % 60 == 59) ReturnToWorkshop();
    }
    ReturnToWorkshop();
}

} // namespace
} // namespace vettle
