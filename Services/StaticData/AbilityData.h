// The appearance and sounds of abilities and their effects.
#pragma once

#include "Services/StaticData/StaticData.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

struct AbilityParticlesStaticData {
    Text bone;
    TemplateId particleTemplate;
    bool destroyBeforeAction = false; // true: removed when the robot begins to move; false: when it strikes
    bool followRotation = false;      // rotates with the bone
    bool followScale = false;         // scaled with the robot

    static void Describe(Record<AbilityParticlesStaticData>& record);
};

struct AbilityStaticData {
    SpriteId sprite;
    AbilityId id;
    LocalizationKey nameLocalizationKey, descriptionLocalizationKey;
    bool isPiercing = false;
    int cooldown = 0, distance = 0, targets = 0;
    SkillType type{};
    List<AbilityParticlesStaticData> preparationParticles, actionParticles, onVictimParticles;
    Text animationName, prepareToActionAnimation, targetActionAnimation;
    Text skeletonData;
    AudioContainer preparationSound;
    List<AudioContainer> executeSound; // a random one is played
    bool fadeMusicWhileSkill = false;
    float fadeDuration = 0, fadeValue = 0;
    Text cameraSourceAsset; // how the camera shakes: "Light", "Strong", or null for not at all
    float duration = 1;     // in seconds
    DataVector cameraOffset, originCameraOffset;
    DataVector cameraBodyFollowOffset; // added to the offset until the strike is over
    MaterialData backgroundMaterial;
    List<TemplateId> particleTemplates;
    float unitSize = 1;
    List<float> enemyUnitSize{1, 1, 1};
    DataVector unitPosition{-4, 0, 0};
    List<DataVector> enemyUnitPosition{{4, -1, 0}, {2, 0, 0}, {4, 1, 0}};
    float unitWeight = 1; // the camera moves towards units with a larger weight
    List<float> enemyUnitWeight{1, 1, 1};
    DataVector unitOffset;
    List<DataVector> enemyUnitOffset{{}, {}, {}};

    bool IsBuffOrHeal() const { return type == SkillType::Heal || type == SkillType::Buff; }

    static void Describe(Record<AbilityStaticData>& record);
};

enum class AbilityDescriptionType { Default, White };

struct SkillEffectStaticData {
    LocalizationKey localizationNameKeys, localizationPreviewKeys, localizationDescKeys, localizationDescWhiteKeys;
    List<SpriteId> spritePerLevel;
    TemplateId popUpObject;
    SkillEffectType type{};
    TemplateId effect;
    float effectDurationSecs = 1;
    bool playEffectOnTick = false;
    AudioContainer execute;

    SpriteId GetIcon(int levelIndex) const; // the icon of the nearest level that has one
    const LocalizationKey& GetAbilityDescription(AbilityDescriptionType type) const {
        return type == AbilityDescriptionType::White ? localizationDescWhiteKeys : localizationDescKeys;
    }

    static void Describe(Record<SkillEffectStaticData>& record);
};

struct AbilitySpriteStaticData {
    SpriteId skillTypeAttack, skillTypeBuff, skillTypeHeal, skillTypeHealHp;
    SpriteId skillTypeAttackMultiple, skillTypeAttackSingle, skillTypeHealMultiple, skillTypeHealSingle;
    SpriteId skillTypeBuffMultiple, skillTypeBuffSingle;

    SpriteId GetSkillTypeIcon(SkillType type, TargetType target) const; // null: the type has no icon

    static void Describe(Record<AbilitySpriteStaticData>& record);
};

struct BattleEffectStaticData {
    float durationback = 0.5f;
    float zoom = 0;
    TemplateId fullScreenEffect;

    static void Describe(Record<BattleEffectStaticData>& record);
};

struct PopUpsStaticData { // the texts that rise from a unit
    TemplateId death, criticalHit, heal, damage, dodge;

    static void Describe(Record<PopUpsStaticData>& record);
};

} // namespace vettle
