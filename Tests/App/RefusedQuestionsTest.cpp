// The player opens a question and refuses what it offers. Nothing is paid or lost.
#include "App/GameHost.h"
#include "Platform/Records/Bytes.h"
#include "Services/Player/CurrencyService.h"
#include "Services/Robots/RobotService.h"
#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/LiveOps/EventsOf.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Player/ActionResult.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Robots/RobotsData.h"
#include "SharedCode/RollingOffers/RollingOffersEventModel.h"
#include "Tests/App/GrownPlayer.h"
#include "Tests/App/Places.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

std::string DescribeOwned(const PlayerModel& player) {
    return ToBytes(player.Robots()) + ToBytes(player.Inventory()) + ToBytes(player.Artifacts()) +
           Format("{0} Vuvo, deletion {1}", player.Currencies().GetAmount(CurrenciesType::Vuvo), player.deletionStatus);
}

TEST(RefusedQuestions, ChangeNothing) {
    struct Case {
        const char* name;
        std::vector<const char*> taps; // from the workshop to the question; the last one refuses
        void (*prepare)(const PlayerModel& player) = [](const PlayerModel&) {};
    };
    const std::initializer_list<Case> cases{
        {"taking a robot apart",
         {"robotButton", "robotSection/tabButton", "disassembleButton", "RobotDisassemblePopup/cancelButton"}},
        {"removing the frame of a robot",
         {"robotButton", "RobotWindow/0/moduleImage", "changeModuleButton", "unequipButton",
          "OwnerRobotPopup/cancelButton"}},
        {"using the frame of another robot",
         {"robotButton", "RobotWindow/0/moduleImage", "changeModuleButton", "moduleCardsHolder/1", "equipButton",
          "OwnerRobotPopup/cancelButton"}},
        {"using the artifact of another robot",
         {"rightRobotButton", "robotButton", "artifactSection/tabButton", "artifactSection/slots/0/art",
          "artifactSection/equipButton", "OwnerRobotPopup/cancelButton"},
         [](const PlayerModel& player) {
             const ArtifactItem chip = *player.Artifacts().TryGetArtifactOfSlotType(ArtifactSlotType::Chip);
             EXPECT_EQ(Services().robots.TryAttachArtifact(chip, {}), ActionResult::Success);
         }},
        {"an offer of the conveyor that costs all Vuvo",
         {"RollingOffers/entryButton", "Offer_0/buyButton", "ScrollRewardsSolidWindow/closeButton", "Offer_1/buyButton",
          "ModalChoicePopup/rejectButton"},
         [](const PlayerModel& player) {
             const int price = EventsOf<RollingOffersEventModel>(player).front()->GetOffer(1)->ResourcePrice()->amount;
             (void)Services().currencies.UpdateAmount(CurrenciesType::Vuvo, ItemType::Cheat, price, true);
         }},
        {"the premium rewards of a boss",
         {"hubMainMenuRightSidePanel/card/button#4", "EventInfoPopup/gotItButton", "BossFightWindow/premiumButton",
          "PremiumPopup/closeButton"}},
        {"deleting the account", {"settingsButton", "deleteAccountButton", "AccountDeletionPopup/keepButton"}},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        GameHost game{{.files = UnlockedPlayer(), .date = kThirdDay}};
        EnterWorkshop(game);
        const PlayerModel& player = game.backend.Player();
        c.prepare(player);
        std::string before;
        for (const char* const tap : c.taps) {
            before = DescribeOwned(player);
            game.Tap(tap);
            game.Run(1s);
        }
        EXPECT_TRUE(DescribeOwned(player) == before);
    }
}

} // namespace
} // namespace vettle
