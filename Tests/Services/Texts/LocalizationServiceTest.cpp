#include "Services/Texts/LocalizationService.h"
#include "Platform/Engine/Core/Log.h"
#include "Tests/Services/TestBackend.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

struct LocalizationServiceTest : testing::Test {
    Loop loop;
    CapturedLog log;
    TestBackend backend;
    LocalizationService localization{backend};
};

TEST_F(LocalizationServiceTest, AMissingTextShowsItsKey) {
    EXPECT_EQ(localization.GetTextByKey("common_btn_continue"), "common_btn_continue");
    EXPECT_TRUE(log.Has("Localization for key 'common_btn_continue' not found in language "));

    backend.language = {"de", {{"common_btn_continue", "Weiter"}}};
    EXPECT_EQ(localization.GetTextByKey("common_btn_continue"), "Weiter");
    EXPECT_EQ(localization.GetTextByKey({}), "none");
    EXPECT_TRUE(log.Has("Localization for key 'none' not found in language de"));
}

TEST_F(LocalizationServiceTest, FindsTheLanguageByItsNameOnTheDevice) {
    backend.language.emplace();
    std::string seen;
    localization.onLanguageChanged.Add([&] { seen += localization.ActiveLanguage()->languageId.String() + ' '; });
    for (const char* name : {"Bahasa Melayu", "ChineseSimplified", "Klingon"}) localization.SetDeviceLanguage(name);
    EXPECT_EQ(seen, "ms zh-Hans en ");
    EXPECT_EQ(LocalizationService::TryGetLanguageFromCultureFallback("MS-my"), "ms");
    EXPECT_EQ(LocalizationService::TryGetLanguageFromCultureFallback("en-US"), std::nullopt);
}

TEST_F(LocalizationServiceTest, ListsTheLanguagesOfTheConfiguration) {
    EXPECT_THROW(localization.GetAvailableLanguages(), NoPlayerModelException);
    backend.config->languages.Add({"en", "English"});
    backend.StartSession();
    backend.language = {"en", {}};
    ASSERT_TRUE(localization.GetCurrentLanguageInfo());
    EXPECT_EQ(localization.GetCurrentLanguageInfo()->displayName, "English");
    backend.language->languageId = "de";
    EXPECT_FALSE(localization.GetCurrentLanguageInfo());
    EXPECT_TRUE(localization.IsLanguageExist("English"));
    EXPECT_FALSE(localization.IsLanguageExist("Klingon"));
}

} // namespace
} // namespace vettle
