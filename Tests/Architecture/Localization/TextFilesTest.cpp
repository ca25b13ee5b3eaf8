#include "Architecture/Localization/TextFiles.h"
#include "Platform/Engine/Render/Fonts.h"
#include "Platform/Engine/Render/RichText.h"

#include <gtest/gtest.h>

namespace vettle {

TEST(TextFiles, HaveEachTextInEachLanguage) {
    const Language english = ReadLanguage("en"), german = ReadLanguage("de"), unknown = ReadLanguage("xx");
    EXPECT_EQ(*german.translations.Find("common_btn_continue"), "Weiter");
    EXPECT_EQ(*unknown.translations.Find("common_btn_continue"), "Continue");
    EXPECT_EQ(english.translations.Size(), german.translations.Size());
    for (const auto& [key, text] : english.translations) EXPECT_FALSE(text.IsEmpty()) << key;
}

TEST(TextFiles, ShowRealLettersAndNoBoxes) {
    const Fonts fonts;
    for (const char* language : {"en", "de"})
        for (const auto& [key, text] : ReadLanguage(language).translations) {
            std::u32string letters = FromUtf8(text.View());
            std::erase(letters, U'\n');
            EXPECT_TRUE(fonts.FindMissing(letters).empty()) << key << " in " << language;
        }
}

} // namespace vettle
