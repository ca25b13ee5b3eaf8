#include "Platform/Engine/Core/Culture.h"

#include "Platform/Engine/Core/Letters.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

TEST(CultureTest, NumbersAreRoundedAndGrouped) {
    struct Case {
        double value;
        int decimals;
        const char* groupMark;
        const char* text;
    };
    for (const Case& c :
         {Case{999, 0, ",", "999"}, Case{1234567, 0, ",", "1,234,567"}, Case{-1234.5, 2, ",", "-1,234.50"},
          Case{1e6, 0, "\u00A0", "1\u00A0000\u00A0000"}, Case{-0.001, 2, ",", "0.00"}, Case{0.125, 2, ",", "0.12"},
          Case{0.375, 2, ",", "0.38"}, Case{2.5, 0, ",", "2"}, Case{1234567, 0, "", "1234567"}}) {
        SCOPED_TRACE(c.text);
        EXPECT_EQ(ToFixed(c.value, c.decimals, c.groupMark), c.text);
    }
}

TEST(CultureTest, DatesNameTheMonth) {
    EXPECT_EQ(ToDayMonthYear(2024y / 3 / 5, Culture::Invariant()), "5 March 2024");
    EXPECT_EQ(ToDayMonthYear(2024y / 12 / 31, *Culture::Find("ru-RU")), "31 декабря 2024");
    EXPECT_EQ(ToDayMonthYear(2026y / 1 / 12, *Culture::Find("de")), "12. Januar 2026");
    EXPECT_EQ(Culture::Find("xx"), nullptr);
}

TEST(LettersTest, ConvertsAndComparesUnicodeLetters) {
    EXPECT_EQ(ToUpper("légendaire 7 я"), "LÉGENDAIRE 7 Я");
    EXPECT_EQ(CompareIgnoringCase("Über", "ÜBER"), 0);
    EXPECT_LT(CompareIgnoringCase("apex", "Bolt"), 0);
    EXPECT_GT(CompareIgnoringCase("apex two", "Apex"), 0);
}

} // namespace
} // namespace vettle
