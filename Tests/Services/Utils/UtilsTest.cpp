#include "Platform/Values/ParseNumber.h"
#include "Services/Utils/Chance.h"
#include "Services/Utils/Colors.h"
#include "Services/Utils/Lists.h"
#include "Services/Utils/Texts.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

VETTLE_ENUM(Scene, Workshop = 4, Battle = 16);

TEST(Texts, AreReadAndWritten) {
    EXPECT_EQ(ParseEnum<Scene>("workshop"), Scene::Workshop);
    EXPECT_THROW(ParseEnum<Scene>(""), std::invalid_argument);
    EXPECT_EQ(ParseNumber<int>("12"), 12);
    EXPECT_EQ(ParseNumber<int>("12x"), std::nullopt);
    EXPECT_EQ(Parse_Int("12x"), -1);
    EXPECT_EQ(Parse_Float("", 0.5f), 0.5f);
    EXPECT_EQ(ToSpacedUppercase("PrintKey"), "Print Key");
    EXPECT_EQ(ToSpacedUppercase("ABC"), "A B C");
    EXPECT_EQ(ToSpacedUppercase(""), "");
    EXPECT_EQ(RemoveWhitespaces(" a\tb\n"), "ab");
}

TEST(Lists, AreSearchedAndCompared) {
    const std::vector<std::string> names{"a", "b", "b"};
    EXPECT_EQ(FindIndex(names, [](const auto& name) { return name == "b"; }), 1);
    EXPECT_EQ(FindIndex(names, [](const auto& name) { return name == "c"; }), -1);
    EXPECT_TRUE(AreEquivalent(std::vector{1, 2, 2}, std::vector{2, 1, 2}));
    EXPECT_FALSE(AreEquivalent(std::vector{1, 2, 2}, std::vector{1, 1, 2}));
    EXPECT_EQ(GetContentsHashCode(std::vector{1, 2, 2}), GetContentsHashCode(std::vector{2, 1, 2}));
}

TEST(Texts, ATimeShowsItsTwoLargestUnits) {
    struct Case {
        int seconds;
        const char* text;
    };
    for (const Case& c :
         {Case{59, "00:59s"}, Case{61, "01:01s"}, Case{3661, "01:01m"}, Case{86400, "01:00h"}, Case{90061, "01:01h"}})
        EXPECT_EQ(GetTimeFromSeconds(c.seconds), c.text);
    EXPECT_EQ(ConvertSecondsToTimer(90061), "01d 01h 01m 01s");
}

TEST(Colors, AreRoundedOrTruncated) {
    const Color half{1, 0.5f, 0, 0.999f};
    EXPECT_EQ(ToHexString(half), "FF7F00FE");
    EXPECT_EQ(GetStringFromColor(half), "FF8000");
    EXPECT_EQ(GetStringFromColorWithAlpha(half), "FF8000FF");
    EXPECT_EQ(GetColorFromString("FF000033"), (Color{1, 0, 0, 0.2f}));
    EXPECT_THROW(GetColorFromString("FF00"), std::invalid_argument);
}

TEST(Colors, ConvertNumbersToHexadecimalAndBack) {
    struct Case {
        int value;
        const char* hex;
    };
    for (const Case& c : {Case{0, "00"}, Case{10, "0A"}, Case{255, "FF"}, Case{4096, "1000"}, Case{-1, "FFFFFFFF"}}) {
        EXPECT_EQ(Dec_to_Hex(c.value), c.hex);
        EXPECT_EQ(Hex_to_Dec(c.hex), c.value);
    }
    EXPECT_EQ(Dec01_to_Hex(0.5f), "80"); // halfway between two values: rounds to the even one
    EXPECT_EQ(Hex_to_Dec01("ff"), 1);
    for (const char* wrong : {"", "G0", "0x10", "100000000"}) EXPECT_THROW(Hex_to_Dec(wrong), std::invalid_argument);
}

TEST(Chance, DoesNotUseTheRandomGeneratorOfBattles) {
    Loop loop;
    const std::string name = GetRandomString(100);
    EXPECT_EQ(name.find_first_not_of("ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789"), name.npos);
    EXPECT_EQ(GetRandomElement(std::vector<int>()), 0);
    EXPECT_EQ(GetRandomElement(std::vector{7}), 7);
    EXPECT_EQ(loop.random.Value(), Random().Value());
}

} // namespace
} // namespace vettle
