#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Map/MapActions.h"
#include "SharedCode/Map/MapData.h"
#include "SharedCode/Player/PlayerServerListener.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "Tests/SharedCode/TestPlayer.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

constexpr auto Junkyard = MapSectorType::Junkyard;

TEST(Map, KeepsTheBestStarsOfEachDifficulty) {
    TestPlayer player;
    const auto complete = [&player](int level, LevelDifficulty difficulty, int stars) {
        EXPECT_EQ(player.Do(CompletePveLevelAction(Junkyard, level, difficulty, stars, Empty)), ActionResult::Success);
        return player.Map().GetProgressByStars();
    };
    EXPECT_EQ(complete(4, LevelDifficulty::Hard, 2), 2);
    EXPECT_EQ(complete(4, LevelDifficulty::Hard, 1), 2);
    EXPECT_EQ(complete(4, LevelDifficulty::Hard, 3), 3);
    EXPECT_EQ(complete(4, LevelDifficulty::Easy, 3), 6);
    EXPECT_EQ(complete(7, LevelDifficulty::Easy, 0), 6);

    const SectorProgressData& sector = *player.Map().GetSectorProgress(Junkyard);
    EXPECT_EQ(sector.OpenedLevelsCounter(), 3);
    EXPECT_EQ(sector.GetMaxCompletedLevelAtDifficulty(LevelDifficulty::Easy), 4); // level 7 has no star
    EXPECT_EQ(sector.GetMaxCompletedLevelAtDifficulty(LevelDifficulty::Normal), SectorProgressData::NO_SECTOR_PROGRESS);
}

TEST(Map, VictoryGrantsCurrenciesButNoExperience) {
    TestPlayer player;
    EXPECT_EQ(player.Do(CompletePveLevelAction(Junkyard, 1, LevelDifficulty::Hard, 3,
                                               {{CurrenciesType::Vettle, 100}, {CurrenciesType::XP, 50}})),
              ActionResult::Success);
    EXPECT_EQ(player.Currencies().GetAmount(CurrenciesType::Vettle), 100);
    EXPECT_EQ(player.Currencies().GetAmount(CurrenciesType::XP), 0);
}

TEST(Map, LowersTheHardestDifficultyOnlyIfForced) {
    TestPlayer player;
    const auto assign = [&player](LevelDifficulty difficulty, bool forceWrite) {
        return player.Do(AssignHardestUsedDifficultyAction(Junkyard, difficulty, forceWrite));
    };
    // The player has no progress there yet.
    EXPECT_EQ(assign(LevelDifficulty::Hard, true), PlatformResult::UnknownError);
    const SectorProgressData& sector = player.Map().AddSectorProgress(Junkyard);
    EXPECT_EQ(assign(LevelDifficulty::Hard, false), ActionResult::Success);
    EXPECT_EQ(assign(LevelDifficulty::Normal, false), ActionResult::Success);
    EXPECT_EQ(sector.hardestUsedDifficulty, LevelDifficulty::Hard);
    EXPECT_EQ(assign(LevelDifficulty::Normal, true), ActionResult::Success);
    EXPECT_EQ(sector.hardestUsedDifficulty, LevelDifficulty::Normal);
}

TEST(Map, CountsRelatedDialoguesAsSeen) {
    using enum MapDialogueType;
    struct Case {
        MapDialogueType seen;
        std::vector<MapDialogueType> completed;
    };
    for (const Case& c : {Case{PreBattle, {None, PreBattle}}, // all other types count as the dialogue before the battle
                          Case{PostBattleWin, {PostBattleWin, PostBattleLose, PostBattleAny}},
                          Case{PostBattleLose, {PostBattleLose, PostBattleAny}},
                          Case{PostBattleAny, {PostBattleWin, PostBattleLose, PostBattleAny}}}) {
        SCOPED_TRACE(c.seen);
        TestPlayer player;
        EXPECT_EQ(player.Do(CompleteNarrativeAction(Junkyard, LevelDifficulty::Easy, 2, c.seen)),
                  ActionResult::Success);
        const SectorProgressData& sector = *player.Map().GetSectorProgress(Junkyard);
        std::vector<MapDialogueType> completed;
        for (const MapDialogueType type : ValuesOf<MapDialogueType>())
            if (sector.IsNarrativeCompleted(LevelDifficulty::Easy, 2, type)) completed.push_back(type);
        EXPECT_EQ(completed, c.completed);
        EXPECT_FALSE(sector.IsNarrativeCompleted(LevelDifficulty::Hard, 2, c.seen));
        EXPECT_EQ(player.Map().lastOpenedSector, Junkyard);
    }
}

TEST(Map, ReportsClaimedCurrenciesToTheServer) {
    struct Server : PlayerServerListener {
        void OnRiskyCurrencyTransaction(RiskyCurrencyTransactionGroup, CurrenciesType type,
                                        std::int64_t change) override {
            reports.emplace_back(type, change);
        }
        std::vector<std::pair<CurrenciesType, std::int64_t>> reports;
    } server;
    TestPlayer player;
    player.SetServerListener(&server);
    EXPECT_EQ(player.Do(ClaimMapProgressRewardAction(Empty, {})), ActionResult::InvalidRewardsProvided);
    EXPECT_EQ(player.Do(ClaimMapProgressRewardAction({nullptr, CurrencyReward(CurrenciesType::Vuvo, 5)}, {})),
              ActionResult::Success);
    EXPECT_EQ(server.reports, (std::vector{std::pair{CurrenciesType::Vuvo, std::int64_t{5}}}));
}

} // namespace
} // namespace vettle
