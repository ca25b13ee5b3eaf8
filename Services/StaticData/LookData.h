// Colours, rarities, icons and names that many screens use.
#pragma once

#include "Platform/Model/BackendRecords.h"
#include "Services/StaticData/StaticData.h"
#include "SharedCode/Robots/SingleCharacteristicType.h"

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
    float movesPercent = 0; // applies if at most this share of the moves is left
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

    ColorId GetColorForSkillType(SkillType type) const; // null (white) for other types
    ColorId GetColorForEffect(SkillEffectType type) const;
    ColorId GetColorForRarity(Rarity rarity) const; // null (white) if the rarity has no colour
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
    Text name; // the name that the rules use
    SingleCharacteristicType singleCharacteristicType{};
    SpriteId icon, levelUpIcon; // `levelUpIcon` is for an artifact's new level; null: `icon`
    LocalizationKey shortName;  // the text for an increase, with the amount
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

    // A characteristic that is not listed has the default icon and no texts.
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

    const ElementStaticData* Find(ElementType type) const {
        return FindFirst(elements, &ElementStaticData::elementType, type);
    }

    static void Describe(Record<ElementsStaticData>& record);
};

struct CurrencyStaticData {
    Rarity rarity{};
    SpriteId sprite;
    LocalizationKey nameLocalizationKey, descriptionLocalizationKey, classLocalizationKey;

    static void Describe(Record<CurrencyStaticData>& record);
};

struct UnlockStaticData { // a feature, pass or frame that the player receives as a reward
    Rarity rarity{};
    SpriteId sprite;
    LocalizationKey nameLocalizationKey, descriptionLocalizationKey;

    static void Describe(Record<UnlockStaticData>& record);
};

struct StandaloneCurrencyStaticData {
    CurrenciesType type{};
    bool isShown = false;    // whether players can own and see this currency
    TemplateId coinTemplate; // the coin that flies to the currency bar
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

    // Null: the platform is not listed.
    const SocialPlatformStaticData* GetPlatformData(AuthenticationPlatform platform) const;

    static void Describe(Record<SocialLoginStaticData>& record);
};

} // namespace vettle
