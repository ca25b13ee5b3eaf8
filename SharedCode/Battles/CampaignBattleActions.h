// Battles for the levels of the campaign's map.
#pragma once

#include "SharedCode/Battles/BattleData.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Map/LevelDifficulty.h"
#include "SharedCode/Player/PlayerAction.h"

namespace vettle {

struct RewardSource;

struct SagaLevelCompletedMessage {
    MapSectorType sectorType{};
    int levelIndex = 0;
    LevelDifficulty difficulty{};
    int progress = 0; // the stars of this battle
    bool isVictory = false;
    int previousProgress = 0; // the level's best stars before the battle
    int progressDelta = 0;
    int totalProgress = 0; // the best stars of all levels in the sector, at this difficulty
    List<Poly<PlayerReward>> consumedRewards = Empty;
};

// A level of the campaign, with its rewards and opponent. The client sends the rewards and the opponent's power.
struct CampaignLevelTerms {
    MapSectorType sectorType{};
    int levelIndex = 0;
    LevelDifficulty difficulty{};
    List<Poly<PlayerReward>> rewardsOneStar;
    List<Poly<PlayerReward>> rewardsTwoStars;
    List<Poly<PlayerReward>> rewardsThreeStars;
    List<Poly<PlayerReward>> rewardsDefeat;
    int opponentPower = 0;

    int GetLevelProgress(const PlayerModel& player) const; // the best stars, 0 before the first victory
};

struct SagaActiveBattle final : ActiveBattleBase, CampaignLevelTerms {
    static constexpr int MaxStars = 3;

    int progress = 0; // the stars; set when the battle ends

    SagaActiveBattle() = default;
    SagaActiveBattle(const PlayerModel& player, CampaignLevelTerms terms);
    LevelModes Mode() const override { return LevelModes::PVE; }

    static bool IsStartPossible(const PlayerModel& player, int levelIndex);
    static bool IsSkipPossible(const PlayerModel& player, const CampaignLevelTerms& level); // only with three stars
    static RewardSource SourceOf(const CampaignLevelTerms& level, Text name);

    static void Describe(Record<SagaActiveBattle>& record);

protected:
    bool IsStartPossible(const PlayerModel& player) const override { return IsStartPossible(player, levelIndex); }
    bool IsSkipPossible(const PlayerModel& player) const override { return IsSkipPossible(player, *this); }
    bool TryConsumeStartPrice(PlayerModel& player) const override;
    Fix64 GetOpponentTeamPower(const SharedGameConfig&) const override { return opponentPower; }
    List<Poly<PlayerReward>> GrantRewards(PlayerModel& player, bool isVictory) override;
    void DoFinish(PlayerModel& player, bool isVictory) override;
};

struct StartPveBattleAction final : PlayerAction, CampaignLevelTerms {
    List<ModuleTemplateId> userRobotsSkeletons;

    StartPveBattleAction() = default;
    StartPveBattleAction(CampaignLevelTerms level, List<ModuleTemplateId> skeletons)
        : CampaignLevelTerms(std::move(level)), userRobotsSkeletons(std::move(skeletons)) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<StartPveBattleAction>& record);
};

struct FinishPveBattleAction final : PlayerAction {
    bool isPlayerWinner = false;
    int progress = 0;

    FinishPveBattleAction() = default;
    FinishPveBattleAction(bool isPlayerWinner, int progress) : isPlayerWinner(isPlayerWinner), progress(progress) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<FinishPveBattleAction>& record);
};

// Repeats a level without showing the battle.
struct SkipPveBattleAction final : PlayerAction, CampaignLevelTerms {
    List<ModuleTemplateId> userRobotsSkeletons;

    SkipPveBattleAction() = default;
    SkipPveBattleAction(CampaignLevelTerms level, List<ModuleTemplateId> skeletons)
        : CampaignLevelTerms(std::move(level)), userRobotsSkeletons(std::move(skeletons)) {}
    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<SkipPveBattleAction>& record);
};

} // namespace vettle
