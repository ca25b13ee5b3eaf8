#include "Services/StaticData/ShopData.h"

#include "Platform/Records/DescribeByName.h"

namespace vettle {

SpriteId ArtifactSetStaticData::GetArtSprite(ArtifactSlotType slot) const {
    const ArtifactSetSlotArt* const art = FindFirst(slotArts, &ArtifactSetSlotArt::slotType, slot);
    return art ? art->artSprite : SpriteId();
}

VETTLE_DESCRIBE(ShopSectionStaticData, kind, sectionTabReference, sectionContentReference, icon, nameLocalizationKey,
                topBarCurrencies);
VETTLE_DESCRIBE(ShopTabStaticData, nameLocalizationKey);
VETTLE_DESCRIBE(LootBoxVFXStaticData, vfxOpenTemplate, vfxOpenBackgroundTemplate, vfxFlyTrailTemplate,
                vfxAppearTemplate, vfxAppearNewTemplate);
VETTLE_DESCRIBE(ArtifactBoxStaticData, nameLocalizationKey, descriptionLocalizationKey);
VETTLE_DESCRIBE(ArtifactSetSlotArt, slotType, artSprite);
VETTLE_DESCRIBE(ArtifactSetStaticData, nameLocalizationKey, bonusBackgroundColor, slotArts);
VETTLE_DESCRIBE(ArtifactSlotStaticData, lockedArtSprite, typeSprite, titleIconSprite, nameLocalizationKey,
                descriptionLocalizationKey);
VETTLE_DESCRIBE(SparePartBoxStaticData, nameLocalizationKey, descriptionLocalizationKey, iconSprite);
VETTLE_DESCRIBE(MonthlySubscriptionIdleIncomeBadgeStaticData, badgeSprite);
VETTLE_DESCRIBE(ChestsStaticData, changeModuleTimerSeconds, weightPreviewOwnModulesDropChance,
                weightPreviewAvailableModuleDropChance);

} // namespace vettle
