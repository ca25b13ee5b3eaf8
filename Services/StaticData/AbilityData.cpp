#include "Services/StaticData/AbilityData.h"

#include "Platform/Records/DescribeByName.h"

namespace vettle {

SpriteId SkillEffectStaticData::GetIcon(int levelIndex) const {
    return spritePerLevel.IsEmpty() ? SpriteId() : spritePerLevel[std::clamp(levelIndex, 0, spritePerLevel.Size() - 1)];
}

SpriteId AbilitySpriteStaticData::GetSkillTypeIcon(SkillType type, TargetType target) const {
    const bool isSingle = target == TargetType::Single;
    switch (type) {
    case SkillType::Attack: return isSingle ? skillTypeAttackSingle : skillTypeAttackMultiple;
    case SkillType::Heal: return isSingle ? skillTypeHealSingle : skillTypeHealMultiple;
    case SkillType::Buff: return isSingle ? skillTypeBuffSingle : skillTypeBuffMultiple;
    default: return {};
    }
}

VETTLE_DESCRIBE(AbilityParticlesStaticData, bone, particleTemplate, destroyBeforeAction, followRotation, followScale);
VETTLE_DESCRIBE(AbilityStaticData, sprite, id, nameLocalizationKey, descriptionLocalizationKey, isPiercing, cooldown,
                distance, targets, type, preparationParticles, actionParticles, onVictimParticles, animationName,
                prepareToActionAnimation, targetActionAnimation, skeletonData, preparationSound, executeSound,
                fadeMusicWhileSkill, fadeDuration, fadeValue, cameraSourceAsset, duration, cameraOffset,
                originCameraOffset, cameraBodyFollowOffset, unitWeight, enemyUnitWeight, backgroundMaterial,
                particleTemplates, unitSize, enemyUnitSize, unitPosition, enemyUnitPosition, unitOffset,
                enemyUnitOffset);
VETTLE_DESCRIBE(SkillEffectStaticData, localizationNameKeys, localizationPreviewKeys, localizationDescKeys,
                localizationDescWhiteKeys, spritePerLevel, popUpObject, type, effect, effectDurationSecs,
                playEffectOnTick, execute);
VETTLE_DESCRIBE(AbilitySpriteStaticData, skillTypeAttack, skillTypeBuff, skillTypeHeal, skillTypeHealHp,
                skillTypeAttackMultiple, skillTypeAttackSingle, skillTypeHealMultiple, skillTypeHealSingle,
                skillTypeBuffMultiple, skillTypeBuffSingle);
VETTLE_DESCRIBE(BattleEffectStaticData, durationback, zoom, fullScreenEffect);
VETTLE_DESCRIBE(PopUpsStaticData, death, criticalHit, heal, damage, dodge);

} // namespace vettle
