#include "App/Oddities.h"

#include "Platform/Model/ConfigBuild/SpreadsheetTable.h"
#include "Platform/Records/JsonPlaces.h"
#include "Platform/Values/Format.h"

#include <gmock/gmock.h>

namespace vettle {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

TEST(Oddities, AreCellsUnlikeAllOthersOfTheirColumn) {
    std::string csv = "Id,Type,Price,Steps[].Points\n", strange = csv;
    for (int i = 0; i < 10; ++i) {
        csv += Format("part_{0},Head,{1} Currency/Vuvo,{2}\n,,,7\n", i, 10 + i, i);
        strange +=
            Format("part_{0},{1},{2} Currency/Vuvo,{3}\n,,,7\n", i, i == 4 ? "" : "Head", i == 6 ? 1600 : 10 + i, i);
    }
    EXPECT_THAT(FindOddities(ParseCsv(csv, "Parts", "Parts.csv")), IsEmpty());
    EXPECT_THAT(FindOddities(ParseCsv(strange, "Parts", "Parts.csv")),
                ElementsAre(HasSubstr("Parts.csv:10, Type: the cell is empty"),
                            HasSubstr("Parts.csv:14, Price: 1600 is far more")));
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
