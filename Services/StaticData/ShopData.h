// Shop sections, chests, boxes and artifacts.
#pragma once

#include "Services/StaticData/StaticData.h"
#include "SharedCode/Artifacts/ArtifactSlotType.h"

namespace vettle {

VETTLE_ENUM(ShopSectionKind, Offer = 0, Currency, Secret, FirstIap, GrowthFund, ModuleFactory, RollingOffers,
            MonthlySubscription);

struct ShopSectionStaticData {
    ShopSectionKind kind{};
    TemplateId sectionTabReference, sectionContentReference;
    SpriteId icon; // the icon of the section's button
    LocalizationKey nameLocalizationKey;
    List<CurrenciesType> topBarCurrencies{CurrenciesType::Vuvo, CurrenciesType::Vettle};

    bool HasValidReferences() const { return !sectionTabReference.IsEmpty() && !sectionContentReference.IsEmpty(); }

    static void Describe(Record<ShopSectionStaticData>& record);
};

struct ShopTabStaticData {
    LocalizationKey nameLocalizationKey;

    static void Describe(Record<ShopTabStaticData>& record);
};

struct ChestsStaticData { // how the shop previews the contents of a chest
    int changeModuleTimerSeconds = 10;
    int weightPreviewOwnModulesDropChance = 50;
    int weightPreviewAvailableModuleDropChance = 50;

    static void Describe(Record<ChestsStaticData>& record);
};

struct LootBoxVFXStaticData {
    TemplateId vfxOpenTemplate, vfxOpenBackgroundTemplate, vfxFlyTrailTemplate, vfxAppearTemplate;
    TemplateId vfxAppearNewTemplate;

    static void Describe(Record<LootBoxVFXStaticData>& record);
};

struct ArtifactBoxStaticData {
    LocalizationKey nameLocalizationKey, descriptionLocalizationKey;

    static void Describe(Record<ArtifactBoxStaticData>& record);
};

struct ArtifactSetSlotArt {
    ArtifactSlotType slotType{};
    SpriteId artSprite;

    static void Describe(Record<ArtifactSetSlotArt>& record);
};

struct ArtifactSetStaticData {
    LocalizationKey nameLocalizationKey;
    ColorId bonusBackgroundColor;
    List<ArtifactSetSlotArt> slotArts;

    SpriteId GetArtSprite(ArtifactSlotType slot) const;

    static void Describe(Record<ArtifactSetStaticData>& record);
};

struct ArtifactSlotStaticData {
    SpriteId lockedArtSprite, typeSprite, titleIconSprite;
    LocalizationKey nameLocalizationKey, descriptionLocalizationKey;

    static void Describe(Record<ArtifactSlotStaticData>& record);
};

struct MonthlySubscriptionIdleIncomeBadgeStaticData { // shows that the subscription doubles the idle income
    SpriteId badgeSprite;

    static void Describe(Record<MonthlySubscriptionIdleIncomeBadgeStaticData>& record);
};

struct SparePartBoxStaticData {
    LocalizationKey nameLocalizationKey, descriptionLocalizationKey;
    SpriteId iconSprite;

    static void Describe(Record<SparePartBoxStaticData>& record);
};

} // namespace vettle
