#include "Gameplay/BattleViews/BattleSounds.h"

#include "App/GameHost.h"
#include "Gameplay/BattleViews/BattleLooks.h"
#include "Services/Map/LevelProvider.h"
#include "Services/Robots/RobotService.h"
#include "Services/Sound/AudioResourceProvider.h"
#include "Services/StaticData/BattleData.h"
#include "Services/StaticData/PassiveAbilityData.h"
#include "SharedCode/Abilities/PassiveAbilityConfigs.h"
#include "SharedCode/Config/AssetKeyId.h"
#include "Tests/App/GrownPlayer.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

TEST(BattleSounds, EverySoundOfABattleExists) {
    GameHost game{{.files = GrownPlayer()}};
    game.Run(std::chrono::seconds(3));
    std::set<Text> names = GetSoundsOf(Services().robots.GetRobotContainers());
    EXPECT_TRUE(names.contains("ColdJet") && names.contains("FallsApart")); // an attack, and the destruction of a robot
    for (const char* level : {"Junkyard_1", "Junkyard_12", "GarageSales_12", "Downtown_12"}) {
        const auto data = game.engine.catalogue.LoadNow<LevelStaticData>(std::string("LevelStaticData/") + level);
        names.merge(GetSoundsOf(ToLevelContainer(data.Asset(), LevelDifficulty::Hard)));
    }
    auto& sounds = *Services().resourceContainer.GetResourceProvider<AudioResourceProvider>();
    for (const Text& name : names) {
        const auto clip = sounds.LoadClipAsync(name);
        game.Run(std::chrono::milliseconds(100));
        EXPECT_TRUE(clip.IsDone() && clip.Result()) << name.View();
    }
}

TEST(BattleSounds, AbilitiesCanShareALook) {
    GameHost game{{.files = GrownPlayer()}};
    game.Run(std::chrono::seconds(3));
    PassiveAbilityConfig storm;
    storm.abilityId = PassiveAbilityId("storm");
    storm.staticDataAddressableKey = AssetKeyId{"PassiveAbilityStaticData/cataclysm"};
    const PassiveAbilityStaticData* const look = FindLook(storm);
    ASSERT_TRUE(look);
    EXPECT_EQ(look->activationSound.name, "Meteor");
}

} // namespace
} // namespace vettle
