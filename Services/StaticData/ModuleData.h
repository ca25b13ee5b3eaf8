// How modules and the robots made of them look and sound.
#pragma once

#include "Services/StaticData/SkinData.h"
#include "SharedCode/Modules/CharacteristicsData.h"

namespace vettle {

struct ModuleStaticData {
    virtual ~ModuleStaticData() = default; // a skeleton shows more

    Text name;
    bool isInShop = false;
    bool isDefault = false; // a skeleton's own, where nothing is fitted
    bool isTutorial = false;
    ModuleTemplateId templateId;
    LocalizationKey nameLocalizationKey, descriptionLocalizationKey;
    SpriteId baseIcon;
    Text skin; // of the skeleton's data
    Text idleAnimation;
    Text skeletonData;
    bool useBorderlessIcon = false;
    SpriteId borderlessIcon;
    int cameraZoom = 3;
    DataVector cameraOffset;
    int cameraZoomSelectModule = 6; // of the usual 9: half as large again
    DataVector cameraOffsetSelectModule;

    static void Describe(Record<ModuleStaticData>& record);
};

// What all modules of a robot hang on.
struct SkeletonStaticData : ModuleStaticData {
    AudioContainer destroySound;
    List<AudioContainer> damageSound;
    TemplateId showEffect, activateEffect, destroyEffect, healEffect;
    float unitRadius = 3;
    Text damageAnimation, destroyAnimation;
    FigureBuildData build; // without groups it has the usual one

    static void Describe(Record<SkeletonStaticData>& record);
};

struct RankStaticData {
    SpriteId emptyStarIcon;
    List<SpriteId> rankStarIcons;
    List<SpriteId> blueprintRarityBG; // one for each rarity

    const SpriteId& GetBlueprintRarityBG(Rarity rarity) const { return blueprintRarityBG[static_cast<int>(rarity)]; }

    static void Describe(Record<RankStaticData>& record);
};

struct RobotLevel {
    CharacteristicsData characteristics;
    List<CurrencyData> levelUpPrice;

    static void Describe(Record<RobotLevel>& record);
};

struct ModuleTypeIcon {
    ModuleType type{};
    SpriteId sprite, unpaintedSprite; // the second one marks an empty slot

    static void Describe(Record<ModuleTypeIcon>& record);
};

struct ModuleTypeIconStaticData {
    List<ModuleTypeIcon> moduleTypeIcons;

    const ModuleTypeIcon* GetSpriteByType(ModuleType type) const; // null if it has none

    static void Describe(Record<ModuleTypeIconStaticData>& record);
};

} // namespace vettle
