#include "Architecture/Localization/TextFiles.h"

#include <gtest/gtest.h>

namespace vettle {

TEST(TextFiles, HaveEachTextInEachLanguage) {
    const Language english = ReadLanguage("en"), german = ReadLanguage("de"), unknown = ReadLanguage("xx");
    EXPECT_EQ(*german.translations.Find("common_btn_continue"), "Weiter");
    EXPECT_EQ(*unknown.translations.Find("common_btn_continue"), "Continue");
    EXPECT_EQ(english.translations.Size(), german.translations.Size());
    for (const auto& [key, text] : english.translations) EXPECT_FALSE(text.IsEmpty()) << key;
}

} // namespace vettle
