// Rewards with a fixed content: things that the player owns, and unlocks.
#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

struct CurrencyReward;

struct FramesUpdatedMessage {}; // the player has a new profile frame
struct ArtifactsFeatureUnlockedMessage {};
struct BossFightFeatureUnlockedMessage {};
struct IdleIncomeFeatureUnlockMessage {};
struct ProcessingPlantUnlockMessage {};
struct SeasonPassFeatureUnlockedMessage {};
struct TournamentFeatureUnlockedEventMessage {};

struct PlayerExperienceReward final : ICurrencyStaticDataLinkedReward {
    using ICurrencyStaticDataLinkedReward::ICurrencyStaticDataLinkedReward;

    Poly<PlayerReward> MergedWith(const PlayerReward& other) const override;
    void ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const override;
    static void Describe(Record<PlayerExperienceReward>& record);
};

// If the player does not own the module, the first blueprint becomes the module.
struct BlueprintReward final : PlayerReward {
    ModuleTemplateId templateId;
    int amount = 0;

    BlueprintReward() = default;
    BlueprintReward(ModuleTemplateId templateId, int amount) : templateId(std::move(templateId)), amount(amount) {}

    Poly<PlayerReward> MergedWith(const PlayerReward& other) const override;
    void ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const override;
    static void Describe(Record<BlueprintReward>& record);
};

// Shows on reward screens that a blueprint has become a module. It can't be granted itself.
struct ModuleReward final : PlayerReward {
    ModuleTemplateId moduleTemplateId;

    ModuleReward() = default;
    explicit ModuleReward(ModuleTemplateId templateId) : moduleTemplateId(std::move(templateId)) {}

    void ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const override;
    static void Describe(Record<ModuleReward>& record);
};

struct SparePartBoxReward final : PlayerReward {
    SparePartBoxId boxId;
    int amount = 0;

    SparePartBoxReward() = default;
    SparePartBoxReward(SparePartBoxId boxId, int amount) : boxId(std::move(boxId)), amount(amount) {}

    Poly<PlayerReward> MergedWith(const PlayerReward& other) const override;
    void ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const override;
    static void Describe(Record<SparePartBoxReward>& record);
};

struct ProfileFrameReward final : PlayerReward {
    ProfileFrameType frameType{};

    void ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const override;
    static void Describe(Record<ProfileFrameReward>& record);
};

// Grants nothing, because players build their robots. Old configurations still contain it.
struct RobotReward final : PlayerReward {
    Text templateId;
    Rarity robotRarity{};
    int level = 0;

    void ConsumeCore(PlayerModel&, const RewardSource&, GrantRecorder&) const override {}
    static void Describe(Record<RobotReward>& record);
};

// A currency that each player gets only once. A negative amount takes it back. Then the player can get it again.
struct OneTimeReward final : IResolvableMetaReward {
    Text rewardId;
    Owned<CurrencyReward> reward;

    OneTimeReward() = default;
    OneTimeReward(Text rewardId, CurrencyReward reward);

    bool IsConsumed(const PlayerModel& player) const;
    List<Poly<PlayerReward>> ResolveRewardsToView(const PlayerModel& player) const override;
    List<Poly<PlayerReward>> ResolveRewardsForPurchase(PlayerModel& player) const override;
    std::optional<int> TryGetGrantedAmount(const PlayerModel& player, const MetaResourceBase& resource) const override;
    void ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const override;
    static void Describe(Record<OneTimeReward>& record);
};

struct ModuleClassUnlockReward final : IPermanentMetaReward {
    int classLevel = 0;

    bool IsConsumed(const PlayerModel& player) const override;
    void ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const override;
    static void Describe(Record<ModuleClassUnlockReward>& record);
};

// If the flag is false, most unlocks lock their feature again.
struct ArtifactsFeatureUnlockReward final : IPermanentMetaReward {
    bool isUnlocked = false;

    bool IsConsumed(const PlayerModel& player) const override;
    void ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const override;
    static void Describe(Record<ArtifactsFeatureUnlockReward>& record);
};

struct BossFightFeatureUnlockReward final : IPermanentMetaReward {
    bool isBossFightUnlock = false;

    bool IsConsumed(const PlayerModel& player) const override;
    void ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const override;
    static void Describe(Record<BossFightFeatureUnlockReward>& record);
};

struct IdleIncomeFeatureUnlockReward final : IPermanentMetaReward {
    bool isUnlocked = false;

    bool IsConsumed(const PlayerModel& player) const override;
    void ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const override;
    static void Describe(Record<IdleIncomeFeatureUnlockReward>& record);
};

struct ProcessingPlantFeatureUnlockReward final : IPermanentMetaReward {
    bool isUnlock = false;

    bool IsConsumed(const PlayerModel& player) const override;
    void ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const override;
    static void Describe(Record<ProcessingPlantFeatureUnlockReward>& record);
};

struct SeasonPassFeatureUnlockReward final : IPermanentMetaReward {
    bool isSeasonPassUnlock = false;

    bool IsConsumed(const PlayerModel& player) const override;
    void ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const override;
    static void Describe(Record<SeasonPassFeatureUnlockReward>& record);
};

struct TournamentFeatureUnlockReward final : IPermanentMetaReward {
    bool isTournamentUnlock = false;

    bool IsConsumed(const PlayerModel& player) const override;
    void ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const override;
    static void Describe(Record<TournamentFeatureUnlockReward>& record);
};

struct TowerFeatureUnlockReward final : IPermanentMetaReward {
    TowerId towerId;
    bool isTowerUnlock = true;

    bool IsConsumed(const PlayerModel& player) const override;
    void ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const override;
    static void Describe(Record<TowerFeatureUnlockReward>& record);
};

// Belongs to a feature that was removed. Saved data still contains it.
struct QuestsFeatureUnlockReward final : IPermanentMetaReward {
    bool isQuestsUnlock = false;

    bool IsConsumed(const PlayerModel&) const override { return true; }
    void ConsumeCore(PlayerModel&, const RewardSource&, GrantRecorder&) const override {}
    static void Describe(Record<QuestsFeatureUnlockReward>& record);
};

} // namespace vettle
