// Shows rewards on the game's own tables. The pictures in build/Pictures are for looking at.
#include "UI/Rewards/RewardScreens.h"
#include "App/GameHost.h"
#include "SharedCode/Artifacts/ArtifactRewards.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RandomRewards.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "Tests/App/GrownPlayer.h"
#include "UI/Rewards/NewModuleRewardWindow.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/ScrollRewardsWindow.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct RewardScreensTest : testing::Test {
    RewardScreensTest() { game.Run(6s); }
    void Keep(const std::string& name) { game.SavePicture("build/Pictures/rewards-" + name + ".png"); }

    GameHost game{{.files = GrownPlayer()}};
};

TEST_F(RewardScreensTest, Cells) {
    const List<Poly<PlayerReward>> rewards{
        CurrencyReward(CurrenciesType::Vettle, 1'250'000),
        BlueprintReward("torso_scrap", 12),
        BlueprintReward("head_volcano", 1),
        ModuleReward("torso_volcano"),
        RandomBlueprintReward(Rarity::Rare, ModuleType::Head, ElementType::Fire, 3),
        RandomBlueprintReward(Rarity::Epic, ModuleType::None, ElementType::None, 1),
        ArtifactReward("Sun", "Chip", Rarity::Legendary, ElementType::Fire, 1),
        ArtifactReward("Moon", "Pump", Rarity::Common, ElementType::None, 2),
        ArtifactBoxReward(ArtifactSetId(), "Chip", Rarity::Epic, ElementType::None, 1),
        ArtifactBoxReward("Sun", ArtifactSlotId(), Rarity::Rare, ElementType::Water, 1),
        SparePartBoxReward("small_box", 5),
        SparePartBoxReward("large_box", 1),
        PrintTokenCaseReward(4),
        PlayerExperienceReward(60),
        TowerFeatureUnlockReward(),
        ModuleClassUnlockReward(),
    };
    ShowRewardScreensAsync(rewards);
    game.Run(3s);
    Keep("module");
    game.Tap("NewModuleRewardWindow/nextButton");
    game.Run(3s);
    Keep("list");
}

} // namespace
} // namespace vettle
