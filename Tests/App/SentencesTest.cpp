// What screens tell a player who is known to the last coin. A number that a screen gets wrong is found here.
#include "App/Cheats.h"
#include "App/GameHost.h"
#include "Features/Accounts/AccountsConflictPopup.h"
#include "Features/LiveEvents/BossFight/BossFightService.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Services/Session/ILiveEventsService.h"
#include "SharedCode/Battles/CampaignBattle.h"
#include "SharedCode/Player/PlayerModel.h"
#include "Tests/App/GrownPlayer.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Windows/UICoreProvider.h"
#include "UI/Windows/UIService.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct Sentence {
    const char* name;
    const char* node;
    const char* text; // {0}: his stars, all of the easiest difficulty, {1}: those of all three
};

struct Telling {
    const char* name;
    void (*arrange)(GameHost& game) = nullptr; // before the first tap, in the workshop
    std::vector<const char*> taps;
    std::vector<Sentence> sentences;
    std::optional<UtcTime> date = {};
};

constexpr std::chrono::sys_days kPressDay = std::chrono::January / 7 / 2026;    // the Giga Press runs
constexpr std::chrono::sys_days kCleanupDay = std::chrono::January / 20 / 2026; // the Big Cleanup does

void EnterHall(GameHost& game) {
    GoToBossFight(Services().liveEvents.GetEventHandler<BossFightEventHandler>().GetActiveEvents().at(0)->id, "test");
    game.Run(5s);
    Services().popups.TerminateAll(); // how it is played
    game.Run(100ms);
}

const std::vector<Telling> kTellings{
    {"workshop",
     nullptr,
     {},
     {{"the robot's power", "WorkshopHUD/robotPowerText", "4,668"},
      {"the level towards which he climbs", "playerProgressionComponent/levelText", "25"},
      {"the bar begins anew with each level", "playerProgressionComponent/progressbarValueText", "0/1,950"},
      {"energy out of what it fills up to", "currencyContaines/2/valueText", "8/10"}}},
    {"profile",
     nullptr,
     {"profileButton"},
     {{"robots", "PlayerWindow/numbersOfRobotsText", "3"}, {"the squad's power", "playersPowerText", "12,368"}}},
    {"squad",
     nullptr,
     {"WorkshopHUD/squadButton"},
     {{"all three together", "SquadWindow/squadPower", "12,368"}, {"one alone", "slots/1/powerText", "3,732"}}},
    {"squad without one",
     nullptr,
     {"WorkshopHUD/squadButton", "modifyButton", "slots/1/removeButton"},
     {{"two pairs of modules less", "elementItems/1/squadBonusChange", "-4%"}}},
    {"first purchase",
     nullptr,
     {"WorkshopHUD/shopButton", "Section_FirstIAPBonus"},
     {{"when the second parcel comes", "rewardsView/step/claimButton#2", "Day 2"}}},
    {"an event that he has not seen",
     nullptr,
     {},
     {{"it is new, like the season", "card/badge/new#2", ""}},
     kCleanupDay},
    {"robot",
     [](GameHost& game) { RunCheat(game.game, R"(SetAllModuleLevelsCheatAction {"_targetLevel": 5})"); },
     {"WorkshopHUD/robotButton", "RobotWindow/robotHandler/slots/1"},
     {{"levels count from 1", "slots/1/levelText", "6"},
      {"energy that is used, of what there is", "robotInfo/values/energyHint", "10/15"},
      {"the chosen part's level", "moduleCharacteristics/levelHint", "Level 6"}}},
    {"another part for a robot",
     nullptr,
     {"WorkshopHUD/robotButton", "RobotWindow/robotHandler/slots/1", "changeModuleButton"},
     {{"what the robot would lose by it", "moduleCardsHolder/viewport/content/1/powerText", "-679"}}},
    {"a part that wants more energy",
     nullptr,
     {"rightRobotButton", "robotButton", "RobotWindow/1/moduleImage", "changeModuleButton",
      "moduleCardsHolder/viewport/content/2/powerText"},
     {{"that is no gain", "robotInfo/values/energyHint/itemRobotEnergy/robotEnergyText",
       "<color=#EF6461>11</color>/15"}}},
    {"robot's values",
     nullptr,
     {"WorkshopHUD/robotButton", "RobotWindow/robotSection/tabButton"},
     {{"parts with the skeleton", "generalInfoTab/installedModulesText", "6 of 6 modules"},
      {"no artifacts yet", "setBonusBar/installedArtifactsText", "0/6"},
      {"nothing is missing", "generalInfoTab/bonusText", "Fire: the greatest bonus."}}},
    {"hub",
     nullptr,
     {"WorkshopHUD/battleButton"},
     {{"stars of the sector", "HubWindow/card/text", "Junkyard · {0}/{1} stars"},
      {"the next room", "HubWindow/card/text#2", "Room 1 of 60"}}},
    {"land",
     nullptr,
     {"WorkshopHUD/battleButton", "HubWindow/card/button", "GlobalMapSectorGroup/entries/0"},
     {{"the sector's stars", "starsCounter/progress", "{0}"},
      {"its difficulty", "difficultySelector/difficultyCaption", "Easy"}}},
    {"tower",
     [](GameHost& game) {
         RunCheat(game.game, R"(CompleteTowerRoomsCheatAction {"_towerId": "General", "_roomIndex": 4})");
     },
     {"WorkshopHUD/battleButton", "HubWindow/card/button#2"},
     {{"the room after the last that was won", "TowerMenuWindow/roomText", "Room 6"}}},
    {"league",
     nullptr,
     {"hubMainMenuRightSidePanel/card/button#2"},
     {{"who has won nothing is last", "TournamentHUD/board/placeText", "Place 20"},
      {"the one before him stands on the left", "podium/2/placeText", "19"},
      {"one cup more passes him, who has none either", "podium/2/toGoText", "1 to go"}}},
    {"first week",
     [](GameHost& game) {
         RunCheat(game.game, R"(AddTLEDayByDayXPCheatAction {"_amount": 45, "_rewardId": "first_week"})");
     },
     {"hubMainMenuRightSidePanel/card/button#3"},
     {{"what he has", "milestone/pointerText", "45"},
      {"when the next chapter opens", "chapterViews/1/timer/text", "19h 59m"}}},
    {"first week among the events",
     [](GameHost& game) {
         RunCheat(game.game, R"(AddTLEDayByDayXPCheatAction {"_amount": 70, "_rewardId": "first_week"})");
     },
     {"eventsHubButton"},
     {{"what the next milestone takes", "HubWindow/wagon/text#4", "70/120"}}},
    {"idle income",
     [](GameHost&) { Services().ui.OpenWindow(UIId::IdleIncomeWindow); },
     {"IdleIncomeLevelUpPopup/closeButton"},
     {{"stars to the next level", "IdleIncomeWindow/starsText", "{0}/41"},
      {"it has only begun", "IdleIncomeWindow/fullText", "Filling"}}},
    {"season",
     [](GameHost& game) { RunCheat(game.game, R"(AddSeasonPassPointsCheatAction {"_pointsToAdd": 130})"); },
     {"hubMainMenuRightSidePanel/card/button"},
     {{"points of the stage in which he is", "SeasonPassWindow/progress/pointsText", "30/120"},
      {"that stage", "SeasonPassWindow/progress/stageText", "Stage 2"}}},
    {"shop",
     nullptr,
     {"WorkshopHUD/shopButton"},
     {{"how often it can be bought", "Offer_vettle_print_key/itemsLeftText", "3 of 3 left"}}},
    {"more energy",
     nullptr,
     {"currencyContaines/2/buyButton"},
     {{"how it comes back", "NotEnoughResourcesPopup/description",
       "You get 1 <sprite name=battergy> every 10 minutes, until you have 10."}}},
    {"boss",
     EnterHall,
     {"BossFightWindow/premiumButton"},
     {{"who has earned nothing sees half of the way in the large cart", "PremiumPopup/nowText", "Yours by prize 5"},
      {"and all of it in the small one", "PremiumPopup/laterText", "Yours by prize 10"}},
     kPressDay},
    {"another player's card",
     [](GameHost& game) {
         RunCheat(game.game, R"(CreateBlueprintCheatAction {"_templateId": "torso_ember", "_count": 7})");
         Build<AccountsConflictPlayerItem>(Services().uiCore.uiCanvas, "item")
             .Initialize(game.game.backend.Player(), 108);
     },
     {},
     {{"stars of all sectors", "item/mapProgressionText", "{0}/108"}, {"robots", "item/amounts/3", "3"}}},
};

} // namespace

TEST(Screens, TellTheTruth) {
    for (const Telling& telling : kTellings) {
        SCOPED_TRACE(telling.name);
        GameHost game{{.files = OpenPlayer(), .date = telling.date, .acceptsCheats = true}};
        EnterWorkshop(game);
        if (telling.arrange) telling.arrange(game);
        const int stars = LevelsOf(MapSectorType::Junkyard) * SagaActiveBattle::MaxStars;
        game.Run(1s);
        try {
            for (const char* tap : telling.taps) {
                game.Tap(tap);
                game.Run(2500ms);
            }
            for (const Sentence& sentence : telling.sentences)
                EXPECT_EQ(game.Text(sentence.node), Format(sentence.text, stars, 3 * stars)) << sentence.name;
        } catch (const std::exception& error) {
            ADD_FAILURE() << error.what() << game.Tree();
        }
    }
}

} // namespace vettle
