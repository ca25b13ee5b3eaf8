#include "SharedCode/Battles/CampaignBattleActions.h"

#include "Platform/Records/Record.h"
#include "Platform/Values/Wrapping.h"
#include "SharedCode/Battles/BattleModeConfig.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Map/MapData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

int CampaignLevelTerms::GetLevelProgress(const PlayerModel& player) const {
    const SectorProgressData* sector = player.Map().GetSectorProgress(sectorType);
    const LevelCompletionData* level = sector ? sector->GetLevelProgress(levelIndex) : nullptr;
    const LevelDifficultyProgress* stars = level ? level->GetDifficultyProgress(difficulty) : nullptr;
    return stars ? stars->progress : 0;
}

static int GetSectorTotalProgress(const PlayerModel& player, const CampaignLevelTerms& terms) {
    const SectorProgressData* sector = player.Map().GetSectorProgress(terms.sectorType);
    if (!sector) return 0;
    int stars = 0;
    for (const Owned<LevelCompletionData>& level : sector->levelCompletionData)
        if (const auto* progress = level->GetDifficultyProgress(terms.difficulty))
            stars = WrappingAdd(stars, progress->progress);
    return stars;
}

// Null if the configuration has no price. Then no campaign battle can start.
static const MetaResourcePrice* FindChallengePrice(const PlayerModel& player) {
    const Owned<MetaResourcePrice>& price = player.Config().globalOptions->sagaChallengePrice;
    return price && price->resource && price->amount >= 1 ? &*price : nullptr;
}

SagaActiveBattle::SagaActiveBattle(const PlayerModel& player, CampaignLevelTerms terms)
    : CampaignLevelTerms(std::move(terms)) {
    battleModeConfig = player.Config().battleModesConfig.Find(LevelModes::PVE);
}

bool SagaActiveBattle::IsStartPossible(const PlayerModel& player, int levelIndex) {
    const MetaResourcePrice* price = FindChallengePrice(player);
    return levelIndex >= 0 && price && price->IsEnough(player);
}

bool SagaActiveBattle::IsSkipPossible(const PlayerModel& player, const CampaignLevelTerms& level) {
    return FindSkippableMode(player, LevelModes::PVE) && level.GetLevelProgress(player) >= MaxStars;
}

RewardSource SagaActiveBattle::SourceOf(const CampaignLevelTerms& level, Text name) {
    return {std::move(name), ToName(level.sectorType), ToName(level.difficulty), level.levelIndex};
}

bool SagaActiveBattle::TryConsumeStartPrice(PlayerModel& player) const {
    const MetaResourcePrice* price = FindChallengePrice(player);
    return price && price->TrySpend(player, SourceOf(*this, "battle_enter"));
}

List<Poly<PlayerReward>> SagaActiveBattle::GrantRewards(PlayerModel& player, bool isVictory) {
    static const List<Poly<PlayerReward>> none;
    const std::array<const List<Poly<PlayerReward>>*, 4> byStars{&none, &rewardsOneStar, &rewardsTwoStars,
                                                                 &rewardsThreeStars};
    const bool areStarsValid = progress >= 0 && progress <= MaxStars;
    const List<Poly<PlayerReward>>& rewards = !isVictory      ? rewardsDefeat
                                              : areStarsValid ? *byStars[static_cast<std::size_t>(progress)]
                                                              : none;
    List<Poly<PlayerReward>> consumed = Empty;
    for (const Poly<PlayerReward>& reward : rewards) {
        if (!reward) continue;
        reward->Consume(player, SourceOf(*this, "battle"));
        consumed.Add(reward);
    }
    return consumed;
}

void SagaActiveBattle::DoFinish(PlayerModel& player, bool isVictory) {
    if (isVictory) player.Map().CompleteLevel(sectorType, levelIndex, difficulty, progress);
}

static ActionOutcome CheckStart(const PlayerModel& player, const List<ModuleTemplateId>& skeletons, int levelIndex) {
    if (!IsSquadChoiceValid(skeletons)) return ActionResult::InvalidRobotsProvided;
    if (!player.Config().battleModesConfig.ContainsKey(LevelModes::PVE) ||
        !SagaActiveBattle::IsStartPossible(player, levelIndex))
        return ActionResult::StartConditionsValidationFailed;
    return ActionResult::Success;
}

ActionOutcome StartPveBattleAction::Execute(PlayerModel& player, bool commit) const {
    if (const auto refused = CheckStart(player, userRobotsSkeletons, levelIndex); refused != ActionResult::Success)
        return refused;
    if (!commit) return ActionResult::Success;

    SagaActiveBattle battle(player, *this);
    if (!battle.TryStart(player, userRobotsSkeletons)) return PlatformResult::UnknownError;
    player.battleData->SetActiveBattle(std::move(battle), player.Log());
    return ActionResult::Success;
}

static SagaLevelCompletedMessage MakeCompletedMessage(const PlayerModel& player, const CampaignLevelTerms& level,
                                                      int previousProgress, int progress, BattleResult result) {
    return {.sectorType = level.sectorType,
            .levelIndex = level.levelIndex,
            .difficulty = level.difficulty,
            .progress = progress,
            .isVictory = result.isVictory,
            .previousProgress = previousProgress,
            .progressDelta = WrappingSubtract(level.GetLevelProgress(player), previousProgress),
            .totalProgress = GetSectorTotalProgress(player, level),
            .consumedRewards = std::move(result.consumedRewards)};
}

ActionOutcome FinishPveBattleAction::Execute(PlayerModel& player, bool commit) const {
    const bool areStarsValid = isPlayerWinner ? progress >= 1 && progress <= SagaActiveBattle::MaxStars : progress == 0;
    if (!areStarsValid) return ActionResult::InvalidProgressProvided;
    auto* battle = player.battleData->activeBattle.As<SagaActiveBattle>();
    if (!battle) return ActionResult::ActiveBattleTypesMismatch;
    if (!commit) return ActionResult::Success;

    battle->progress = progress;
    const int previousProgress = battle->GetLevelProgress(player);
    BattleResult result = battle->TryFinish(player, isPlayerWinner).value_or(BattleResult{isPlayerWinner});
    SagaLevelCompletedMessage message =
        MakeCompletedMessage(player, *battle, previousProgress, progress, std::move(result));
    player.battleData->DeleteCurrentBattle();
    player.Publish(std::move(message));
    return ActionResult::Success;
}

ActionOutcome SkipPveBattleAction::Execute(PlayerModel& player, bool commit) const {
    if (const auto refused = CheckStart(player, userRobotsSkeletons, levelIndex); refused != ActionResult::Success)
        return refused;
    if (!SagaActiveBattle::IsSkipPossible(player, *this)) return ActionResult::SkipConditionsValidationFailed;
    if (!commit) return ActionResult::Success;

    SagaActiveBattle battle(player, *this);
    battle.progress = SagaActiveBattle::MaxStars;
    const int previousProgress = GetLevelProgress(player);
    auto result = battle.TryResolveBySkip(player, userRobotsSkeletons, player.battleData->NextRoll());
    if (!result) return PlatformResult::UnknownError;
    const int progress = result->isVictory ? SagaActiveBattle::MaxStars : 0;
    player.Publish(MakeCompletedMessage(player, *this, previousProgress, progress, std::move(*result)));
    return ActionResult::Success;
}

template <class T> static void DescribeTerms(Record<T>& record, int firstTag, std::span<const char* const, 8> names) {
    record.Member(firstTag, names[0], &T::sectorType);
    record.Member(firstTag + 1, names[1], &T::levelIndex);
    record.Member(firstTag + 2, names[2], &T::difficulty);
    // Actions have the tag of the robots before the rewards.
    const int rewards = firstTag + (std::derived_from<T, PlayerAction> ? 4 : 3);
    record.Member(rewards, names[3], &T::rewardsOneStar);
    record.Member(rewards + 1, names[4], &T::rewardsTwoStars);
    record.Member(rewards + 2, names[5], &T::rewardsThreeStars);
    record.Member(rewards + 3, names[6], &T::rewardsDefeat);
    record.Member(rewards + 4, names[7], &T::opponentPower);
}

static constexpr std::array<const char*, 8> kBattleNames{"SectorType",     "LevelIndex",      "Difficulty",
                                                         "RewardsOneStar", "RewardsTwoStars", "RewardsThreeStars",
                                                         "RewardsDefeat",  "OpponentPower"};
static constexpr std::array<const char*, 8> kActionNames{"_sectorType",     "_levelIndex",      "_difficulty",
                                                         "_rewardsOneStar", "_rewardsTwoStars", "_rewardsThreeStars",
                                                         "_rewardsDefeat",  "_opponentPower"};

void SagaActiveBattle::Describe(Record<SagaActiveBattle>& record) {
    record.Base<ActiveBattleBase>().Code(3);
    DescribeTerms(record, 51, kBattleNames);
}

void StartPveBattleAction::Describe(Record<StartPveBattleAction>& record) {
    record.Code(184);
    DescribeTerms(record, 1, kActionNames);
    record.Member(4, "_userRobotsSkeletons", &StartPveBattleAction::userRobotsSkeletons);
}

void FinishPveBattleAction::Describe(Record<FinishPveBattleAction>& record) {
    record.Code(185);
    record.Member(1, "_isPlayerWinner", &FinishPveBattleAction::isPlayerWinner);
    record.Member(2, "_progress", &FinishPveBattleAction::progress);
}

void SkipPveBattleAction::Describe(Record<SkipPveBattleAction>& record) {
    record.Code(188);
    DescribeTerms(record, 1, kActionNames);
    record.Member(4, "_userRobotsSkeletons", &SkipPveBattleAction::userRobotsSkeletons);
}

} // namespace vettle
