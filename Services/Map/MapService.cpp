#include "Services/Map/MapService.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/Format.h"
#include "Services/Map/MapResourceProvider.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Battles/CampaignBattleActions.h"
#include "SharedCode/Map/MapActions.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

void MapService::Retain(IAssetResourceContainer& resourceContainer) {
    _resources = resourceContainer.GetResourceProvider<MapResourceProvider>();
    animations.ClearAll();
}

void MapService::Release() {
    _resources = nullptr;
    _currentLevelMode = LevelModes::PVE;
    ResetNewUnlockedSector();
    ResetNewUnlockedDifficulty();
}

const MapResourceProvider& MapService::Resources() const {
    if (!_resources) throw std::logic_error("the map's data are not loaded");
    return *_resources;
}

const MapData& MapService::GetMapData() const { return _backend.Player().Map(); }
const MapStaticData& MapService::GetMapStaticData() const { return *Resources().map; }
const MapInfoStaticData& MapService::GetMapInfo() const { return *Resources().info; }
const LevelDifficultySpriteStaticData& MapService::GetLevelFrames() const { return *Resources().levelFrames; }
const GlobalMapSettingsStaticData& MapService::GetGlobalMapSettings() const { return *Resources().globalMapSettings; }

void MapService::SetCurrentMapType(MapSectorType sector) {
    if (sector != GetCurrentMapType()) (void)_backend.ExecuteAction(AssignCurrentMapSectorAction(sector));
}

void MapService::SetCurrentLevelIndex(int levelIndex) {
    if (levelIndex != GetCurrentLevelIndex()) (void)_backend.ExecuteAction(AssignCurrentMapLevelAction(levelIndex));
}

void MapService::SetMapDifficulty(MapSectorType sector, LevelDifficulty difficulty) {
    if (!GetSectorProgress(sector) || GetMapDifficulty(sector) == difficulty) return;
    if (_backend.ExecuteAction(AssignLocationDifficultyAction(sector, difficulty)) != ActionResult::Success) return;
    animations.controller.Clear();
    onDifficultyChanged.Raise(difficulty);
}

void MapService::UpdateUsedDifficulty(LevelDifficulty difficulty) {
    const SectorProgressData* const sector = GetCurrentSectorProgress();
    if (sector && sector->hardestUsedDifficulty != difficulty)
        (void)_backend.ExecuteAction(AssignHardestUsedDifficultyAction(GetCurrentMapType(), difficulty));
}

void MapService::ForceWriteUsedDifficulty(LevelDifficulty difficulty) {
    (void)_backend.ExecuteAction(AssignHardestUsedDifficultyAction(GetCurrentMapType(), difficulty, true));
}

List<Poly<PlayerReward>> MapService::CalculatePveLevelRewards(const LevelContainer& level) const {
    return CalculatePveLevelRewards(level.rewardsForWin, GetCurrentLevelIndex());
}

List<Poly<PlayerReward>> MapService::CalculatePveLevelRewards(const List<LevelReward>& rewardsForWin,
                                                              int levelIndex) const {
    return ToMetaRewards(CalculateRewards(rewardsForWin, IsFirstCompletion(levelIndex)));
}

List<Poly<PlayerReward>> MapService::CalculatePveLevelDefeatRewards(const LevelContainer& level) const {
    return ToMetaRewards(CalculateDefeatRewards(level.rewardsForDefeat));
}

List<Poly<PlayerReward>> MapService::CalculateTutorialRewards(const LevelContainer& level, bool isVictory) const {
    if (!isVictory) return CalculatePveLevelDefeatRewards(level);
    LevelPayment payment;
    for (const LevelReward& reward : level.rewardsForWin) payment[reward.type] = reward.amount;
    return ToMetaRewards(payment);
}

void MapService::ApplySagaLevelCompletion(const SagaLevelCompletedMessage& message) {
    if (!message.isVictory) return;
    SetCurrentMapType(message.sectorType);
    SetCurrentLevelIndex(message.levelIndex);
    const PveLevelCompletionResult completed = ApplyLevelCompletion({.completedLevel = message.levelIndex,
                                                                     .completedProgress = message.progress,
                                                                     .totalProgress = message.totalProgress,
                                                                     .progressDelta = message.progressDelta,
                                                                     .difficulty = message.difficulty,
                                                                     .mapType = message.sectorType,
                                                                     .rewards = message.consumedRewards});
    for (const MilestoneReward* milestone : GetCrossedMilestonesOf(completed))
        ClaimMilestoneReward(*milestone, completed);
}

Task<PveLevelCompletionResult> MapService::CompletePveLevel(MapSectorType sector, int levelIndex, int progress) {
    const LevelDifficulty difficulty = GetMapDifficulty(sector);
    const int before = GetMapLevelProgress(sector, difficulty, levelIndex);
    SetCurrentMapType(sector);
    SetCurrentLevelIndex(levelIndex);
    const bool isFirst = IsFirstCompletion();
    const std::optional<LevelContainer> level = co_await levels.GetLevelContainerAsync();
    const LevelPayment payment = level ? CalculateRewards(level->rewardsForWin, isFirst) : LevelPayment(Empty);
    (void)_backend.ExecuteAction(CompletePveLevelAction(sector, levelIndex, difficulty, progress, payment));
    co_return ApplyLevelCompletion({.completedLevel = levelIndex,
                                    .completedProgress = progress,
                                    .totalProgress = GetCurrentMapTotalProgress(difficulty),
                                    .progressDelta = GetMapLevelProgress(sector, difficulty, levelIndex) - before,
                                    .difficulty = difficulty,
                                    .mapType = sector,
                                    .rewards = ToMetaRewards(payment)});
}

PveLevelCompletionResult MapService::ApplyLevelCompletion(PveLevelCompletionResult completed) {
    completed.isNewLevel = completed.completedProgress == completed.progressDelta;
    if (completed.isNewLevel) UpdateNewUnlocks(completed);
    const std::vector<const MilestoneReward*> milestones = GetCrossedMilestonesOf(completed);
    animations.Setup(completed, milestones.empty() ? nullptr : milestones.front(), *this);
    onPveCompleted.Raise(completed);
    return completed;
}

void MapService::UpdateNewUnlocks(const PveLevelCompletionResult& completed) {
    if (const auto next = GetSectorOpenedBy(completed.mapType, completed.completedLevel, completed.difficulty)) {
        _newUnlockedSector = *next;
        onNewSectorOpened.Raise(*next);
    }
    if (const auto harder = NextDifficulty(completed.difficulty))
        if (GetProgressToUnlock(completed.mapType, *harder) == completed.totalProgress)
            _newUnlockedDifficulty = *harder;
}

std::vector<const MilestoneReward*>
MapService::GetCrossedMilestonesOf(const PveLevelCompletionResult& completed) const {
    const List<MilestoneReward>* const milestones = GetMilestones(completed.mapType, completed.difficulty);
    if (!milestones) return {};
    return GetCrossedMilestones(*milestones, GetCurrentMapTotalProgress(completed.difficulty), completed.progressDelta);
}

void MapService::ClaimMilestoneReward(const MilestoneReward& milestone, const PveLevelCompletionResult& completed) {
    List<Poly<PlayerReward>> rewards = Empty;
    for (const CurrencyData& reward : milestone.rewards) rewards.Add(ToMetaReward(reward.type, reward.amount));
    const ActionOutcome outcome = _backend.ExecuteAction(
        ClaimMapProgressRewardAction(std::move(rewards), {.source = "map_rewards",
                                                          .location = ToName(completed.mapType),
                                                          .extraInfo = ToName(completed.difficulty),
                                                          .extraValue = milestone.milestone}));
    if (outcome != ActionResult::Success)
        LogError(Format("[SagaMap] Failed to grant milestone {0} reward for {1}/{2}: {3}", milestone.milestone,
                        completed.mapType, completed.difficulty, outcome.Name()));
}

} // namespace vettle
