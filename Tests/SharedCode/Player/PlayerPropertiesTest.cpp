#include "SharedCode/Player/PlayerProperties.h"

#include "Platform/Records/Bytes.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Map/MapData.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Player/PlayerStatistics.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"
#include "Tests/SharedCode/ModuleRows.h"
#include "Tests/SharedCode/TestPlayer.h"

namespace vettle {

using namespace std::chrono_literals;

namespace {

TEST(PlayerProperties, ReturnTheValuesOfThePlayer) {
    TestPlayer player([](SharedGameConfig& config) { AddModules(config, {{"head", ModuleType::Head}}); });
    Own(player, {"head"});
    player.TrophyRoad().playerLevel = 4;
    player.Currencies().AddCurrency(CurrenciesType::Vuvo, 9, player, {});
    player.Map().CompleteLevel(MapSectorType::Junkyard, 3, LevelDifficulty::Normal, 1);
    player.Stats().createdAt = player.Now() - ModelDuration(72h);
    player.Stats().totalActiveDays = 2;

    using AtDifficulty = PlayerPropertyMapSectorMaxLevelAtDifficulty;
    struct Case {
        Poly<PlayerPropertyIdRoot> property;
        int value;
    };
    for (const Case& c : {
             Case{PlayerPropertyPlayerLevel(), 4},
             Case{PlayerPropertyAccountActiveDays(), 2},
             Case{PlayerPropertyAccountCreationDays(), 3},
             Case{PlayerPropertyDaysSinceLastLogin(), 0}, // the player has never logged in
             Case{PlayerPropertyCurrency(CurrenciesType::Vuvo), 9},
             Case{PlayerPropertyCurrency(CurrenciesType::PrintKey), 0},
             Case{PlayerPropertyModuleLevel("head"), 0},
             Case{PlayerPropertyModuleLevel("legs"), -1},
             Case{AtDifficulty(MapSectorType::Junkyard, LevelDifficulty::Normal), 3},
             Case{AtDifficulty(MapSectorType::Downtown, LevelDifficulty::Normal), -1},
         }) {
        SCOPED_TRACE(c.property->DisplayName());
        // Conditions are sent with the configuration. The copy must read the same value.
        const auto sent = FromBytes<Poly<PlayerPropertyIdRoot>>(ToBytes(c.property));
        EXPECT_EQ(sent->OrdinalFor(player), c.value);
    }
    player.Stats().lastLoginDate = player.Now() - ModelDuration(47h);
    EXPECT_EQ(PlayerPropertyDaysSinceLastLogin().GetTypedValueForPlayer(player), 1);
}

} // namespace
} // namespace vettle
