#include "Services/Texts/TextFiles.h"
#include "Platform/Engine/Render/Fonts.h"
#include "Platform/Values/Utf8.h"

#include <gtest/gtest.h>
#include <regex>

namespace vettle {

TEST(TextFiles, ContainEachTextInEachLanguage) {
    const Language english = ReadLanguage("en"), german = ReadLanguage("de"), unknown = ReadLanguage("xx");
    EXPECT_EQ(*german.translations.Find("common_btn_continue"), "Weiter");
    EXPECT_EQ(*unknown.translations.Find("common_btn_continue"), "Continue");
    EXPECT_EQ(english.translations.Size(), german.translations.Size());
    const std::regex phrase("^[A-Z][a-z',]* [a-z]"); // only phrases, because names can be the same in both languages
    for (const auto& [key, text] : english.translations) {
        EXPECT_FALSE(text.IsEmpty()) << key;
        if (std::regex_search(text.String(), phrase)) EXPECT_NE(*german.translations.Find(key), text) << key;
    }
}

TEST(TextFiles, HaveTheSamePlaceholdersInEachLanguage) {
    const Language german = ReadLanguage("de");
    const auto shows = [](const Text& text, const char* value) { return text.View().find(value) != text.View().npos; };
    for (const auto& [key, text] : ReadLanguage("en").translations)
        for (const char* value : {"{0", "{1", "{2", "{3", "{4"})
            EXPECT_EQ(shows(text, value), shows(*german.translations.Find(key), value)) << key;
}

TEST(TextFiles, UseOnlyCharactersThatTheFontsContain) {
    const Fonts fonts;
    for (const char* language : {"en", "de"})
        for (const auto& [key, text] : ReadLanguage(language).translations) {
            std::u32string letters = FromUtf8(text.View());
            std::erase(letters, U'\n');
            EXPECT_TRUE(fonts.FindMissing(letters).empty()) << key << " in " << language;
        }
}

} // namespace vettle
