// A client can send any action with any values, in any order.
#include "Platform/Records/Json.h"
#include "SharedCode/BossFight/BossFightEventModel.h"
#include "SharedCode/Chests/TLEChestEvent.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/DayByDay/DayByDayEventModel.h"
#include "SharedCode/League/FullSquadData.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/Robots/RobotActions.h"
#include "SharedCode/SeasonPass/SeasonPassEventModel.h"
#include "Tests/SharedCode/League/LeaguePlayer.h"
#include "Tests/SharedCode/ModuleRows.h"
#include "Tests/SharedCode/SenselessValues.h"
#include "Tests/SharedCode/TestPlayer.h"

namespace vettle {

static const std::vector<std::string> kIds{"bones", "frame", "torso", "head",    "legs", "left",
                                           "right", "a",     "b",     "General", "key"};

// The player has two robots and some of all items, and takes part in an event of each kind without content.
struct RichPlayer : TestPlayer {
    RichPlayer()
        : TestPlayer([](SharedGameConfig& config) {
              AddModules(config, {{.id = "bones", .type = ModuleType::Skeleton},
                                  {.id = "frame", .type = ModuleType::Skeleton, .rarity = Rarity::Rare},
                                  {.id = "torso", .type = ModuleType::Torso},
                                  {.id = "head", .type = ModuleType::Head},
                                  {.id = "legs", .type = ModuleType::Legs},
                                  {.id = "left", .type = ModuleType::LeftHand},
                                  {.id = "right", .type = ModuleType::RightHand}});
          }) {
        Own(*this, {"bones", "frame", "torso", "head", "legs"});
        EXPECT_EQ(Do(CreateRobotAction("a", "Ann", "bones")), ActionResult::Success);
        for (const CurrenciesType type : ValuesOf<CurrenciesType>())
            if (type != CurrenciesType::None) Currencies().AddCurrency(type, 1'000, *this, CheatRewardSource);
        AddEvent<SeasonPassEventModel>(0);
        AddEvent<DayByDayEventModel>(1);
        AddEvent<TLEChestEventModel>(2);
        AddEvent<BossFightEventModel>(3);
        TournamentDivisionClientState league;
        league.Initialize(SmallSeason());
        league.activeBattle->SetPreBattle(0, PlayerFullSquadData(), Now(), New);
        playerSubClientStates.Add(ClientSlot::TournamentLeague, league);
    }
    template <class Model> void AddEvent(std::uint64_t number) {
        Model event;
        event.id = {1, number + 1};
        event.phase = LiveOpsEventPhase::NormalActive;
        Events().Add(event.id, event);
    }
};

static int FailuresSoFar() {
    return testing::UnitTest::GetInstance()->current_test_info()->result()->total_part_count();
}

// Each action must return a result. `Do` fails if a refused action has changed the player.
TEST(EveryAction, ReturnsAResultForInvalidArguments) {
    for (const auto& [code, coded] : FamilyOf<ClientActionRoot>().byCode) {
        SCOPED_TRACE(coded->table().name);
        SenselessValues values(static_cast<std::uint64_t>(code), kIds);
        RichPlayer player;
        const int failures = FailuresSoFar();
        for (int i = 0; i < 100 && FailuresSoFar() == failures; ++i) {
            nlohmann::json json = values.MakeRecord(coded->table());
            json["$type"] = coded->table().name;
            SCOPED_TRACE(json.dump());
            Poly<PlayerActionRoot> action;
            try {
                action = FromJson<Poly<PlayerActionRoot>>(json.dump(), &player.Config());
            } catch (const std::exception&) {
                continue; // the action can't even be read
            }
            const std::clock_t start = std::clock(); // processor time, because the machine may be busy
            EXPECT_NO_THROW((void)player.Do(action));
            EXPECT_LT(std::clock() - start, 2 * CLOCKS_PER_SEC); // the action must not take too long
        }
    }
}

} // namespace vettle
