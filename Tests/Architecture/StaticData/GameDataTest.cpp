#include "Architecture/StaticData/GameData.h"
#include "Architecture/Localization/TextFiles.h"
#include "Architecture/StaticData/LookData.h"
#include "Platform/Engine/Core/Catalogue.h"
#include "Platform/Engine/Render/GameFiles.h"
#include "Platform/Engine/Render/Look.h"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

namespace vettle {

static void CollectTexts(const nlohmann::json& json, const std::string& name,
                         std::map<std::string, std::string>& found) {
    if (json.is_string()) found[json.get<std::string>()] = name;
    if (json.is_array())
        for (const auto& part : json) CollectTexts(part, name, found);
    if (json.is_object())
        for (const auto& [key, part] : json.items()) CollectTexts(part, key, found);
}

// Whatever a designer names there exists: texts, pictures and colours.
TEST(GameData, NamesOnlyWhatExists) {
    const Language english = ReadLanguage("en");
    Look look;
    for (const auto& file : std::filesystem::directory_iterator(GameFile("Content/Data"))) {
        SCOPED_TRACE(file.path().filename().string());
        std::map<std::string, std::string> found;
        CollectTexts(nlohmann::json::parse(ReadGameFile("Content/Data/" + file.path().filename().string())), "", found);
        for (const auto& [text, name] : found) {
            const auto ends = [&](const char* end) { return name.ends_with(end); };
            if (text.starts_with("common_") || text.starts_with("feature_"))
                EXPECT_TRUE(english.translations.Contains(text)) << text;
            else if (ends("Color") || name == "color")
                EXPECT_NO_THROW(look.GetColor(text)) << text;
            else if (ends("Sprite") || ends("Icon") || name == "icon" || name == "sprite" ||
                     name.starts_with("skillType"))
                EXPECT_TRUE(text == "unknown" || look.GetPicture(text).icon != look.GetPicture("unknown").icon) << text;
        }
    }
}

TEST(GameData, EveryKindCanBeLoaded) {
    Loop loop;
    Catalogue catalogue;
    AddGameData(catalogue, ReadGameData());
    const auto vuvo = catalogue.LoadNow<StandaloneCurrencyStaticData>("StandaloneCurrencyStaticData/Vuvo");
    ASSERT_TRUE(vuvo);
    EXPECT_EQ(vuvo->commonData.sprite, SpriteId("vuvo"));
    EXPECT_EQ(catalogue.LoadNow<ColorStaticData>("ColorStaticData")->rarityColors.Size(), 5);
}

} // namespace vettle
