// The trophy road in the running game: what the player claims, and where the road leads him.
#include "App/GameHost.h"
#include "Features/TrophyRoad/TrophyRoadPremiumRewardWindow.h"
#include "Features/TrophyRoad/TrophyRoadWindow.h"
#include "Platform/Engine/Core/Files.h"
#include "Platform/Engine/UI/Button.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/GameServices.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"
#include "SharedCode/TrophyRoad/TrophyRoadMessages.h"
#include "Tests/App/GrownPlayer.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

// Nothing is claimed yet of all that he has reached.
MemoryFiles TravelledPlayer(int level) {
    GameHost game{{.files = GrownPlayer()}};
    game.Run(2s);
    PlayerModel& player = game.game.backend.Player();
    const int aim = player.Config().trophyRoadLevels[level].experience + 10;
    Grant(game, {PlayerExperienceReward(aim - player.TrophyRoad().currentPlayerExperience)});
    return FilesOf(game);
}

// One after the other, as fast as the screens allow. He says "later" to each feature.
TEST(TrophyRoad, GivesEachLevelOnceToWhoHasReachedManyAtOnce) {
    const MemoryFiles files = TravelledPlayer(20);
    for (const auto& [file, bytes] : files.all) DiskFiles("build/Players/Travelled").Write(file, bytes);
    GameHost game{{.files = files}};
    game.Run(3s);
    std::vector<int> claimed;
    const Subscription consumed = Services().hub.Listen<TrophyRoadRewardConsumedMessage>(
        [&](const TrophyRoadRewardConsumedMessage& message) { claimed.push_back(message.level); });
    game.Tap("readyToClaimHolder/trophyRoadClaimRewardsButton");
    game.Run(1s);
    for (int look = 0; look < 600 && claimed.size() < 20; ++look) {
        game.Run(200ms);
        for (const char* const way :
             {"TrophyRoadLevelUpPopup/goClaimButton", "ScrollRewardsTransparentWindow/closeButton",
              "ScrollRewardsSolidWindow/closeButton", "NewModuleRewardWindow/nextButton",
              "TrophyRoadPremiumRewardWindow/confirmButton", "TrophyRoadItem/claimButton"}) {
            Node* const node = game.game.engine.stage.FindActive(way);
            if (!node) continue;
            node->Find<Button>()->Click();
            if (Node* const again = game.game.engine.stage.FindActive(way)) again->Find<Button>()->Click();
            break;
        }
    }
    std::vector<int> all(20);
    std::iota(all.begin(), all.end(), 1);
    game.SavePicture("build/Pictures/road-claimed.png");
    EXPECT_EQ(claimed, all) << game.Tree();
}

} // namespace
} // namespace vettle
