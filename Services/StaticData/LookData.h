// Colours, rarities, icons and names of what all screens show.
#pragma once

#include "Platform/Model/BackendRecords.h"
#include "Services/StaticData/StaticData.h"
#include "SharedCode/Modules/SingleCharacteristicType.h"

namespace vettle {

struct RarityColor {
    Rarity rarity{};
    ColorId color;

    static void Describe(Record<RarityColor>& record);
};

struct ElementColor {
    ElementType elementType{};
    ColorId color;

    static void Describe(Record<ElementColor>& record);
};

struct MoveCountColor {
    float movesPercent = 0; // up to this share of the moves that are left
    ColorId color;

    static void Describe(Record<MoveCountColor>& record);
};

struct ColorStaticData {
    ColorId attackColor, buffColor, healColor;
    ColorId defaultBorderColor, selectedBorderColor;
    ColorId negativeEffectColor, positiveEffectColor;
    ColorId outlineColor, highlightColor;
    ColorId statsPositiveUpgradeColor, statsNegativeUpgradeColor;
    ColorId shopDefaultPanelColor, shopSelectedPanelColor;
    ColorId positiveEnergyColor, negativeEnergyColor;
    List<RarityColor> rarityColors;
    List<ElementColor> elementColors;
    List<MoveCountColor> moveCountColors;
    ColorId notAvailableModuleColor, playerBorder, enemyBorder;

    ColorId GetColorForSkillType(SkillType type) const; // white for any other
    ColorId GetColorForEffect(SkillEffectType type) const;
    ColorId GetColorForRarity(Rarity rarity) const; // white for none
    ColorId GetStatsDifferenceColor(int delta) const;

    static void Describe(Record<ColorStaticData>& record);
};

struct RarityStaticData {
    Rarity rarity{};
    ColorId rarityBaseColor, rarityNameColor, rarityLevelColor, rarityBGColor, moduleCardColor;
    SpriteId titleSprite, levelBG, nameBG, currencyItemBG;

    static void Describe(Record<RarityStaticData>& record);
};

struct RaritiesStaticData {
    List<RarityStaticData> rarities;

    const RarityStaticData* Find(Rarity rarity) const { return FindFirst(rarities, &RarityStaticData::rarity, rarity); }

    static void Describe(Record<RaritiesStaticData>& record);
};

struct EnergySpritesStaticData {
    SpriteId positiveEnergy, negativeEnergy;

    static void Describe(Record<EnergySpritesStaticData>& record);
};

struct MaterialsStaticData {
    MaterialData unitDefault, unitUnderAttack, unitUnderBuff, neighborUnderAttack, neighborUnderBuff;
    MaterialData robotDefault, robotOutline, robotHighlight, robotShow, robotHide, robotGlow, robotBlack,
        robotDestroyed;
    MaterialData robotTransparency, unitHologram, skillActive, uiDefault, uiGrayscale, fusingMaterial;
    MaterialData defaultTextMaterial, goldGlowTextMaterial, mapSpriteGrayScale, mapSpriteDefault;
    MaterialData abilitiesCircleMaterial;
    ColorId abilitiesCircleColor;

    static void Describe(Record<MaterialsStaticData>& record);
};

struct CharacteristicsIconName {
    Text name; // as the rules spell it
    SingleCharacteristicType singleCharacteristicType{};
    SpriteId icon, levelUpIcon; // the second one celebrates an artifact's new level, without it the first
    LocalizationKey shortName;  // by how much it has grown
    LocalizationKey fullName, description, extendedDescription;

    const LocalizationKey& GetExtendedDescription() const {
        return extendedDescription.IsEmpty() ? description : extendedDescription;
    }
    const SpriteId& GetLevelUpIcon() const { return levelUpIcon.IsEmpty() ? icon : levelUpIcon; }

    static void Describe(Record<CharacteristicsIconName>& record);
};

struct CharacteristicsStaticData {
    List<CharacteristicsIconName> icons;
    SpriteId defaultIcon;

    // One that is not listed has the default icon and no texts.
    CharacteristicsIconName GetItem(const Text& name) const;
    CharacteristicsIconName GetItem(SingleCharacteristicType type) const;

    static void Describe(Record<CharacteristicsStaticData>& record);
};

struct ElementStaticData {
    ElementType elementType{};
    LocalizationKey elementTitle, elementShort, elementBonusTitle;

    static void Describe(Record<ElementStaticData>& record);
};

struct ElementsStaticData {
    List<ElementStaticData> elements;

    static void Describe(Record<ElementsStaticData>& record);
};

struct CurrencyStaticData {
    Rarity rarity{};
    SpriteId sprite;
    LocalizationKey nameLocalizationKey, descriptionLocalizationKey, classLocalizationKey;

    static void Describe(Record<CurrencyStaticData>& record);
};

struct UnlockStaticData { // a feature, a pass or a frame as a reward
    Rarity rarity{};
    SpriteId sprite;
    LocalizationKey nameLocalizationKey, descriptionLocalizationKey;

    static void Describe(Record<UnlockStaticData>& record);
};

struct StandaloneCurrencyStaticData {
    CurrenciesType type{};
    bool isShown = false;    // players have it and see it
    TemplateId coinTemplate; // what flies to the bar
    CurrencyStaticData commonData;

    static void Describe(Record<StandaloneCurrencyStaticData>& record);
};

struct SocialPlatformStaticData {
    AuthenticationPlatform platform{};
    SpriteId iconSprite;
    LocalizationKey nameKey, manualLoginInstructionKey;

    static void Describe(Record<SocialPlatformStaticData>& record);
};

struct SocialLoginStaticData {
    List<SocialPlatformStaticData> platforms;

    const SocialPlatformStaticData* GetPlatformData(AuthenticationPlatform platform) const; // null if it has none

    static void Describe(Record<SocialLoginStaticData>& record);
};

} // namespace vettle
