#include "ContentCheck/Outliers/OddValues.h"

#include "ContentCheck/ContentFiles.h"
#include "ContentCheck/Outliers/EmptyCells.h"
#include "ContentCheck/Outliers/ForgottenMembers.h"
#include "ContentCheck/Outliers/IdsAndAmounts.h"
#include "ContentCheck/Outliers/WorseBargains.h"
#include "ContentCheck/Rules/LessonMistakes.h"
#include "Platform/Model/ConfigBuild/SpreadsheetTable.h"
#include "Platform/Records/JsonPlaces.h"
#include "Platform/Values/Format.h"

#include <gmock/gmock.h>

namespace vettle {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

TEST(Outliers, FindsTheOnlyLargeNumberOfAColumn) {
    std::string csv = "Id,Weight\n", withOutlier = csv;
    for (int i = 0; i < 10; ++i) {
        csv += Format("part_{0},{1}\n", i, 10 + i);
        withOutlier += Format("part_{0},{1}\n", i, i == 6 ? 1600 : 10 + i);
    }
    EXPECT_THAT(FindOddValues(ParseCsv(csv, "Parts", "Parts.csv")), IsEmpty());
    EXPECT_THAT(FindOddValues(ParseCsv(withOutlier, "Parts", "Parts.csv")),
                testing::Contains(HasSubstr("Parts.csv:8, Weight: 1600 is far more")));
}

TEST(Outliers, FindsLinesWithoutAKeyAfterSorting) {
    const auto find = [](const std::string& rows) {
        return FindOddValues(ParseCsv("Id,Steps[].Gift\n" + rows, "Shop", "Shop.csv"));
    };
    EXPECT_THAT(find("a,hat\n,cap\nb,pin\n,bow\n"), IsEmpty());
    EXPECT_THAT(find("a,hat\n,cap\n,bow\n"), IsEmpty()); // one row has all of them
    EXPECT_THAT(find("a,hat\nb,pin\n,cap\n,bow\n"), ElementsAre(HasSubstr("Shop.csv:4: all lines without a key")));
}

// Optional columns are listed, so even a table with a single row is checked.
TEST(Outliers, FindsEmptyCellsThatNeedAValue) {
    struct Case {
        const char* rows;
        const char* found; // null: nothing
    };
    for (const Case& c : {
             Case{"Id,Look,Segments\nbox,wood,\n", nullptr},
             Case{"Id,Look,Segments\nbox,,\n", "Mails.csv:2, Look: the cell is empty"},
             Case{"Id,Enemies[0],Enemies[1]\none,rat,\ntwo,rat,dog\n", nullptr},
             Case{"Id,Enemies[0],Enemies[1]\none,rat,cat\ntwo,,dog\n", "Mails.csv:3, Enemies[0]: the cell is empty"},
             Case{"Id,Steps[].Level,Steps[].OfferLabels\none,1,a\n,2,b\n,3,c\ntwo,1,\n,2,\n,3,\n", nullptr},
             Case{"Id,Steps[].Level,Steps[].OfferLabels\none,1,a\n,2,\n,3,c\ntwo,1,\n,2,\n,3,\n",
                  "Mails.csv:3, Steps[].OfferLabels: the cell is empty"},
         }) {
        SCOPED_TRACE(c.rows);
        const auto found = FindEmptyCells(ParseCsv(c.rows, "Mails", "Mails.csv"));
        if (c.found)
            EXPECT_THAT(found, ElementsAre(HasSubstr(c.found)));
        else
            EXPECT_THAT(found, IsEmpty());
    }
}

TEST(Outliers, FindsNumbersUnlikeTheirNeighbours) {
    struct Case {
        const char* columns;
        std::string rows;
        const char* found; // null: nothing
    };
    for (const Case& c : {
             Case{"Id,Price", "head,\"50, 70, 90, 110\"\n", nullptr},
             Case{"Id,Price", "head,\"50, 70, 9000, 110\"\n", "Parts.csv:2, Price: 9000 is unlike"},
             Case{"Id,Price", "head,\"50, 70, 0, 110\"\n", "Parts.csv:2, Price: 0 is unlike"},
             Case{"Id,Price", "head,\"50, 70, 9000, 110\"\nlegs,\"50, 70, 9000, 110\"\n", nullptr},
             Case{"Id,Ranks[0].Energy,Ranks[1].Energy,Ranks[2].Energy", "head,-4,-5,5\n",
                  "Parts.csv:2, Ranks[].Energy: 5 is unlike"},
             Case{"Id,Steps[].Price", "head,10\n,20\n,30\n,4000\nlegs,7\n", "Parts.csv:5, Steps[].Price: 4000 is"},
             Case{"Id,Steps[].Price", "head,10\n,20\n,30\nlegs,10\n,20\n,15\n,30\n",
                  "Parts.csv:7, Steps[].Price: 15 or"},
             Case{"Id,Steps[].Price,Steps[].Gift", "head,10,a\n,20,b\n,30,c\nlegs,10,a\n,20,b\n,20,c\n,30,d\n",
                  nullptr},
             Case{"Name,Value", "Bonus_2,0.02\nBonus_4,5\nBonus_6,0.08\n", "Parts.csv:3, Bonus_: 5 is unlike"},
         }) {
        SCOPED_TRACE(c.rows);
        const auto found = FindOddValues(ParseCsv(std::string(c.columns) + "\n" + c.rows, "Parts", "Parts.csv"));
        if (c.found)
            EXPECT_THAT(found, testing::Contains(HasSubstr(c.found)));
        else
            EXPECT_THAT(found, IsEmpty());
    }
}

TEST(Outliers, FindsOffersWorseThanCheaperOnes) {
    const std::string columns = "OfferId,Rewards,StoreProduct,MetaResourcePrice,MaxPurchasesPerPlayer\n";
    const char* const prints = "Name,Value\nGachaChestX1Price,1 Currency/Key\nGachaChestX1DropCount,1\n"
                               "GachaChestX2Price,9 Currency/Key\nGachaChestX2DropCount,10\n";
    const char* const swapped = "Name,Value\nGachaChestX1Price,9 Currency/Key\nGachaChestX1DropCount,1\n"
                                "GachaChestX2Price,1 Currency/Key\nGachaChestX2DropCount,10\n";
    struct Case {
        const char* offers;
        const char* printer;
        const char* found; // null: nothing
    };
    for (const Case& c : {
             Case{"a,10 Gem,small,,\nb,30 Gem,large,,\n", prints, nullptr},
             Case{"a,10 Gem,small,,\nb,9 Gem,large,,\n", prints,
                  "Offers.csv:3: 9 Gem for 20 dollars, and line 2 gives 10"},
             Case{"a,10 Gem,,5 Coin,\nb,9 Gem,,6 Coin,\n", prints, "Offers.csv:3: 9 Gem for 6 Coin, and line 2"},
             Case{"a,10 Gem,,5 Coin,\nb,9 Gem,large,,\n", prints, nullptr},           // another kind of price
             Case{"a,10 Gem,small,,1\nb,9 Gem,large,,\n", prints, nullptr},           // limited to one purchase
             Case{"a,10 Gem,small,,\nb,\"9 Gem, 1 Hat\",large,,\n", prints, nullptr}, // several contents
             Case{"a,10 Gem,small,,\n", swapped,
                  "Printer.csv:2: 1 prints for 9 Currency/Key, and line 4 gives 10 for 1"},
         }) {
        SCOPED_TRACE(c.offers);
        const auto found = FindWorseBargains(ParseCsv(columns + c.offers, "", "Offers.csv"),
                                             ParseCsv(c.printer, "", "Printer.csv"), {{"small", 10}, {"large", 20}});
        if (c.found)
            EXPECT_THAT(found, ElementsAre(HasSubstr(c.found)));
        else
            EXPECT_THAT(found, IsEmpty());
    }
}

TEST(Outliers, FindsUniqueIdsAndUnusualAmounts) {
    IdsAndAmounts words;
    words.Add(ParseCsv("Section,Look,Gift\nGrowthFund,Shop/GrowthFund,20 Currency/Vuvo\nOffer,,1 Offers\n", "Shop",
                       "Shop.csv"));
    EXPECT_THAT(words.Find(), IsEmpty());
    words.Add(ParseCsv("Tab,Gift\nGrowtthFund,3000 Currency/Vuvo\n", "Tabs", "Tabs.csv"));
    EXPECT_THAT(words.Find(),
                ElementsAre(HasSubstr("Tabs.csv:2, Tab: GrowtthFund stands nowhere else; did you mean GrowthFund"),
                            HasSubstr("Tabs.csv:2, Gift: 3000 Vuvo is far more than the next highest amount, 20")));
}

TEST(Lessons, EnableInputBeforeTheyWaitForTheResult) {
    struct Case {
        const char* steps;
        bool isFound;
    };
    for (const Case& c : {
             Case{R"({"say": "hello"}, {"node": "GlobalEventsNode", "eventType": "OnVictory"})", true},
             Case{R"({"tap": "battleButton"}, {"node": "AnalyticNode"}, {"node": "VictoryNode"})", true},
             Case{R"({"say": "hello"}, {"node": "InputStateNode", "state": true}, {"node": "VictoryNode"})", false},
             Case{R"({"node": "InputStateNode", "state": true},
                     {"node": "ScrollToTargetNode", "targetObjectName": "battleButton"}, {"node": "VictoryNode"})",
                  true},
             Case{R"({"node": "InputStateNode", "state": true, "next": ["won", "lost"]},
                     {"id": "won", "node": "VictoryNode", "next": "end"}, {"id": "lost", "node": "DefeatNode"},
                     {"id": "end", "say": "hello"})",
                  false},
             Case{R"({"say": "hello"}, {"node": "GlobalEventsNode", "eventType": "OnLocalMapReady"})", false},
         }) {
        SCOPED_TRACE(c.steps);
        const auto found = FindLessonMistakes({"Tutorials", "New"},
                                              std::string(R"([{"begins": "WindowOpened"}, {"node": "StartNode"}, )") +
                                                  c.steps + R"(, {"node": "CompletedNode", "isLastNode": true}])");
        if (c.isFound)
            EXPECT_THAT(found, ElementsAre(HasSubstr("the player's input is off")));
        else
            EXPECT_THAT(found, IsEmpty());
    }
}

TEST(Lessons, SaveTheirStepsUnderNamesOfTheirOwn) {
    const auto findMistakes = [](const std::string& name) {
        return FindLessonMistakes({"Tutorials", "New"}, R"([{"node": "StartNode", "savedAs": ")" + name +
                                                            R"("}, {"node": "CompletedNode", "isLastNode": true}])");
    };
    EXPECT_THAT(findMistakes("Tutorial_2_Seen"),
                ElementsAre(HasSubstr("the lesson Tutorial_Phase_2 uses the same name")));
    EXPECT_THAT(findMistakes("home"), IsEmpty()) << "other lessons only have a step with this id";
}

TEST(Outliers, FindsARobotThatActsTwiceInARound) {
    const auto found = FindRepeatedTurns(R"({"turnsRounds": [
        {"turnsSequences": [{"team": "Player", "position": 1}, {"team": "Enemy", "position": 1}]},
        {"turnsSequences": [{"team": "Player", "position": 1}, {"team": "Enemy", "position": 1},
                            {"team": "Player", "position": 1}]}]})");
    EXPECT_THAT(found, ElementsAre(HasSubstr("TutorialLevelStaticData.json:4: this robot acts twice")));
}

TEST(Outliers, FindsTheOnlyRecordWithoutAMember) {
    std::string looks = "{", shapes = R"({"sky": {"shapes": [)";
    for (int i = 0; i < 9; ++i) {
        looks += Format("{0}\n\"head_{1}\": {2}\"icon\": \"robot\"{3}}", i ? "," : "", i, "{",
                        i == 5 ? "" : ", \"name\": \"x\"");
        shapes += Format("{0}\n{1}\"box\": [0, 0, 1, 1]{2}}", i ? "," : "", "{", i == 7 ? "" : ", \"color\": \"sky\"");
    }
    ForgottenMembers gaps;
    gaps.Add("Content/Data/Looks.json", ReadJsonPlaces(looks + "}"));
    gaps.Add("Content/Sceneries/Sky.json", ReadJsonPlaces(shapes + "]}}"));
    EXPECT_THAT(gaps.Find(), testing::UnorderedElementsAre(HasSubstr("Looks.json:7, head_5: no name"),
                                                           HasSubstr("Sky.json:9, sky/shapes/7: no color")));
}

} // namespace vettle
