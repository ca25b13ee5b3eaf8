// Compares texts on the screens with the exact data of a known player, to find screens with wrong numbers.
#include "App/Cheats.h"
#include "App/GameHost.h"
#include "Features/Accounts/AccountsConflictPopup.h"
#include "Features/LiveEvents/BossFight/BossFightService.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Services/League/TournamentService.h"
#include "Services/Map/MapService.h"
#include "Services/Player/CurrencyService.h"
#include "Services/Robots/RobotContainer.h"
#include "Services/Robots/RobotService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/ILiveEventsService.h"
#include "Services/Texts/Amounts.h"
#include "Services/Towers/Towers.h"
#include "SharedCode/Battles/CampaignBattleActions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/EconomyConfigs.h"
#include "SharedCode/DayByDay/DayByDayContent.h"
#include "SharedCode/IdleIncome/IdleIncomeConfigs.h"
#include "SharedCode/IdleIncome/IdleIncomeLevelsConfig.h"
#include "SharedCode/LiveOps/EventsOf.h"
#include "SharedCode/Map/MapActions.h"
#include "SharedCode/Modules/ModuleActions.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Offers/ShopOffers.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/SeasonPass/SeasonPassEventModel.h"
#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"
#include "Tests/App/FromTables.h"
#include "Tests/App/GrownPlayer.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Robots/UIModuleCardItem.h"
#include "UI/Shortage/Shortage.h"
#include "UI/Windows/UICoreProvider.h"
#include "UI/Windows/UIService.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct Sentence {
    const char* name;
    const char* node;
    // {0}: the player's stars, all from the easiest difficulty; {1}: the maximum for all three difficulties
    const char* text;
    std::string (*number)(GameHost& game) = nullptr; // the value of {2}
};

struct ScreenCase {
    const char* name;
    void (*prepare)(GameHost& game) = nullptr; // runs in the workshop, before the first tap
    std::vector<const char*> taps;
    std::vector<Sentence> sentences;
    std::optional<UtcTime> date = {};
};

constexpr std::chrono::sys_days kPressDay = std::chrono::January / 7 / 2026;    // the event Giga Press is active
constexpr std::chrono::sys_days kCleanupDay = std::chrono::January / 20 / 2026; // the event Big Cleanup is active

int PlaceInLeague() { return Services().tournament.FindParticipant()->sortOrderIndex + 1; }

std::string CupsToTheNextPlace(GameHost&) {
    const TournamentService& league = Services().tournament;
    const auto& own = *league.FindParticipant();
    for (const auto& [index, other] : league.Division()->participants)
        if (other->sortOrderIndex == own.sortOrderIndex - 1)
            return std::to_string(other->playerContribution->score - own.playerContribution->score + 1);
    return "nobody is better";
}

void OpenBossFight(GameHost& game) {
    GoToBossFight(Services().liveEvents.GetEventHandler<BossFightEventHandler>().GetActiveEvents().at(0)->id, "test");
    game.Run(5s);
    Services().popups.TerminateAll(); // closes the explanation of the event
    game.Run(100ms);
}

const SharedGameConfig& Config() { return Services().backend.Player().Config(); }

int PowerOfAll() {
    int sum = 0;
    for (const auto& robot : Services().robots.GetRobotContainers()) sum += robot->GetTotalPower();
    return sum;
}

int PowerWithCard(GameHost& game, const char* card) {
    const auto& module = game.Get(card).Find<UIModuleCardItem>()->GetModule();
    return PreviewWithModule(*Services().robots.GetCurrentRobotContainer(), module)->GetTotalPower();
}

// The points for a stage of the season's first chapter. `stage` counts from 0.
int PointsOfStage(int stage) {
    return EventsOf<SeasonPassEventModel>(Services().backend.Player())
        .front()
        ->EventContent()
        ->chapters[0]
        ->stages[stage]
        ->pointsToComplete;
}

void WinAllLevels() {
    for (const MapSectorStaticData& sector : Services().map.GetMapStaticData().sectors)
        for (int level = 1; level <= sector.maxLevels; ++level)
            for (const LevelDifficulty difficulty : ValuesOf<LevelDifficulty>())
                (void)Services().backend.ExecuteAction(
                    CompletePveLevelAction(sector.mapSectorType, level, difficulty, SagaActiveBattle::MaxStars, Empty));
}

std::string RoomsOfTower(GameHost&) { return std::to_string(GetTowerRoomCount(Config(), TowerId("General"))); }

std::string DescribeRecharge(GameHost&) {
    const RechargeableConfig& energy = Config().rechargeableConfigs[CurrenciesType::Battergy];
    return Format("{0} minutes, until you have {1}", energy.duration.milliseconds / 60'000, energy.rechargeLimit);
}

const std::vector<ScreenCase> kScreenCases{
    {"workshop",
     nullptr,
     {},
     {{"the robot's power", "WorkshopHUD/robotPowerText", "{2}",
       [](GameHost&) { return FormattedAmount(Services().robots.GetCurrentRobotContainer()->GetTotalPower()); }},
      {"the level that the player reaches next", "playerProgressionComponent/levelText", "25"},
      {"the bar restarts with each level", "playerProgressionComponent/progressbarValueText", "0/{2}",
       [](GameHost&) {
           const auto& levels = Config().trophyRoadLevels;
           return FormattedAmount(levels[25].experience - levels[24].experience);
       }},
      {"energy, and its limit", "currencyContaines/2/valueText", "{2}",
       [](GameHost&) {
           return Format("{0}/{1}", Services().currencies.GetAmount(CurrenciesType::Battergy),
                         Config().rechargeableConfigs[CurrenciesType::Battergy].rechargeLimit);
       }}}},
    {"profile",
     nullptr,
     {"profileButton"},
     {{"robots", "PlayerWindow/numbersOfRobotsText", "3"},
      {"the squad's power", "playersPowerText", "{2}", [](GameHost&) { return FormattedAmount(PowerOfAll()); }}}},
    {"squad",
     nullptr,
     {"WorkshopHUD/squadButton"},
     {{"all three together", "SquadWindow/squadPower", "{2}", [](GameHost&) { return FormattedAmount(PowerOfAll()); }},
      {"one robot", "slots/1/powerText", "{2}",
       [](GameHost&) {
           return FormattedAmount(Services().robots.GetRobotContainersInOriginalOrder()[1]->GetTotalPower());
       }}}},
    {"squad without one robot",
     nullptr,
     {"WorkshopHUD/squadButton", "modifyButton", "slots/1/removeButton"},
     {{"two pairs of modules less", "elementItems/1/squadBonusChange", "-4%"}}},
    {"first purchase",
     nullptr,
     {"WorkshopHUD/shopButton", "Section_FirstIAPBonus"},
     {{"the day of the second part", "rewardsView/step/claimButton#2", "Day 2"}}},
    {"an event that the player has not opened",
     nullptr,
     {},
     {{"it is new, like the season", "card/badge/new#2", ""}},
     kCleanupDay},
    {"robot",
     [](GameHost& game) { RunCheat(game, R"(SetAllModuleLevelsCheatAction {"_targetLevel": 5})"); },
     {"WorkshopHUD/robotButton", "RobotWindow/robotHandler/slots/1"},
     {{"levels count from 1", "slots/1/levelText", "6"},
      {"used and available energy", "robotInfo/values/energyHint", "10/15"},
      {"the chosen part's level", "moduleCharacteristics/levelHint", "Level 6"},
      {"what the next level costs", "levelUpButton/prices/levelUpPriceVettle", "<sprite name=hexagon-multiple> {2}",
       [](GameHost&) {
           return FormattedAmount(Config().modulesConfig["skeleton_dd_rare"].GetLevelUpPrice(5).front().amount);
       }}}},
    {"another part for a robot",
     nullptr,
     {"WorkshopHUD/robotButton", "RobotWindow/robotHandler/slots/1", "changeModuleButton"},
     {{"the power that the robot would lose", "moduleCardsHolder/viewport/content/1/powerText", "{2}",
       [](GameHost& game) {
           return FormattedChange(PowerWithCard(game, "moduleCardsHolder/viewport/content/1") -
                                  Services().robots.GetCurrentRobotContainer()->GetTotalPower());
       }}}},
    {"a part that wants more energy",
     nullptr,
     {"rightRobotButton", "robotButton", "RobotWindow/1/moduleImage", "changeModuleButton",
      "moduleCardsHolder/viewport/content/2/powerText"},
     {{"too much energy is shown in red", "robotInfo/values/energyHint/itemRobotEnergy/robotEnergyText",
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
      {"the next room", "HubWindow/card/text#2", "Room 1 of {2}", RoomsOfTower}}},
    {"land",
     nullptr,
     {"WorkshopHUD/battleButton", "HubWindow/card/button", "Junkyard"},
     {{"the sector's stars", "starsCounter/progress", "{0}"},
      {"its difficulty", "difficultySelector/difficultyCaption", "Easy"}}},
    {"tower",
     [](GameHost& game) {
         RunCheat(game, R"(CompleteTowerRoomsCheatAction {"_towerId": "General", "_roomIndex": 4})");
     },
     {"WorkshopHUD/battleButton", "HubWindow/card/button#2"},
     {{"the room after the last that was won", "TowerMenuWindow/roomText", "Room 6"}}},
    {"league",
     nullptr,
     {"hubMainMenuRightSidePanel/card/button#2"},
     {{"the player's place", "TournamentHUD/board/placeText", "Place {2}",
       [](GameHost&) { return std::to_string(PlaceInLeague()); }},
      {"the next better player is on the left", "podium/2/placeText", "{2}",
       [](GameHost&) { return std::to_string(PlaceInLeague() - 1); }},
      {"the cups that overtake that player", "podium/2/toGoText", "{2} to go", CupsToTheNextPlace}}},
    {"first week",
     [](GameHost& game) {
         RunCheat(game, R"(AddTLEDayByDayXPCheatAction {"_amount": 45, "_rewardId": "first_week"})");
     },
     {"hubMainMenuRightSidePanel/card/button#3"},
     {{"the player's points", "milestone/pointerText", "45"},
      {"when the next chapter opens", "chapterViews/1/timer/text", "{2}h 59m",
       [](GameHost&) {
           const auto wait = GetDayByDayContent("first_week").chapterUnlockInterval.ToChrono();
           return std::to_string(std::chrono::floor<std::chrono::hours>(wait).count() - 1);
       }}}},
    {"first week among the events",
     [](GameHost& game) {
         RunCheat(game, R"(AddTLEDayByDayXPCheatAction {"_amount": 70, "_rewardId": "first_week"})");
     },
     {"eventsHubButton"},
     {{"points for the next milestone", "HubWindow/wagon/text#4", "Goal: 70/{2}",
       [](GameHost&) {
           const auto& milestones = GetDayByDayContent("first_week").milestones;
           const auto next = std::ranges::find_if(
               milestones, [](const auto& milestone) { return milestone->rewardAmountRequiredForClaim > 70; });
           return std::to_string((*next)->rewardAmountRequiredForClaim);
       }}}},
    {"idle income",
     [](GameHost&) { Services().ui.OpenWindow(UIId::IdleIncomeWindow); },
     {"IdleIncomeLevelUpPopup/closeButton"},
     {{"stars to the next level", "IdleIncomeWindow/starsText", "{0}/{2}",
       [](GameHost&) {
           const int stars = LevelsOf(MapSectorType::Junkyard) * SagaActiveBattle::MaxStars;
           int next = std::numeric_limits<int>::max();
           for (const IdleIncomeLevelsConfig& level : Config().idleIncomeLevelsConfig)
               if (level.unlockCostByStars > stars) next = std::min(next, level.unlockCostByStars);
           return std::to_string(next);
       }},
      {"the storage is not full yet", "IdleIncomeWindow/fullText", "Filling"}}},
    {"idle income with all stars",
     [](GameHost&) {
         WinAllLevels();
         Services().ui.OpenWindow(UIId::IdleIncomeWindow);
     },
     {"IdleIncomeLevelUpPopup/closeButton"},
     {{"no more stars to win", "IdleIncomeWindow/starsText", "{2}/{2}",
       [](GameHost&) { return std::to_string(Services().map.GetMapData().GetProgressByStars()); }},
      {"no next level", "IdleIncomeWindow/nextLevelText", ""}}},
    {"full jars",
     [](GameHost&) { Services().ui.OpenWindow(UIId::IdleIncomeWindow); },
     {"IdleIncomeLevelUpPopup/closeButton", "moreRewardsButton", "freeButton",
      "ScrollRewardsTransparentWindow/closeButton"},
     {{"the price of the second one", "IdleIncomeMoreRewardsWindow/buyButton", "<sprite name=vuvo> {2}",
       [](GameHost&) { return std::to_string(Config().idleIncomeConfig->maxPassivePurchasePrice->amount); }}}},
    {"season",
     [](GameHost& game) {
         RunCheat(game, Format(R"(AddSeasonPassPointsCheatAction {"_pointsToAdd": {0}})", PointsOfStage(0) + 30));
     },
     {"hubMainMenuRightSidePanel/card/button"},
     {{"points of the current stage", "SeasonPassWindow/progress/pointsText", "30/{2}",
       [](GameHost&) { return std::to_string(PointsOfStage(1)); }},
      {"that stage", "SeasonPassWindow/progress/stageText", "Stage 2"},
      {"the time until the end", "SeasonPassWindow/eventTimer/text", "{2}",
       [](GameHost&) {
           const PlayerModel& player = Services().backend.Player();
           const EpochTime end = EventsOf<SeasonPassEventModel>(player).front()->schedule->EnabledEndTime();
           return GetFormattedTimeDuration(Services().localization, (end - player.Now()).ToChrono());
       }}}},
    {"shop",
     nullptr,
     {"WorkshopHUD/shopButton", "Section_SecretSection"},
     {{"how often it can be bought", "Offer_dust_print_key/itemsLeftText", "{2} of {2} left",
       [](GameHost&) { return std::to_string(*Config().offers["dust_print_key"].maxPurchasesPerActivation); }}}},
    {"currencies in the shop",
     nullptr,
     {"WorkshopHUD/shopButton", "Section_Currency"},
     {{"what a pack costs", "Offer_vettle_1000/buyButton", "{2}",
       [](GameHost&) { return FormattedAmount(Config().offers["vettle_1000"].metaResourcePrice->amount); }}}},
    {"more energy",
     nullptr,
     {"currencyContaines/2/buyButton"},
     {{"the time until energy returns", "NotEnoughResourcesPopup/description",
       "You get 1 <sprite name=battergy> every {2}.", DescribeRecharge}}},
    {"too little energy",
     [](GameHost& game) {
         const int owned = game.backend.Player().Currencies().GetAmount(CurrenciesType::Battergy);
         AskForMissingAsync(CurrenciesType::Battergy, owned + 1, "Test");
     },
     {},
     {{"it also comes back by itself", "NotEnoughResourcesPopup/description",
       "You get 1 <sprite name=battergy> every {2}.", DescribeRecharge}}},
    {"too little Vettle",
     [](GameHost&) {
         (void)Services().backend.ExecuteAction(CreateModuleAction("head_tide", 2)); // no robot uses it
         AskForMissingAsync(CurrenciesType::Vettle, Services().currencies.GetAmount(CurrenciesType::Vettle) + 1,
                            "Test");
     },
     {},
     {{"the plant gives back only what the levels of unused modules have cost", "NotEnoughResourcesPopup/description",
       "Battles and rewards bring you more <sprite name=vettle>.\n"
       "In the plant, unused modules give back {2} <sprite name=vettle>.",
       [](GameHost&) {
           const ModuleSharedData& module = Config().modulesConfig["head_tide"];
           return FormattedAmount(module.GetLevelUpPrice(0).front().amount + module.GetLevelUpPrice(1).front().amount);
       }}}},
    {"boss",
     OpenBossFight,
     {"BossFightWindow/premiumButton"},
     {{"without any damage, the first text names half of the stages", "PremiumPopup/nowText", "Yours by stage 5"},
      {"and the second text names all of them", "PremiumPopup/laterText", "Yours by stage 10"}},
     kPressDay},
    {"another player's card",
     [](GameHost& game) {
         RunCheat(game, R"(CreateBlueprintCheatAction {"_templateId": "torso_ember", "_count": 7})");
         Build<AccountsConflictPlayerItem>(Services().uiCore.uiCanvas, "item").Initialize(game.backend.Player(), 108);
     },
     {},
     {{"stars of all sectors", "item/mapProgressionText", "{0}/108"}, {"robots", "item/amounts/3", "3"}}},
};

} // namespace

TEST(Screens, ShowTheRightNumbers) {
    for (const ScreenCase& screen : kScreenCases) {
        SCOPED_TRACE(screen.name);
        GameHost game{{.files = UnlockedPlayer(), .date = screen.date, .acceptsCheats = true}};
        EnterWorkshop(game);
        if (screen.prepare) screen.prepare(game);
        const int stars = LevelsOf(MapSectorType::Junkyard) * SagaActiveBattle::MaxStars;
        game.Run(1s);
        try {
            for (const char* tap : screen.taps) {
                game.Tap(tap);
                game.Run(2500ms);
            }
            for (const Sentence& sentence : screen.sentences)
                EXPECT_EQ(game.Text(sentence.node), Format(sentence.text, stars, 3 * stars,
                                                           sentence.number ? sentence.number(game) : std::string()))
                    << sentence.name;
        } catch (const std::exception& error) {
            ADD_FAILURE() << error.what() << game.Tree();
        }
    }
}

} // namespace vettle
