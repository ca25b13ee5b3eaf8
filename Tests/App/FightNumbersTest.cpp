#include "Simulation/Balance/FightNumbers.h"
#include "Platform/Values/Format.h"

#include <gtest/gtest.h>

namespace vettle {

TEST(FightNumbers, ReplaceOnlyTheNumbersOfTheirFight) {
    const std::string levels = R"({
  "Yard_1": {
    "rewards": {"hardLevelData": {"power": 7, "level": 7}},
    "easyLevelData": {"power": 985, "waves": [{"entities": [{"unit": "rat", "level": 8}]}]},
    "hardLevelData": {"power": 95, "waves": [
      {"entities": [{"unit": "rat", "level": 9}, {"level":10, "unit": "hound"}]}, {"entities": [{"level": 7 }]}
    ]}
  }
})";
    EXPECT_EQ(ReplaceInLevels(levels, {{"Yard_1/hardLevelData", {12'000, {11, 8, 100}}}}), R"({
  "Yard_1": {
    "rewards": {"hardLevelData": {"power": 7, "level": 7}},
    "easyLevelData": {"power": 985, "waves": [{"entities": [{"unit": "rat", "level": 8}]}]},
    "hardLevelData": {"power": 12000, "waves": [
      {"entities": [{"unit": "rat", "level": 11}, {"level":8, "unit": "hound"}]}, {"entities": [{"level": 100 }]}
    ]}
  }
})");
    const std::string rooms = "RoomId,Power,Waves[].Enemies[0],Waves[].Enemies[1],VictoryRewards\n"
                              "1,6900,\"drone2, 28, Fire\",,\"190 Currency/Vettle, 5 PlayerExp\"\n"
                              "2,7800,\"guard, 17, Water\",\"spider, 17, Water\",2 PlayerExp\n"
                              ",,\"guard, 18, Water\",,\n"
                              "3,7900,\"guard, 19, Water\",,\n";
    EXPECT_EQ(ReplaceInTowerRooms(rooms, {{"1", {650, {9}}}, {"2", {12'000, {18, 19, 100}}}}),
              "RoomId,Power,Waves[].Enemies[0],Waves[].Enemies[1],VictoryRewards\n"
              "1,650,\"drone2, 9, Fire\",,\"190 Currency/Vettle, 5 PlayerExp\"\n"
              "2,12000,\"guard, 18, Water\",\"spider, 19, Water\",2 PlayerExp\n"
              ",,\"guard, 100, Water\",,\n"
              "3,7900,\"guard, 19, Water\",,\n");
}

TEST(FightNumbers, RejectFilesWithoutAMatchingFight) {
    const std::string levels =
        R"({"Yard_1": {"easyLevelData": {"power": 9, "waves": [{"entities": [{"level": 8}]}]}}})";
    const std::string rooms = "RoomId,Power,Waves[].Enemies[0]\n1,6900,\"drone, 28, Fire\"\n";
    struct Case {
        int fight;
        std::vector<int> enemyLevels;
    };
    for (const Case& c : {Case{1, {}}, Case{1, {5, 5}}, Case{2, {5}}}) {
        const FightNumbers numbers{100, c.enemyLevels};
        EXPECT_THROW(ReplaceInLevels(levels, {{Format("Yard_{0}/easyLevelData", c.fight), numbers}}),
                     std::runtime_error);
        EXPECT_THROW(ReplaceInTowerRooms(rooms, {{std::to_string(c.fight), numbers}}), std::runtime_error);
    }
}

} // namespace vettle
