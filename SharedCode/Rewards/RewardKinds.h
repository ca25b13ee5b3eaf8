#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

struct CurrencyReward;

struct SparePartBoxReward : PlayerReward {
    SparePartBoxId boxId;
    int amount = 0;

    static void Describe(Record<SparePartBoxReward>& record);
};

struct ArtifactsFeatureUnlockReward : PlayerReward {
    bool isUnlocked = false;

    static void Describe(Record<ArtifactsFeatureUnlockReward>& record);
};

struct BlueprintReward : PlayerReward {
    ModuleTemplateId templateId;
    int amount = 0;

    static void Describe(Record<BlueprintReward>& record);
};

struct BossFightFeatureUnlockReward : PlayerReward {
    bool isBossFightUnlock = false;

    static void Describe(Record<BossFightFeatureUnlockReward>& record);
};

struct IdleIncomeFeatureUnlockReward : PlayerReward {
    bool isUnlocked = false;

    static void Describe(Record<IdleIncomeFeatureUnlockReward>& record);
};

struct ModuleClassUnlockReward : PlayerReward {
    int classLevel = 0;

    static void Describe(Record<ModuleClassUnlockReward>& record);
};

struct ModuleReward : PlayerReward {
    ModuleTemplateId moduleTemplateId;

    static void Describe(Record<ModuleReward>& record);
};

struct OneTimeReward : PlayerReward {
    Text rewardId;
    Owned<CurrencyReward> reward;

    static void Describe(Record<OneTimeReward>& record);
};

struct PlayerExperienceReward : PlayerReward {
    int exp = 0;

    static void Describe(Record<PlayerExperienceReward>& record);
};

struct ProcessingPlantFeatureUnlockReward : PlayerReward {
    bool isUnlock = false;

    static void Describe(Record<ProcessingPlantFeatureUnlockReward>& record);
};

struct ProfileFrameReward : PlayerReward {
    ProfileFrameType frameType{};

    static void Describe(Record<ProfileFrameReward>& record);
};

struct QuestsFeatureUnlockReward : PlayerReward {
    bool isQuestsUnlock = false;

    static void Describe(Record<QuestsFeatureUnlockReward>& record);
};

struct RobotReward : PlayerReward {
    Text templateId;
    Rarity robotRarity{};
    int level = 0;

    static void Describe(Record<RobotReward>& record);
};

struct SeasonPassFeatureUnlockReward : PlayerReward {
    bool isSeasonPassUnlock = false;

    static void Describe(Record<SeasonPassFeatureUnlockReward>& record);
};

struct TournamentFeatureUnlockReward : PlayerReward {
    bool isTournamentUnlock = false;

    static void Describe(Record<TournamentFeatureUnlockReward>& record);
};

struct TowerFeatureUnlockReward : PlayerReward {
    TowerId towerId;
    bool isTowerUnlock = true;

    static void Describe(Record<TowerFeatureUnlockReward>& record);
};

} // namespace vettle
