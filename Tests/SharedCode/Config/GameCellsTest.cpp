#include "SharedCode/Config/Parsing/GameCells.h"

#include "Platform/Records/Json.h"
#include "SharedCode/Artifacts/ArtifactRewards.h"
#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/Config/NumericRange.h"
#include "SharedCode/Config/Parsing/PassiveAbilityCells.h"
#include "SharedCode/Config/Parsing/RewardCells.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/GrowthFunds/GrowthFundConfigs.h"
#include "SharedCode/League/FullSquadData.h"
#include "SharedCode/LiveOps/LiveOpsPrices.h"
#include "SharedCode/Player/PlayerProperties.h"
#include "SharedCode/Rewards/RandomRewards.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/Towers/TowerConfigs.h"

#include <gmock/gmock.h>

namespace vettle {

// Returns the value as JSON without blanks and quotes, or the error message.
template <class T> std::string Read(std::string_view cell) {
    ConfigCellLexer lexer(cell);
    std::string text;
    try {
        text = ToJson(GameCells().Parse<T>(lexer));
    } catch (const std::exception& error) {
        return error.what();
    }
    std::erase_if(text, [](char c) { return c == ' ' || c == '\n' || c == '"'; });
    return lexer.IsAtEnd() ? text : "something is left over";
}

struct Case {
    const char *cell, *value;
};

TEST(GameCells, ParseRewards) {
    for (const Case& c : {
             Case{"100 Currency/Vuvo", "{$type:CurrencyReward,_type:Vuvo,_amount:100}"},
             Case{"3 ArtifactBox//Chip/Epic/Fire",
                  "{$type:ArtifactBoxReward,SetSelector:{$type:RolledArtifactSet},SlotSelector:{$type:"
                  "SpecifiedArtifactSlot,_slotId:Chip},RarityId:Epic,Element:Fire,Count:3}"},
             Case{"3 ArtifactBox///Epic/None",
                  "{$type:ArtifactBoxReward,SetSelector:{$type:RolledArtifactSet},SlotSelector:{$type:"
                  "RolledArtifactSlot},RarityId:Epic,Element:None,Count:3}"},
             Case{"4 RandomBlueprint/Head/Rare/Fire",
                  "{$type:RandomBlueprintReward,Rarity:Rare,ModuleType:Head,Element:Fire,Count:4}"},
             Case{"4 RandomBlueprint//Rare",
                  "{$type:RandomBlueprintReward,Rarity:Rare,ModuleType:None,Element:None,Count:4}"},
             Case{"5 TLEChestKey/spring 50 Currency/PrintKey",
                  "{$type:TLEChestKeyRewardContainer,ChestKeyReward:{Amount:5,KeyId:spring},AlternativeReward:{$type:"
                  "CurrencyReward,_type:PrintKey,_amount:50}}"},
             Case{"0 Feature/IdleIncome", "{$type:IdleIncomeFeatureUnlockReward,IsUnlocked:false}"},
             Case{"1 Feature/Tower", "{$type:TowerFeatureUnlockReward,TowerId:General,IsTowerUnlock:true}"},
             Case{"0 Feature/Tower", "{$type:TowerFeatureUnlockReward,TowerId:null,IsTowerUnlock:false}"},
             Case{"1 SeasonPassPremium/500", "{$type:SeasonPassPremiumReward,ChapterIndex:1,ExtraPoints:500}"},
         })
        EXPECT_EQ(Read<Poly<PlayerReward>>(c.cell), c.value) << c.cell;
}

TEST(GameCells, FormatRewardsAsTheyAreParsed) {
    const auto expectSame = [](auto reward, const char* cell) {
        EXPECT_EQ(FormatCell(reward), cell);
        ConfigCellLexer lexer(cell);
        EXPECT_EQ(ToJson(GameCells().Parse<Poly<PlayerReward>>(lexer)), ToJson(Poly<PlayerReward>(reward)));
    };
    expectSame(ArtifactReward("Sun", "Chip", Rarity::Epic, ElementType::Fire, 2), "2 Artifact/Sun/Chip/Epic/Fire");
    expectSame(ArtifactBoxReward({}, "Chip", Rarity::Epic, ElementType::None, 3), "3 ArtifactBox//Chip/Epic/None");
    expectSame(ArtifactBoxReward({}, {}, Rarity::Epic, ElementType::Fire, 3), "3 ArtifactBox///Epic/Fire");
    expectSame(RandomBlueprintReward(Rarity::Rare, ModuleType::None, ElementType::Fire, 4),
               "4 RandomBlueprint//Rare/Fire");
    expectSame(RandomBlueprintReward(Rarity::Rare, ModuleType::Head, ElementType::None, 4),
               "4 RandomBlueprint/Head/Rare");
    expectSame(SparePartBoxReward("small", 5), "5 SparePartBox/small");
    expectSame(PrintTokenCaseReward(6), "6 PrintTokenCase");
}

TEST(GameCells, RefuseInvalidRewards) {
    for (const Case& c : {
             Case{"0 Artifact/Sun/Chip/Epic/Fire", "Artifact reward count must be positive, got 0"},
             Case{"2 ArtifactBox/Sun/Chip/Epic",
                  "Artifact box reward element must be set - write None for elementless"},
             Case{"2 ArtifactBox/Sun/Chip/Epic/",
                  "Artifact box reward element must be set - write None for elementless"},
             Case{"2 ArtifactBox/Sun/Chip//Fire", "Artifact box reward rarity must be set, every box type has one"},
             Case{"1 Feature/Quests", "Unknown feature type in MetaReward: Quests"},
             Case{"5 TLEChestKey/spring 1 PlayerExp",
                  "TLEChestKeyRewardParser: Invalid alternative reward type in config, should be CurrencyReward"},
             Case{"10 Currency/XP", "XP is forbidden in CurrencyReward. Use PlayerExperienceReward instead."},
             Case{"3 Rewardz/Vuvo", "Invalid reward type in config: Rewardz; did you mean Robot, Feature, Artifact?"},
         })
        EXPECT_EQ(Read<Poly<PlayerReward>>(c.cell), c.value) << c.cell;
}

TEST(GameCells, ParseTheOtherTypesOfTheGame) {
    EXPECT_EQ(Read<Owned<MetaResourcePrice>>("10 Currency/Battergy"),
              "{Resource:{$type:CurrencyMetaResource,_type:Battergy},Amount:10}");
    EXPECT_EQ(Read<Poly<LiveOpsPriceConfig>>("IAP/com.vettle.gems"),
              "{$type:LiveOpsIapPriceConfig,ProductId:com.vettle.gems}");
    EXPECT_EQ(Read<Owned<AssetKeyId>>("Feature.Shop/Popups/Offer_1.prefab"),
              "{Value:Feature.Shop/Popups/Offer_1.prefab}");
    EXPECT_EQ(Read<Owned<NumericRange<int>>>("9:-1"), "{Min:9,Max:-1}") << "for the validation to find";
    EXPECT_EQ(Read<Owned<PlayerFullSquadModuleData>>("7 1 torso_scrap"), "{TemplateId:torso_scrap,Level:7,Rank:1}");
    EXPECT_EQ(Read<Owned<PlayerFullSquadArtifactData>>("7 Sun/Chip/Epic/Fire attack:1 health:0"),
              "{SetId:Sun,SlotId:Chip,Rarity:Epic,Element:Fire,Level:7,SecondaryCharacteristics:[{CharacteristicId:"
              "attack,Level:1},{CharacteristicId:health,Level:0}]}");
    EXPECT_EQ(Read<Owned<TowerEnemy>>("scrap_rat, 3, Fire"), "{Template:scrap_rat,Level:3,Element:Fire}");
    EXPECT_EQ(Read<NpcUnitSize>("4"), "Invalid NPC size '4'. Allowed values: 1, 2, 3.");
    EXPECT_EQ(Read<Poly<GrowthFundModeLink>>("Tower/General"), "{$type:TowerGrowthFundModeLink,TowerId:General}");
    EXPECT_EQ(Read<Poly<GrowthFundModeLink>>("Arena"),
              "Invalid growth fund mode 'Arena'. Allowed values: Saga, Tower/<TowerId>.");
    EXPECT_EQ(Read<Poly<PlayerPropertyIdRoot>>("MapSectorMaxLevelAtDifficulty/Junkyard/Hard"),
              "{$type:PlayerPropertyMapSectorMaxLevelAtDifficulty,SectorType:Junkyard,Difficulty:Hard}");
}

TEST(GameCells, RequireAllValuesOfAPassiveAbilityInOrder) {
    EXPECT_EQ(Read<Poly<PassiveAbilityLevel>>("Cataclysm(DamageMinPercent: 2.5, DamageMaxPercent: 10)"),
              "{$type:CataclysmLevel,DamageMinPercent:2.5,DamageMaxPercent:10}");
    EXPECT_EQ(Read<Poly<PassiveAbilityLevel>>("Cataclysm(DamageMaxPercent: 10, DamageMinPercent: 5)"),
              "Expected argument 'DamageMinPercent', got 'DamageMaxPercent'");
    PassiveAbilitySourceRow mixed{"rage", {}, {BerserkLevel(), CataclysmLevel()}};
    EXPECT_THROW((void)mixed.ToConfigData(), ConfigParseError);
    mixed.levels = {BerserkLevel(), BerserkLevel()};
    EXPECT_EQ(mixed.ToConfigData().LevelsCount(), 2);
}

TEST(GameCells, ParseOneTextForAllLanguagesOrOneForEach) {
    EXPECT_THAT(Read<LocalizedText>("Rust"),
                testing::AllOf(testing::HasSubstr("en:Rust"), testing::HasSubstr("zh-Hant:Rust")));
    EXPECT_EQ(Read<LocalizedText>("en: \"Rust\"\nde: \"Rost\""),
              "{Localizations:{en:Rust,de:Rost},LocalizationKey:null}");
    EXPECT_THAT(Read<LocalizedText>(" "), testing::HasSubstr("zh-Hans:null,ru:null"));
    for (const char* cell : {"en \"Rust\"", "\"Rust\""})
        EXPECT_THAT(Read<LocalizedText>(cell), testing::HasSubstr("a language id, a colon and the quoted text"));
}

} // namespace vettle
