// A whole season, played only by taps: from the day on which the player unlocks the league to the next season. The test
// compares every screen with the player's model, and the session compares the model with the server's copy each second.
#include "App/GameHost.h"
#include "Features/League/LeagueSeasonPopups.h"
#include "Features/League/TournamentHUD.h"
#include "Features/League/TournamentMatchmakingWindow.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Platform/Backend/Session.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/Core/Files.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "Services/League/TournamentService.h"
#include "Services/Player/TrophyRoadLevels.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/SoftCurrencyPrice.h"
#include "SharedCode/League/DailyStreak.h"
#include "SharedCode/League/LeagueConfigs.h"
#include "SharedCode/League/Matchmaking.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/League/TournamentDivisionScore.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"
#include "Tests/App/FromTables.h"
#include "Tests/App/GrownPlayer.h"
#include "Tests/App/ObedientPlayer.h"
#include "UI/Controls/Translate.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Windows/UIService.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct LeagueSeason : testing::Test {
    LeagueSeason() {
        game.backend.Connection().lost.Add([this](const ConnectionLost& why) { losses.insert(why.text); });
    }

    // Taps the first of these nodes that can be reached. If there is none, taps the screen, for "tap to continue".
    void TapUntil(const std::function<bool()>& done, const std::vector<const char*>& ways) {
        for (int look = 0; look < 300 && !done(); ++look) {
            const Node* reached = nullptr;
            for (const char* const way : ways)
                if (const Node* const node = reached ? nullptr : game.engine.stage.FindActive(way);
                    node && game.IsInReach(*node))
                    reached = node;
            reached ? game.Tap(*reached) : game.TapAt(game.engine.screen.Pixels() * Vector2{0.5f, 0.1f});
            game.Run(400ms);
        }
        ASSERT_TRUE(done()) << game.Tree();
    }
    void Picture(const std::string& name) { game.SavePicture("build/Pictures/season-" + name + ".png"); }

    static TournamentService& League() { return Services().tournament; }
    static const TournamentDivisionClientState& State() { return *League().State(); }
    static int Balance(CurrenciesType type) { return Services().backend.Player().Currencies().GetAmount(type); }
    static int Cups() { return League().FindParticipant()->playerContribution->score; }
    static std::string Place() {
        return Translate("feature_tournament_position_n_text", League().FindParticipant()->sortOrderIndex + 1);
    }

    void Sleep(Duration span) {
        SleepFor(game, span);
        game.Run(3s);
    }
    void OpenLeague() { // from the workshop
        EnterWorkshop(game);
        for (const Label* const name : game.Get("hubMainMenuRightSidePanel").FindAllBelow<Label>())
            if (*name->text == Translate("common_text_new_game_mode")) return game.Tap(*name);
        FAIL() << game.Tree();
    }

    void CheckLeagueScreen() {
        game.Run(300ms);
        EXPECT_EQ(game.Text("board/placeText"), Place());
        EXPECT_EQ(game.Text("board/cupsText"), std::to_string(Cups()));
        if (const int free = State().battleAccess->currentFreeBattles; free > 0)
            EXPECT_EQ(game.Text("matchMakingButton/freeBattlesText"), Translate("league_free_battles", free));
        else
            EXPECT_FALSE(game.engine.stage.FindActive("matchMakingButton/freeBattlesText"));
        const TournamentDailyStreak& streak = *State().dailyStreak;
        if (!streak.IsCompleted())
            EXPECT_EQ(game.Text("progress/progressBarText"),
                      Format("{0}/{1}", streak.collectedPoints, streak.info->pointsToReward));
        game.Tap("TournamentHUD/leaderboardButton");
        for (const auto& [index, participant] : League().Division()->participants) {
            const Node& row = game.Get("leaderboard/itemsScroll/viewport/content").Child(participant->sortOrderIndex);
            EXPECT_EQ(row.FindNode("nameText")->Find<Label>()->text, participant->playerAvatar->displayName.String());
            EXPECT_EQ(row.FindNode("cupsText")->Find<Label>()->text,
                      std::to_string(participant->playerContribution->score));
        }
    }
    void OpenJournal() {
        game.Tap("TournamentHUD/journalButton");
        game.Run(300ms);
        CheckJournal();
    }
    void CheckJournal() {
        const auto& journal = State().battleJournal->journal;
        int place = journal.Size();
        for (const auto& battle : journal) {
            const Node& row = game.Get("journal/list/viewport/content").Child(--place);
            const int cups = battle->scoreDiff->score;
            EXPECT_EQ(row.FindNode("cupsText")->Find<Label>()->text, (cups > 0 ? "+" : "") + std::to_string(cups));
        }
    }

    // The strongest opponent that is not stronger than the player's squad; otherwise the weakest one.
    std::string ChooseOpponent() {
        const auto power = [&](const std::string& card) {
            std::string text = game.Text("TournamentMatchmakingWindow/" + card + "/teamPowerText");
            std::erase(text, ',');
            return std::stoi(text);
        };
        const int own = power("playerInfo");
        std::map<int, std::string> byPower;
        for (int i = 0; i < State().matchmaking->enemies.Size(); ++i) {
            const std::string card = Format("enemyItems/{0}/content", i);
            byPower[power(card)] = card;
        }
        const auto stronger = byPower.upper_bound(own);
        return (stronger == byPower.begin() ? stronger : std::prev(stronger))->second;
    }

    void ClaimStreak() {
        if (!State().dailyStreak->IsClaimAvailable()) return;
        const int promised = AmountIn(State().dailyStreak->rewardsData->rewards, CurrenciesType::TournamentTicket);
        const int tickets = Balance(CurrenciesType::TournamentTicket);
        game.Tap("dailyStreakView/claimButton");
        game.Run(1s);
        TapUntil([&] { return game.IsInReach(game.Get("TournamentHUD/infoButton")); }, {});
        EXPECT_EQ(Balance(CurrenciesType::TournamentTicket), tickets + promised);
    }

    void Attack(bool isPlayed) {
        game.Tap("TournamentHUD/matchMakingButton");
        game.RunUntil([&] { return game.Shows<TournamentMatchmakingWindow>(); }, 5s);
        game.Run(1s);
        const TournamentDivisionClientBattleAccessInfo& access = *State().battleAccess;
        const int free = access.currentFreeBattles, tickets = Balance(CurrenciesType::TournamentTicket);
        EXPECT_EQ(game.Text(free > 0 ? "battleButton/freeText" : "battleButton/priceView/priceText"),
                  free > 0 ? Translate("league_free_tries", free, access.initFreeBattles)
                           : std::to_string(access.battlePrice->amount));
        game.Tap("TournamentMatchmakingWindow/" + ChooseOpponent() + "/nameText");
        game.Tap("TournamentMatchmakingWindow/battleButton");
        if (isPlayed) {
            game.Tap("TournamentSelectionRobotWindow/confirmSelectionButton");
            game.Tap("autobattleUiComponent/switchButton");
            game.RunUntil([&] { return game.engine.stage.FindActive("continueButton"); }, 10min);
        } else {
            game.Tap("TournamentSelectionRobotWindow/skipBattleButton");
        }
        game.Run(1s);
        game.Tap("TournamentBattleResultWindow/continueButton");
        game.Run(4s);
        if (game.engine.stage.FindActive("TrophyRoadLevelUpPopup/goClaimButton")) {
            game.Tap("TrophyRoadLevelUpPopup/goClaimButton");
            TapUntil([&] { return !game.engine.stage.FindActive("TrophyRoadItem/claimButton"); },
                     {"NewModuleRewardWindow/nextButton", "TrophyRoadItem/claimButton"});
            game.Run(2s);
            game.Tap("TrophyRoadWindow/closeButton");
            OpenLeague();
        }
        game.RunUntil([&] { return game.Shows<TournamentHUD>() && !game.Shows<TournamentMatchmakingWindow>(); }, 20s);
        EXPECT_EQ(Balance(CurrenciesType::TournamentTicket), free > 0 ? tickets : tickets - access.battlePrice->amount);
        EXPECT_EQ(State().battleAccess->currentFreeBattles, std::max(free - 1, 0));
        CheckLeagueScreen();
    }

    GameHost game{
        {.files = GrownPlayer(), .date = NextLeagueSeason(std::chrono::sys_days(2026y / 2 / 15)).startsAt + 24h}};
    SetClock& clock = static_cast<TestDevice&>(*game.device).setClock;
    std::set<std::string> losses;
};

TEST_F(LeagueSeason, ScreensMatchTheModelForAWholeSeason) {
    EnterWorkshop(game);
    const PlayerModel& player = game.backend.Player();
    const int level = FindUnlockLevel<TournamentFeatureUnlockReward>(player.Config()).value();
    const int missing =
        player.Config().trophyRoadLevels[level].experience - player.TrophyRoad().currentPlayerExperience;
    Grant(game, {PlayerExperienceReward(missing)});
    game.Run(3s);
    game.Tap("readyToClaimHolder/trophyRoadClaimRewardsButton");
    TapUntil([&] { return State().tournamentFeatureUnlocked; },
             {"NewModuleRewardWindow/nextButton", "TrophyRoadPremiumRewardWindow/confirmButton",
              "TrophyRoadItem/claimButton"});
    game.Tap("TrophyRoadPremiumRewardWindow/toFeatureButton");
    const int vuvo = Balance(CurrenciesType::Vuvo);
    ObedientPlayer led(game);
    for (int look = 0; look < 60 && !game.Shows<TournamentHUD>(); ++look) led.Look();
    game.Run(1s);
    Picture("first-visit");
    EXPECT_EQ(Balance(CurrenciesType::Vuvo), vuvo + player.Config().globalOptions->featureUnlockTutorialReward->amount);
    TapUntil([&] { return game.engine.stage.FindActive("TournamentInfoPopup/closeButton"); }, {});
    game.Tap("TournamentInfoPopup/closeButton");
    CheckLeagueScreen();
    Attack(true);
    const auto left = [] { return League().Division()->endsAt - Services().backend.Player().Now(); };
    const bool isWhole = std::getenv("VETTLE_SEASON"); // without it, the player visits less often
    while (left() > ModelDuration(13h)) {
        do Attack(false);
        while (isWhole &&
               (State().battleAccess->currentFreeBattles > 0 || Balance(CurrenciesType::TournamentTicket) > 1));
        OpenJournal();
        ClaimStreak();
        Sleep(isWhole || left() < ModelDuration(37h) ? 12h : 36h); // while the journal is open
        game.Run(3s);
        CheckJournal();
        CheckLeagueScreen();
    }
    Picture("journal");
    for (const auto& [file, bytes] : FilesOf(game).all)
        DiskFiles("build/Players/League").Write(file, bytes); // for trying out the league by hand
    // In the end, no free battle is left.
    for (int free = State().battleAccess->currentFreeBattles; free > 0; --free) Attack(false);
    Sleep(left().ToChrono() + 1min);
    TapUntil([&] { return game.Shows<TournamentSeasonEndedPopup>(); }, {"Popup/closeButton", "Popup/gotItButton"});
    game.Run(1s);
    Picture("over");
    EXPECT_EQ(game.Text("TournamentSeasonEndedPopup/placeText"),
              Translate("league_season_place", State().historicalDivisions[0]->leaderboardPlacementIndex + 1));
    EXPECT_EQ(League().EventState(), TournamentEventState::NoActiveEvent);
    const int before = Balance(CurrenciesType::Vuvo),
              promised = std::stoi(game.Text("placementRewardsContainer/reward/amount"));
    game.Tap("TournamentSeasonEndedPopup/claimButton");
    game.Run(2s);
    Picture("over-claimed");
    EXPECT_EQ(Balance(CurrenciesType::Vuvo), before + promised);
    EnterWorkshop(game);
    Picture("over-workshop");
    Sleep(NextLeagueSeason(clock.UtcNow()).startsAt - clock.UtcNow() + 1h);
    TapUntil([&] { return game.Shows<TournamentSeasonStartedPopup>(); }, {"Popup/closeButton", "Popup/gotItButton"});
    game.Run(1s);
    Picture("over-next");
    game.Tap("TournamentSeasonStartedPopup/toTournamentButton");
    game.RunUntil([&] { return game.Shows<TournamentHUD>(); }, 20s);
    TapUntil([&] { return game.IsInReach(game.Get("TournamentHUD/matchMakingButton")); },
             {"Popup/closeButton", "Popup/gotItButton"});
    CheckLeagueScreen();
    EXPECT_EQ(Cups(), LeagueRules().scoringInfo->startingScore);
    EXPECT_EQ(losses, std::set<std::string>{"the game was paused for long"})
        << "both copies of the player must always be equal";
}

} // namespace
} // namespace vettle
