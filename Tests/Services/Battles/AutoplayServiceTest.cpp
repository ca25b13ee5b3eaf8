#include "Services/Battles/AutoplayService.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Model/ConfigValidationResult.h"
#include "Platform/Model/PlayerProperties.h"
#include "Services/Assets/AssetLoaderService.h"
#include "Services/Battles/AiService.h"
#include "Services/Map/MapService.h"
#include "SharedCode/Battles/BattleModeConfig.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "Tests/Services/NoTutorial.h"
#include "Tests/Services/TestBackend.h"
#include "Tests/Services/TestServices.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

struct TestNarrative : NoNarrative {
    void CompleteLevelNarrative(MapSectorType, LevelDifficulty, int, MapDialogueType dialogue) override {
        completed.push_back(dialogue);
    }
    std::vector<MapDialogueType> completed;
};

struct AutoplayServiceTest : testing::Test {
    AutoplayServiceTest() {
        backend.StartSession();
        for (const LevelModes mode : {LevelModes::PVE, LevelModes::Tower}) {
            BattleModeConfig battle;
            battle.configId = mode;
            battle.isForcedUserFirstMoveEnabled = true;
            backend.config->battleModesConfig.Add(battle);
        }
        tutorials.CompleteTutorial(TutorialType::Tutorial_Phase_7);
    }
    void UnlockForEverybody() {
        DefaultPlayerSegmentInfo everybody;
        everybody.segmentId = "Everybody";
        backend.config->playerSegments.Add(everybody);
        backend.config->globalOptions->autoplayUnlockedSegment = ConfigRef<PlayerSegmentInfoBase>("Everybody");
        ConfigValidationResult problems;
        backend.config->Link(problems);
    }

    Loop loop;
    TestBackend backend;
    TestTutorials tutorials;
    TestNarrative narrative;
    Catalogue catalogue;
    AssetLoaderService assetLoader{catalogue};
    MapService map{backend, assetLoader};
    AutoplayService autoplay{tutorials, narrative, map, backend};
};

TEST_F(AutoplayServiceTest, StartsItsTutorialOnceAfterTheUnlock) {
    EXPECT_FALSE(autoplay.TryStartAutoplayTutorial());
    UnlockForEverybody();
    tutorials.isActive = true;
    EXPECT_FALSE(autoplay.TryStartAutoplayTutorial());
    tutorials.isActive = false;
    EXPECT_TRUE(autoplay.TryStartAutoplayTutorial());
    EXPECT_THAT(tutorials.started, testing::ElementsAre(TutorialType::Autoplay));
    EXPECT_THAT(narrative.completed, testing::ElementsAre(MapDialogueType::PreBattle, MapDialogueType::PostBattleAny));
    EXPECT_FALSE(autoplay.TryStartAutoplayTutorial());
}

TEST_F(AutoplayServiceTest, LogsAModeThatIsNotInTheConfiguration) {
    const CapturedLog log;
    UnlockForEverybody();
    EXPECT_TRUE(autoplay.IsAutoplayTutorialConditionMet(LevelModes::Tower));
    EXPECT_FALSE(autoplay.IsAutoplayTutorialConditionMet(LevelModes::BossFight));
    EXPECT_TRUE(log.Has("Unknown gameMode BossFight"));
}

TEST(AiService, UsesAFixedSeedOnlyForTheTutorial) {
    Loop loop;
    SetClock clock{UtcTime()};
    const AiService ai(clock);
    const std::int32_t tutorial = ai.GetRandomSeedForLevelMode(LevelModes::Tutorial);
    const std::int32_t campaign = ai.GetRandomSeedForLevelMode(LevelModes::PVE);
    loop.Frame(Seconds(0.1));
    EXPECT_EQ(tutorial, 4829372);
    EXPECT_EQ(ai.GetRandomSeedForLevelMode(LevelModes::Tutorial), tutorial);
    EXPECT_NE(ai.GetRandomSeedForLevelMode(LevelModes::PVE), campaign);
}

} // namespace
} // namespace vettle
