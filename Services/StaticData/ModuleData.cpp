#include "Services/StaticData/ModuleData.h"

#include "Platform/Records/DescribeByName.h"

namespace vettle {

const ModuleTypeIcon* ModuleTypeIconStaticData::GetSpriteByType(ModuleType type) const {
    return FindFirst(moduleTypeIcons, &ModuleTypeIcon::type, type);
}

VETTLE_DESCRIBE(ModuleStaticData, name, isInShop, isDefault, isTutorial, templateId, nameLocalizationKey,
                descriptionLocalizationKey, baseIcon, skin, idleAnimation, skeletonData, useBorderlessIcon,
                borderlessIcon, cameraZoom, cameraOffset, cameraZoomSelectModule, cameraOffsetSelectModule);
VETTLE_DESCRIBE_MORE(SkeletonStaticData, ModuleStaticData, destroySound, damageSound, showEffect, activateEffect,
                     destroyEffect, healEffect, unitRadius, damageAnimation, destroyAnimation, build);
VETTLE_DESCRIBE(RankStaticData, emptyStarIcon, rankStarIcons, blueprintRarityBG);
VETTLE_DESCRIBE(RobotLevel, characteristics, levelUpPrice);
VETTLE_DESCRIBE(ModuleTypeIcon, type, sprite, unpaintedSprite);
VETTLE_DESCRIBE(ModuleTypeIconStaticData, moduleTypeIcons);

} // namespace vettle
