#include "App/Oddities.h"

#include "App/SharedWords.h"
#include "Platform/Model/ConfigBuild/SpreadsheetTable.h"
#include "Platform/Records/JsonPlaces.h"
#include "Platform/Values/Format.h"

#include <gmock/gmock.h>

namespace vettle {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

TEST(Oddities, AreCellsUnlikeAllOthersOfTheirColumn) {
    std::string csv = "Id,Type,Weight,Steps[].Points\n", strange = csv;
    for (int i = 0; i < 10; ++i) {
        csv += Format("part_{0},Head,{1},{2}\n,,,7\n", i, 10 + i, i);
        strange += Format("part_{0},{1},{2},{3}\n,,,7\n", i, i == 4 ? "" : "Head", i == 6 ? 1600 : 10 + i, i);
    }
    EXPECT_THAT(FindOddities(ParseCsv(csv, "Parts", "Parts.csv")), IsEmpty());
    EXPECT_THAT(FindOddities(ParseCsv(strange, "Parts", "Parts.csv")),
                ElementsAre(HasSubstr("Parts.csv:10, Type: the cell is empty"),
                            HasSubstr("Parts.csv:14, Weight: 1600 is far more")));
}

TEST(Oddities, AreNumbersUnlikeThoseBesideThem) {
    struct Case {
        const char* columns;
        std::string rows;
        const char* found; // null if they are as they should be
    };
    for (const Case& c : {
             Case{"Id,Price", "head,\"50, 70, 90, 110\"\n", nullptr},
             Case{"Id,Price", "head,\"50, 70, 9000, 110\"\n", "Parts.csv:2, Price: 9000 is unlike"},
             Case{"Id,Price", "head,\"50, 70, 0, 110\"\n", "Parts.csv:2, Price: 0 is unlike"},
             Case{"Id,Price", "head,\"50, 70, 9000, 110\"\nlegs,\"50, 70, 9000, 110\"\n", nullptr},
             Case{"Id,Ranks[0].Energy,Ranks[1].Energy,Ranks[2].Energy", "head,-4,-5,5\n",
                  "Parts.csv:2, Ranks[].Energy: 5 is unlike"},
             Case{"Id,Steps[].Price", "head,10\n,20\n,30\n,4000\nlegs,7\n", "Parts.csv:5, Steps[].Price: 4000 is"},
         }) {
        SCOPED_TRACE(c.rows);
        const auto found = FindOddities(ParseCsv(std::string(c.columns) + "\n" + c.rows, "Parts", "Parts.csv"));
        if (c.found)
            EXPECT_THAT(found, testing::Contains(HasSubstr(c.found)));
        else
            EXPECT_THAT(found, IsEmpty());
    }
}

TEST(Oddities, AreIdsAndAmountsThatOnlyOneTableHas) {
    SharedWords words;
    words.Add(ParseCsv("Section,Look,Gift\nGrowthFund,Shop/GrowthFund,20 Currency/Vuvo\nOffer,,1 Offers\n", "Shop",
                       "Shop.csv"));
    EXPECT_THAT(words.FindOddities(), IsEmpty());
    words.Add(ParseCsv("Tab,Gift\nGrowtthFund,3000 Currency/Vuvo\n", "Tabs", "Tabs.csv"));
    EXPECT_THAT(words.FindOddities(),
                ElementsAre(HasSubstr("Tabs.csv:2, Tab: GrowtthFund stands nowhere else; did you mean GrowthFund"),
                            HasSubstr("Tabs.csv:2, Gift: 3000 Currency/Vuvo is far more than anywhere else, 20")));
}

TEST(Oddities, AreMembersThatOneRecordLacks) {
    std::string json = "{";
    for (int i = 0; i < 9; ++i)
        json += Format("{0}\n\"head_{1}\": {2}\"icon\": \"robot\"{3}}", i ? "," : "", i, "{",
                       i == 5 ? "" : ", \"name\": \"x\"");
    EXPECT_THAT(FindOddities("Looks.json", PlacesIn(json + "}")),
                ElementsAre(HasSubstr("Looks.json:7, head_5: it has no name")));
}

} // namespace vettle
