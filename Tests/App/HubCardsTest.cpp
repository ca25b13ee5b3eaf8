#include "App/GameHost.h"
#include "Features/Hub/HubCard.h"
#include "Features/Hub/SagaHubEntry.h"
#include "Features/Map/MainMapHUD.h"
#include "Services/League/TournamentService.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Session/BackendClient.h"
#include "Services/Towers/Towers.h"
#include "SharedCode/Battles/CampaignBattleActions.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Towers/TowerActions.h"
#include "Tests/App/GrownPlayer.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

TEST(HubCards, ShowThePlayersProgress) {
    GameHost game{{.files = UnlockedPlayer(), .acceptsCheats = true}};
    EnterWorkshop(game);
    BackendClient& backend = Services().backend;
    ASSERT_EQ(backend.ExecuteAction(CompleteTowerRoomsCheatAction(TowerId("General"), 3)), ActionResult::Success);
    TapRepeatedly(game, "WorkshopHUD/battleButton");
    game.Run(2s);
    std::map<std::string, std::string> texts;
    for (const HubCard* card : game.engine.stage.Root().FindAllBelow<HubCard>())
        texts[card->GetEntry().title] = card->GetEntry().text;
    EXPECT_EQ(texts["Tower of Scrap"],
              Format("Room 5 of {0}", GetTowerRoomCount(backend.Player().Config(), TowerId("General"))));
    EXPECT_EQ(texts["League"], Format("Place {0}", Services().tournament.FindParticipant()->sortOrderIndex + 1));
    const int stars = LevelsOf(MapSectorType::Junkyard) * SagaActiveBattle::MaxStars;
    EXPECT_EQ(texts["Campaign"], Format("Junkyard · {0}/{1} stars", stars, 3 * stars)) << "at three difficulties";
}

TEST(HubCards, CampaignCardDoesNothingWhileInputIsBlocked) {
    GameHost game{{.files = UnlockedPlayer()}};
    EnterWorkshop(game);
    for (const bool isFree : {false, true}) {
        Services().input.UpdateInputState(isFree);
        ListSaga(HubPresentableType::GameHubWindow).front().press();
        game.Run(5s);
        EXPECT_EQ(game.Shows<MainMapHUD>(), isFree);
    }
}

} // namespace
} // namespace vettle
