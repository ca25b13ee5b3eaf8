#include "Tests/App/Places.h"

#include "App/GameHost.h"
#include "Gameplay/Battles/Battle.h"
#include "Services/Player/ITutorialService.h"
#include "Tests/App/GrownPlayer.h"

namespace vettle {

using namespace std::chrono_literals;

static void Win(GameHost& game) {
    Services().tutorial.GetBattle()->FinishStartedBattle(BattleEndResult::Victory);
    game.Run(5s);
}

static const std::vector<const char*> kWayToBattle{"WorkshopHUD/battleButton",
                                                   "HubWindow/card/button",
                                                   "Junkyard",
                                                   "levelPoints/1",
                                                   "SagaLevelInfoPopup/challengeButton",
                                                   "SagaSelectionRobotWindow/confirmSelectionButton"};

const std::vector<GamePlace> kPlaces{
    {"Workshop", {}},
    {"Robot", {"WorkshopHUD/robotButton"}},
    {"Modules", {"WorkshopHUD/robotButton", "RobotWindow/2/moduleImage", "RobotWindow/changeModuleButton"}},
    {"NextRank", {"rightRobotButton", "robotButton", "RobotWindow/1/moduleImage", "smallRankUpButton"}},
    {"Artifacts", {"WorkshopHUD/robotButton", "RobotWindow/artifactSection/tabButton"}},
    {"Squad", {"WorkshopHUD/squadButton"}},
    {"ChangedSquad", {"WorkshopHUD/squadButton", "SquadWindow/modifyButton"}},
    {"Shop", {"WorkshopHUD/shopButton"}},
    {"Fabricator", {"WorkshopHUD/shopButton", "Section_ModuleFactory"}},
    {"Currency", {"WorkshopHUD/shopButton", "Section_Currency"}},
    {"MonthlySubscription", {"WorkshopHUD/shopButton", "Section_MonthlySubscription"}},
    {"GrowthFund", {"WorkshopHUD/shopButton", "Section_GrowthFund"}},
    {"Conveyor", {"RollingOffers/entryButton"}, [](GameHost&) {}, kThirdDay},
    {"Bonus", {"WorkshopHUD/shopButton", "Section_FirstIAPBonus"}},
    {"MoreEnergy", {"currencyContaines/2/buyButton"}},
    {"Missing", {"WorkshopHUD/shopButton", "Section_SecretSection", "Offer_dust_blueprint_epic/buyButton"}},
    {"Settings", {"WorkshopHUD/settingsButton"}},
    {"Profile", {"profileButton"}},
    {"Name", {"profileButton", "PlayerWindow/changeNameButton"}},
    {"Road", {"trophyRoadButton"}},
    {"Jar", {"idleIncomeEntry/button"}},
    {"JarsSubscription", {"idleIncomeEntry", "IdleIncomeLevelUpPopup/closeButton", "boostButton"}},
    {"Plant", {"plantEntry/button"}},
    {"Hub", {"WorkshopHUD/battleButton"}},
    {"Events", {"WorkshopHUD/eventsHubButton"}},
    {"Week", {"hubMainMenuRightSidePanel/card/button#3"}},
    {"Season", {"hubMainMenuRightSidePanel/card/button"}},
    {"Premium", {"hubMainMenuRightSidePanel/card/button", "SeasonPassWindow/premiumButton"}},
    {"ReachStage", {"hubMainMenuRightSidePanel/card/button", "SeasonPassWindow/reachButton"}},
    {"League", {"hubMainMenuRightSidePanel/card/button#2", "TournamentInfoPopup/closeButton"}},
    {"Opponents",
     {"hubMainMenuRightSidePanel/card/button#2", "TournamentInfoPopup/closeButton", "TournamentHUD/matchMakingButton"}},
    {"Tower", {"WorkshopHUD/battleButton", "HubWindow/card/button#2"}},
    {"Land", {"WorkshopHUD/battleButton", "HubWindow/card/button"}},
    {"Sector", {"WorkshopHUD/battleButton", "HubWindow/card/button", "Junkyard"}},
    {"Level", {"WorkshopHUD/battleButton", "HubWindow/card/button", "Junkyard", "levelPoints/1"}},
    {"Selection",
     {"WorkshopHUD/battleButton", "HubWindow/card/button", "Junkyard", "levelPoints/1",
      "SagaLevelInfoPopup/challengeButton"}},
    {"Battle", kWayToBattle},
    {"Result", kWayToBattle, Win},
    {"EventMachine",
     {"WorkshopHUD/shopButton", "Section_ModuleFactory", "tabsPlace/nameText#2"},
     [](GameHost&) {},
     kThirdDay},
};

void GoTo(GameHost& game, const GamePlace& place) {
    EnterWorkshop(game);
    for (const char* tap : place.taps) {
        game.Tap(tap);
        game.Run(2s);
    }
    place.then(game);
}

} // namespace vettle
