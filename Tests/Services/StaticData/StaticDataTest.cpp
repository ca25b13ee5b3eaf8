#include "Services/StaticData/BattleData.h"
#include "Services/StaticData/LookData.h"
#include "Services/StaticData/MapData.h"
#include "Services/StaticData/ShopData.h"
#include "Services/StaticData/StaticDataFiles.h"

#include <gtest/gtest.h>

namespace vettle {

static const std::map<std::string, std::string> kFiles{
    {"EnemyStaticData", R"({"rat": {"id": "rat", "skeletonStaticData": "bones", "size": 2}})"},
    {"SkeletonStaticData", R"({"bones": {"skin": "rusty", "destroySound": {"name": "crash"}}})"},
    {"LevelStaticData", R"({"first": {"easyLevelData": {"waves": [{"entities": [{"unit": "rat", "level": 3}]}]}}})"},
    {"RankStaticData", R"({"rankStarIcon": []})"}};

static StaticDataFiles MakeFiles() {
    StaticDataFiles files([](const std::string& name) {
        const std::string kind = name.substr(13, name.size() - 18); // Content/Data/….json
        return kFiles.at(kind);
    });
    files.AddKind<EnemyStaticData>();
    files.AddKind<SkeletonStaticData>();
    return files;
}

TEST(StaticData, RecordsReferToEachOtherByName) {
    StaticDataFiles files = MakeFiles();
    const LevelStaticData& level = *files.Find<LevelStaticData>("first");
    const EnemyStaticData& rat = *level.easyLevelData.waves[0].entities[0].unit;
    EXPECT_EQ(&rat, files.Find<EnemyStaticData>("rat"));
    EXPECT_EQ(rat.infoPopupPreviewScale, 1.0f); // a default
    EXPECT_EQ(rat.skeletonStaticData->skin, "rusty");
    EXPECT_EQ(rat.skeletonStaticData->destroySound.volume, 1.0f);
    EXPECT_EQ(rat.skeletonStaticData->unitRadius, 3.0f);
}

TEST(StaticData, ABattleCopiesAllDataOfItsLevel) {
    StaticDataFiles files([](const std::string&) {
        return R"({"levelEnvironment": "arena", "music": {"name": "drums"}, "waves": [{}, {}],
                   "rewardsForWin": [{"type": "Vettle", "amount": 5}], "rewardsForDefeat": [{}]})";
    });
    LevelContainer battle(files.Get<TutorialLevelStaticData>());
    EXPECT_EQ(battle.levelEnvironment, TemplateId("arena"));
    EXPECT_EQ(battle.music.name, "drums");
    EXPECT_EQ(battle.waves.Size(), 2);
    EXPECT_EQ(battle.rewardsForWin[0].amount, 5);
    EXPECT_EQ(battle.rewardsForDefeat.Size(), 1);
    EXPECT_EQ(battle.power, 0);
}

TEST(StaticData, ReportsAMisspeltMember) {
    StaticDataFiles files = MakeFiles();
    try {
        files.Get<RankStaticData>();
        FAIL();
    } catch (const std::exception& problem) {
        EXPECT_NE(std::string_view(problem.what()).find("rankStarIcon: expected a member of RankStaticData"),
                  std::string_view::npos)
            << problem.what();
    }
}

TEST(StaticData, LookupsReturnDefaultsForUnknownNames) {
    CharacteristicsStaticData characteristics;
    characteristics.defaultIcon = "unknown";
    EXPECT_EQ(characteristics.GetItem("").icon, SpriteId("unknown"));
    EXPECT_EQ(characteristics.GetItem("speed").name, "");
    EXPECT_TRUE(characteristics.GetItem(SingleCharacteristicType::Health).name.IsNull());

    SkillEffectStaticData effect;
    EXPECT_TRUE(effect.GetIcon(5).IsNull());
    effect.spritePerLevel = {"one", "two", "three"};
    EXPECT_EQ(effect.GetIcon(5), SpriteId("three"));
    EXPECT_EQ(effect.GetIcon(-1), SpriteId("one"));
}

TEST(StaticData, FindsDialoguesByDifficultyTypeAndLevel) {
    StaticDataFiles files([](const std::string& name) {
        if (name.find("NarrativeStaticData") != name.npos)
            return R"({"talk": {"narrativeType": "Dialogue"}, "video": {"narrativeType": "Video"}})";
        return R"({"allDifficultiesNarratives": [{"difficulty": "Normal", "levelsNarratives": [{"levelIndex": 4,
            "dialogues": [{"type": "PreBattle", "narrative": "talk"}, {"type": "PostBattleWin", "narrative": "video"},
                          {"type": "PostBattleAny", "narrative": "talk"}]}]}]})";
    });
    files.AddKind<NarrativeStaticData>();
    const auto& sector = files.Get<MapSectorNarrativesStaticData>();
    const auto tells = [&](LevelDifficulty difficulty, MapDialogueType type, int level) {
        return sector.TryGetDialogue(difficulty, type, level) != nullptr;
    };
    EXPECT_TRUE(tells(LevelDifficulty::Normal, MapDialogueType::PreBattle, 4));
    EXPECT_FALSE(tells(LevelDifficulty::Normal, MapDialogueType::PostBattleWin, 4)); // a video
    EXPECT_FALSE(tells(LevelDifficulty::Normal, MapDialogueType::PostBattleLose, 4));
    EXPECT_FALSE(tells(LevelDifficulty::Normal, MapDialogueType::PreBattle, 5));
    EXPECT_FALSE(tells(LevelDifficulty::Easy, MapDialogueType::PreBattle, 4));
}

} // namespace vettle
