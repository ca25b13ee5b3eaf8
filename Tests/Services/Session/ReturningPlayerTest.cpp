#include "SharedCode/Offers/ShopOfferGroupsModel.h"
#include "SharedCode/Offers/ShopOffers.h"
#include "SharedCode/Player/PlayerProperties.h"
#include "Tests/Services/TestSession.h"

namespace vettle {

using namespace std::chrono_literals;

TEST(ReturningPlayer, SeesOffersForReturningPlayers) {
    TestSession session([](SharedGameConfig& config) {
        PlayerPropertyRange away;
        away.property = PlayerPropertyDaysSinceLastLogin();
        away.min = 7;
        ActivableParams params;
        params.additionalConditions = {away};
        ShopOfferGroupInfo group;
        group.groupId = "come_back";
        group.placement = "come_back";
        group.offers = Empty;
        group.activableParams = params;
        config.offerGroups.Add(group);
        ConfigValidationResult problems;
        config.Link(problems);
    });
    for (const int days : {3, 8}) {
        session.device.setClock.Set(session.device.clock.UtcNow() + days * 24h);
        session.Pass(); // the session ends because the player was away for too long
        session.backend.Connection().Connect();
        session.Pass();
        const PlayerModel& player = session.backend.Player();
        EXPECT_EQ(player.OfferGroups().IsActive("come_back", player), days == 8) << days;
    }
}

} // namespace vettle
