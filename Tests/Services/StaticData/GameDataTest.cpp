#include "Services/StaticData/GameData.h"
#include "Platform/Engine/Core/Catalogue.h"
#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Engine/Render/Look.h"
#include "Platform/Engine/Render/Material.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Services/Robots/ModulesResourceProvider.h"
#include "Services/StaticData/BattleData.h"
#include "Services/StaticData/CommonStaticData.h"
#include "Services/StaticData/LookData.h"
#include "Services/Texts/TextFiles.h"
#include "SharedCode/Robots/NPCCharacteristics.h"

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

// All texts, pictures and colours that the static data refers to must exist.
TEST(GameData, RefersOnlyToExistingTextsPicturesAndColours) {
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

TEST(GameData, LoadsAllTypes) {
    Loop loop;
    Catalogue catalogue;
    AddGameData(catalogue, ReadGameData());
    const auto vuvo = catalogue.LoadNow<StandaloneCurrencyStaticData>("StandaloneCurrencyStaticData/Vuvo");
    ASSERT_TRUE(vuvo);
    EXPECT_EQ(vuvo->commonData.sprite, SpriteId("vuvo"));
    EXPECT_EQ(catalogue.LoadNow<ColorStaticData>("ColorStaticData")->rarityColors.Size(), 5);
    NPCCharacteristics rat;
    EXPECT_THROW(GetStaticDataKey(rat), std::logic_error);
    rat.templateId = "scrap_rat";
    EXPECT_EQ(catalogue.LoadNow<EnemyStaticData>(GetStaticDataKey(rat).value.String())->id, "scrap_rat");
}

TEST(GameData, ProvidersFindLoadedRecordsByName) {
    Loop loop;
    Stage stage(loop);
    Catalogue catalogue;
    AddGameData(catalogue, ReadGameData());
    AssetLoaderService assetLoader(catalogue);
    ModulesResourceProvider modules;
    CommonStaticData common;
    EXPECT_EQ(modules.GetModuleStaticData("head_scrap"), nullptr) << "nothing has been loaded";
    const Task<> loads[]{modules.LoadAsync(assetLoader), common.LoadAsync(assetLoader)};
    for (int i = 0; i < 3; ++i) loop.Frame(Seconds(0.016));
    for (const Task<>& load : loads) load.Result();

    EXPECT_EQ(modules.GetModuleStaticData("head_scrap")->baseIcon, SpriteId("module_head"));
    EXPECT_EQ(modules.GetModuleStaticData("skeleton_common"), modules.GetSkeletonStaticData("skeleton_common"));
    EXPECT_EQ(modules.GetModuleStaticData("wings"), nullptr);
    EXPECT_EQ(modules.moduleTypeIcons->GetSpriteByType(ModuleType::Legs)->sprite, SpriteId("module_legs"));
    EXPECT_EQ(modules.moduleTypeIcons->GetSpriteByType(ModuleType::None), nullptr);

    const Color grey = common.materials->mapSpriteGrayScale.Make()->Apply({1, 0, 0, 1});
    EXPECT_EQ(grey.r, grey.b);
    EXPECT_EQ(common.materials->mapSpriteDefault.Make()->Apply({1, 0, 0, 1}), (Color{1, 0, 0, 1}));
}

} // namespace vettle
