// The appearance and sounds of modules, and of the robots built from them.
#pragma once

#include "Services/StaticData/SkinData.h"
#include "SharedCode/Robots/CharacteristicsData.h"

namespace vettle {

struct ModuleStaticData {
    virtual ~ModuleStaticData() = default; // `SkeletonStaticData` is found by a cast

    Text name;
    bool isInShop = false;
    bool isDefault = false; // fills an empty slot of a skeleton
    bool isTutorial = false;
    ModuleTemplateId templateId;
    LocalizationKey nameLocalizationKey, descriptionLocalizationKey;
    SpriteId baseIcon;
    Text skin; // the name of a `SkinData`
    Text idleAnimation;
    Text skeletonData;
    bool useBorderlessIcon = false;
    SpriteId borderlessIcon;
    int cameraZoom = 3;
    DataVector cameraOffset;
    int cameraZoomSelectModule = 6; // the normal value is 9; 6 shows the module 1.5 times as large
    DataVector cameraOffsetSelectModule;

    static void Describe(Record<ModuleStaticData>& record);
};

// The part of a robot that carries all other modules.
struct SkeletonStaticData : ModuleStaticData {
    AudioContainer destroySound;
    List<AudioContainer> damageSound;
    TemplateId showEffect, activateEffect, destroyEffect, healEffect;
    float unitRadius = 3;
    Text damageAnimation, destroyAnimation;
    FigureBuildData build; // without groups, the default build is used

    static void Describe(Record<SkeletonStaticData>& record);
};

struct RankStaticData {
    SpriteId emptyStarIcon;
    List<SpriteId> rankStarIcons;
    List<SpriteId> blueprintRarityBG; // one for each rarity, behind its blueprints; may lack the last ones

    SpriteId GetBlueprintRarityBG(Rarity rarity) const {
        const int index = static_cast<int>(rarity);
        return index < blueprintRarityBG.Size() ? blueprintRarityBG[index] : SpriteId();
    }

    static void Describe(Record<RankStaticData>& record);
};

struct RobotLevel {
    CharacteristicsData characteristics;
    List<CurrencyData> levelUpPrice;

    static void Describe(Record<RobotLevel>& record);
};

struct ModuleTypeIcon {
    ModuleType type{};
    SpriteId sprite, unpaintedSprite; // `unpaintedSprite` marks an empty slot

    static void Describe(Record<ModuleTypeIcon>& record);
};

struct ModuleTypeIconStaticData {
    List<ModuleTypeIcon> moduleTypeIcons;

    const ModuleTypeIcon* GetSpriteByType(ModuleType type) const; // null: the type has no icon

    static void Describe(Record<ModuleTypeIconStaticData>& record);
};

} // namespace vettle
