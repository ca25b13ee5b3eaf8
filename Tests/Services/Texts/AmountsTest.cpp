#include "Services/Texts/Amounts.h"
#include "Services/Texts/NameKeys.h"
#include "SharedCode/Config/Ids.h"
#include "Tests/Services/TestBackend.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

TEST(Amounts, AreShortenedFromOneMillion) {
    struct Case {
        std::int64_t number;
        const char* text;
    };
    const TextLookup suffix = [](const LocalizationKey& key) {
        return key == "common_numbers_text_millions" ? " {0} M" : "{0}B";
    };
    for (const Case& c :
         {Case{0, "0"}, Case{999'999, "999,999"}, Case{-5'000'000, "-5,000,000"}, Case{1'500'000, "1,5M"},
          Case{2'000'000, "2M"}, Case{12'345'678, "12,346M"}, Case{999'999'999, "1,000M"},
          Case{1'234'567'890, "1,235B"}, Case{12'345'678'901'234, "12,346B"}, Case{10'000'250'000'000, "10,000B"}})
        EXPECT_EQ(FormatShortNumber(c.number, suffix), c.text);
}

TEST(Amounts, DependOnTheCountryAndTheSuffixText) {
    const auto noText = [](const auto&) { return ""; };
    EXPECT_EQ(FormatShortNumber(1'500'000, noText), "1,5");
    EXPECT_EQ(FormatShortNumber(1'500'000, [](const auto&) { return "M"; }), "1,5M");
    EXPECT_EQ(FormatShortNumber(12'345, noText, NumberStyle::Of("de-DE")), "12.345");
    EXPECT_EQ(FormatShortNumber(12'345, noText, NumberStyle::Of("fr")), "12\u202F345");
    EXPECT_EQ(FormatShortNumber(12'345'678'000, noText, NumberStyle::Of("de-DE")), "12,346");
}

TEST(Amounts, ADurationShowsItsTwoLargestUnits) {
    using namespace std::chrono_literals;
    TestBackend backend;
    backend.language = {"en",
                        {{"common_timer_counter_days_and_hours", "{0}d {1}h"},
                         {"common_timer_counter_hours_and_minutes", "{0}h {1}m"},
                         {"common_timer_counter_minutes", "{0}m {1}s"}}};
    const LocalizationService localization(backend);
    EXPECT_EQ(GetFormattedTimeDuration(localization, 29h + 59min), "1d 5h");
    EXPECT_EQ(GetFormattedTimeDuration(localization, 3h + 7min), "3h 7m");
    EXPECT_EQ(GetFormattedTimeDuration(localization, 59min + 59s), "59m 59s");
}

TEST(NameKeys, AreInLowerCase) {
    EXPECT_EQ(GetRarityLocalizedKey(Rarity::Epic), "common_rarity_title_epic");
    EXPECT_EQ(GetRarityNameKey(Rarity::Epic), "common_text_epic");
    EXPECT_EQ(GetModuleTypeLocalizedKey(ModuleType::LeftHand), "common_mod_type_title_lefthand");
    EXPECT_EQ(GetTowerNameLocalizedKey("RockTower"), "feature_towers_name_bg_rocktower");
    EXPECT_TRUE(GetTowerNameLocalizedKey({}).IsEmpty());
    EXPECT_EQ(GetLocalizedKeyByElementType(ElementType::Water), "feature_prebattle_hint_element_rock");
}

} // namespace
} // namespace vettle
