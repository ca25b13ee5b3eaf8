#include "App/GameHost.h"
#include "Features/Map/MainMapHUD.h"
#include "Features/Map/SagaLevelInfoPopup.h"
#include "Features/Start/LoadingCurtain.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/Map/MapService.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Battles/CampaignBattle.h"
#include "SharedCode/Map/MapActions.h"
#include "Tests/App/GrownPlayer.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;
using enum MapSectorType;
using enum LevelDifficulty;

// Pictures of the map are kept in build/Pictures.
struct MapTest : testing::Test {
    MapTest() {
        game.RunUntil([this] { return game.Shows<WorkshopHUD>() && Services().curtain.ActiveSources().empty(); }, 20s);
    }
    template <class Action> void Do(const Action& action) {
        std::ignore = Services().backend.ExecuteAction(Poly<PlayerActionRoot>(action));
    }
    void Complete(MapSectorType sector, int level, int stars, LevelDifficulty difficulty = Easy) {
        Do(CompletePveLevelAction(sector, level, difficulty, stars, Empty));
    }
    void Open(MapSectorType sector) {
        Services().map.SetCurrentMapType(sector);
        Services().states.Enter<LoadLevelState>(SceneName::Map);
        game.RunUntil([this] { return game.Shows<MainMapHUD>() && Services().curtain.ActiveSources().empty(); }, 20s);
        game.Run(200ms);
    }
    void Keep(const std::string& name) {
        std::filesystem::create_directories("build/Pictures");
        game.SavePicture("build/Pictures/map-" + name + ".png");
    }

    GameHost game{{.files = GrownPlayer()}};
};

TEST_F(MapTest, EverySectorByDayAndNight) {
    for (const MapSectorType sector : {Junkyard, GarageSales, Downtown}) {
        const std::string name(ToName(sector));
        for (int level = 1; level <= 8; ++level) Complete(sector, level, 3);
        for (int level = 1; level <= 3; ++level) Complete(sector, level, 2, Normal);
        Open(sector);
        Keep(name);
        Services().map.SetMapDifficulty(sector, Normal);
        game.Run(500ms);
        Keep(name + "-night");
    }
}

TEST_F(MapTest, ALevelTellsWhatItAsksAndGives) {
    Complete(Junkyard, 1, 2);
    Open(Junkyard);
    game.Tap("levelPoints/1");
    game.RunUntil([this] { return game.Shows<SagaLevelInfoPopup>(); }, 5s);
    game.Run(1s);
    Keep("level");
    game.Tap("SagaLevelInfoPopup/closeButton");
    game.Run(1s);
    game.Tap("levelPoints/6");
    game.Run(2s);
    Keep("level-locked");
}

// Each change is seen, one after the other.
TEST_F(MapTest, WhoComesBackFromAVictorySeesWhatHasChanged) {
    for (int level = 1; level <= 3; ++level) Complete(Junkyard, level, 3);
    Services().map.SetCurrentMapType(Junkyard);
    Complete(Junkyard, 4, 3);
    Services().map.ApplySagaLevelCompletion({.sectorType = Junkyard,
                                             .levelIndex = 4,
                                             .progress = 3,
                                             .isVictory = true,
                                             .progressDelta = 3,
                                             .totalProgress = 12});
    Open(Junkyard);
    for (int picture = 0; picture < 12; ++picture) {
        Keep("victory-" + std::to_string(10 + picture));
        game.Run(400ms);
    }
    game.Run(5s);
    Keep("victory-end");
    EXPECT_FALSE(Services().map.animations.Find(MapAnimation::LevelUnlock));
}

TEST_F(MapTest, TheWholeLand) {
    for (int level = 1; level <= 12; ++level) Complete(Junkyard, level, 2);
    Open(None);
    Keep("land");
    game.Drag("touches", {-1500, 0});
    game.Run(2s);
    Keep("land-2");
    game.Drag("touches", {-1500, 0});
    game.Drag("touches", {-1500, 0});
    game.Run(2s);
    Keep("land-3");
}

} // namespace
} // namespace vettle
