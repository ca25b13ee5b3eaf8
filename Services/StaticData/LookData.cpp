#include "Services/StaticData/LookData.h"

#include "Platform/Records/DescribeByName.h"

namespace vettle {

ColorId ColorStaticData::GetColorForEffect(SkillEffectType type) const {
    return type == SkillEffectType::Buff ? positiveEffectColor : negativeEffectColor;
}

ColorId ColorStaticData::GetColorForSkillType(SkillType type) const {
    switch (type) {
    case SkillType::Attack: return attackColor;
    case SkillType::Heal: return healColor;
    case SkillType::Buff: return buffColor;
    default: return {};
    }
}

ColorId ColorStaticData::GetColorForRarity(Rarity rarity) const {
    const RarityColor* const entry = FindFirst(rarityColors, &RarityColor::rarity, rarity);
    return entry ? entry->color : ColorId();
}

ColorId ColorStaticData::GetStatsDifferenceColor(int delta) const {
    return delta > 0 ? statsPositiveUpgradeColor : delta < 0 ? statsNegativeUpgradeColor : ColorId();
}

const SocialPlatformStaticData* SocialLoginStaticData::GetPlatformData(AuthenticationPlatform platform) const {
    return FindFirst(platforms, &SocialPlatformStaticData::platform, platform);
}

CharacteristicsIconName CharacteristicsStaticData::GetItem(const Text& name) const {
    const auto* found = name.IsEmpty() ? nullptr : FindFirst(icons, &CharacteristicsIconName::name, name);
    if (found) return *found;
    CharacteristicsIconName unknown;
    unknown.name = "";
    unknown.icon = defaultIcon;
    return unknown;
}

CharacteristicsIconName CharacteristicsStaticData::GetItem(SingleCharacteristicType type) const {
    if (const auto* found = FindFirst(icons, &CharacteristicsIconName::singleCharacteristicType, type)) return *found;
    CharacteristicsIconName unknown;
    unknown.singleCharacteristicType = type;
    unknown.icon = defaultIcon;
    return unknown;
}

VETTLE_DESCRIBE(RarityColor, rarity, color);
VETTLE_DESCRIBE(ElementColor, elementType, color);
VETTLE_DESCRIBE(MoveCountColor, movesPercent, color);
VETTLE_DESCRIBE(ColorStaticData, attackColor, buffColor, healColor, defaultBorderColor, selectedBorderColor,
                negativeEffectColor, positiveEffectColor, outlineColor, highlightColor, statsPositiveUpgradeColor,
                statsNegativeUpgradeColor, shopDefaultPanelColor, shopSelectedPanelColor, positiveEnergyColor,
                negativeEnergyColor, rarityColors, elementColors, moveCountColors, notAvailableModuleColor,
                playerBorder, enemyBorder);
VETTLE_DESCRIBE(RarityStaticData, rarity, rarityBaseColor, rarityNameColor, rarityLevelColor, rarityBGColor,
                moduleCardColor, titleSprite, levelBG, nameBG, currencyItemBG);
VETTLE_DESCRIBE(RaritiesStaticData, rarities);
VETTLE_DESCRIBE(EnergySpritesStaticData, positiveEnergy, negativeEnergy);
VETTLE_DESCRIBE(MaterialsStaticData, unitDefault, unitUnderAttack, unitUnderBuff, neighborUnderAttack,
                neighborUnderBuff, robotDefault, robotOutline, robotHighlight, robotShow, robotHide, robotGlow,
                robotBlack, robotDestroyed, robotTransparency, unitHologram, skillActive, uiDefault, uiGrayscale,
                fusingMaterial, defaultTextMaterial, goldGlowTextMaterial, mapSpriteGrayScale, mapSpriteDefault,
                abilitiesCircleMaterial, abilitiesCircleColor);
VETTLE_DESCRIBE(CharacteristicsIconName, name, singleCharacteristicType, shortName, icon, levelUpIcon, fullName,
                description, extendedDescription);
VETTLE_DESCRIBE(CharacteristicsStaticData, icons, defaultIcon);
VETTLE_DESCRIBE(ElementStaticData, elementType, elementTitle, elementShort, elementBonusTitle);
VETTLE_DESCRIBE(ElementsStaticData, elements);
VETTLE_DESCRIBE(CurrencyStaticData, rarity, sprite, nameLocalizationKey, descriptionLocalizationKey,
                classLocalizationKey);
VETTLE_DESCRIBE(UnlockStaticData, rarity, sprite, nameLocalizationKey, descriptionLocalizationKey);
VETTLE_DESCRIBE(StandaloneCurrencyStaticData, type, isShown, coinTemplate, commonData);
VETTLE_DESCRIBE(SocialPlatformStaticData, platform, iconSprite, nameKey, manualLoginInstructionKey);
VETTLE_DESCRIBE(SocialLoginStaticData, platforms);

} // namespace vettle
