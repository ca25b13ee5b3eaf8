#include "Platform/Values/EpochTime.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/ModelGuid.h"
#include "Platform/Values/Utf8.h"

#include <gtest/gtest.h>

namespace vettle {

VETTLE_ENUM(GameMode, Any, Saga = 3, Tournament /* the league */, Hidden = -2);
VETTLE_NAMED_ENUM(Rarity, "GameConfig.Rarity", Common, Rare);

TEST(Format, FillsPlaceholdersAndNeverThrows) {
    struct Case {
        std::string result;
        const char* expected;
    };
    for (const Case& c : {
             Case{Format("{1} of {0}: {1}", 5, "two"), "two of 5: two"},
             Case{Format("{0} {1}", 1), "1 {1}"},               // a missing argument
             Case{Format("nothing", 1, 2), "nothing"},          // unused arguments
             Case{Format("{ {0} } {x} {0", 1), "{ 1 } {x} {0"}, // not all braces are placeholders
             Case{Format("{0:00}:{1:D2}:{2:X4}", 7, -3, 255), "07:-03:00FF"},
             Case{Format("{0} {1} {2}", Rarity::Rare, true, 0.1f), "Rare True 0.1"},
             // 0.125 is rounded to the even digit, 0.12.
             Case{Format("{0:F2} {1:F2} {2:F0}", 100 / 6.0f, 0.125, 0.5), "16.67 0.12 0"},
             Case{Format("{0}", GameMode(99)), "99"},
             Case{Format("{0}", ModelDuration(std::chrono::hours(27))), "1.03:00:00.000"},
             Case{Format("{0}", EpochTime(-1)), "1969-12-31 23:59:59.999 Z"},
         }) {
        EXPECT_EQ(c.result, c.expected);
    }
}

TEST(Enum, ConvertsBetweenNamesAndValues) {
    EXPECT_EQ(ToName(GameMode::Tournament), "Tournament");
    EXPECT_EQ(static_cast<int>(GameMode::Tournament), 4);
    EXPECT_EQ(FromName<GameMode>("Hidden"), GameMode::Hidden);
    EXPECT_EQ(FromName<GameMode>("hidden"), std::nullopt);
    EXPECT_EQ(ValuesOf<GameMode>(),
              (std::vector{GameMode::Any, GameMode::Saga, GameMode::Tournament, GameMode::Hidden}));
}

TEST(ModelGuid, TextFormCanBeReadBack) {
    const ModelGuid guid{0x0123456789ABCDEF, 1};
    EXPECT_EQ(ToText(guid), "0123456789abcdef-0000000000000001");
    EXPECT_EQ(ParseModelGuid(ToText(guid)), guid);
    EXPECT_EQ(ParseModelGuid("0123456789abcdef-000000000000000x"), std::nullopt);
}

TEST(Utf8, ReplacesInvalidBytes) {
    EXPECT_EQ(FromUtf8("Zażółć 🤖"), U"Zażółć 🤖");
    EXPECT_EQ(FromUtf8("a\xff z\xc5"), U"a\ufffd z\ufffd");
}

} // namespace vettle
