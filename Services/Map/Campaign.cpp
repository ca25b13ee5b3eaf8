#include "Services/Map/Campaign.h"

#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RewardKinds.h"

namespace vettle {
namespace {

LevelDifficulty GetPreviousDifficulty(LevelDifficulty difficulty) {
    return static_cast<LevelDifficulty>(static_cast<int>(difficulty) - 1);
}

int StarsOf(const SectorProgressData* sector, LevelDifficulty difficulty) {
    int stars = 0;
    if (!sector) return stars;
    for (const auto& level : sector->levelCompletionData)
        if (const auto* progress = level->GetDifficultyProgress(difficulty)) stars += progress->progress;
    return stars;
}

template <class Entry, class Value>
int PositionOf(const List<Entry>& entries, Value Entry::* member, const std::type_identity_t<Value>& value) {
    const auto found = std::ranges::find(entries, value, member);
    return found == entries.end() ? -1 : static_cast<int>(found - entries.begin());
}

template <class Entry, class Value> std::optional<Value> NextOf(const List<Entry>& entries, Value Entry::* member,
                                                                const std::type_identity_t<Value>& value) {
    const int next = PositionOf(entries, member, value) + 1;
    return next < entries.Size() ? std::optional(entries[next].*member) : std::nullopt;
}

} // namespace

std::optional<LevelDifficulty> NextDifficulty(LevelDifficulty difficulty) {
    if (difficulty == LevelDifficulty::Hard) return std::nullopt;
    return static_cast<LevelDifficulty>(static_cast<int>(difficulty) + 1);
}

const SectorProgressData* Campaign::GetSectorProgress(MapSectorType sector) const {
    return GetMapData().GetSectorProgress(sector);
}

int Campaign::IndexOf(MapSectorType sector) const {
    return PositionOf(GetMapStaticData().sectors, &MapSectorStaticData::mapSectorType, sector);
}

int Campaign::GetOpenedLevelsCount() const {
    const SectorProgressData* const sector = GetCurrentSectorProgress();
    return sector ? sector->OpenedLevelsCounter() : 1;
}

int Campaign::GetCurrentMaxUnlockedLevel() const {
    const SectorProgressData* const sector = GetCurrentSectorProgress();
    if (!sector) return 0;
    const LevelDifficulty difficulty = GetCurrentMapDifficulty();
    if (!IsDifficultyUnlocked(difficulty)) return -1;
    int last = 0;
    for (const auto& level : sector->levelCompletionData)
        if (level->GetDifficultyProgress(difficulty)) last = level->level;
    return last;
}

bool Campaign::IsLevelCompleted(int levelIndex) const {
    const SectorProgressData* const sector = GetCurrentSectorProgress();
    return sector && sector->GetLevelProgress(levelIndex);
}

bool Campaign::IsFirstCompletion(int levelIndex) const {
    return GetCurrentMapLevelProgress(GetCurrentMapDifficulty(), levelIndex) == 0;
}

int Campaign::GetCurrentMapLevelProgress(LevelDifficulty difficulty, int levelIndex) const {
    return GetMapLevelProgress(GetCurrentMapType(), difficulty, levelIndex);
}

int Campaign::GetCurrentMapTotalProgress(LevelDifficulty difficulty) const {
    return StarsOf(GetCurrentSectorProgress(), difficulty);
}

bool Campaign::WasDifficultyUsedInCurrentSector(LevelDifficulty difficulty) const {
    const SectorProgressData* const sector = GetCurrentSectorProgress();
    return difficulty == LevelDifficulty::Easy || (sector && sector->hardestUsedDifficulty >= difficulty);
}

const MapSectorStaticData* Campaign::GetSectorStaticInfo(MapSectorType sector) const {
    return FindFirst(GetMapStaticData().sectors, &MapSectorStaticData::mapSectorType, sector);
}

LevelDifficulty Campaign::GetMapDifficulty(MapSectorType sector) const {
    const SectorProgressData* const progress = GetSectorProgress(sector);
    return progress ? progress->currentDifficulty : LevelDifficulty::Easy;
}

int Campaign::GetMapLevelProgress(MapSectorType sector, LevelDifficulty difficulty, int levelIndex) const {
    const SectorProgressData* const progress = GetSectorProgress(sector);
    const LevelCompletionData* const level = progress ? progress->GetLevelProgress(levelIndex) : nullptr;
    const LevelDifficultyProgress* const stars = level ? level->GetDifficultyProgress(difficulty) : nullptr;
    return stars ? stars->progress : 0;
}

Campaign::Stars Campaign::GetMapTotalProgress(LevelDifficulty difficulty, MapSectorType sector) const {
    return {StarsOf(GetSectorProgress(sector), difficulty), GetMaxPossibleProgressForSector(sector)};
}

int Campaign::GetMaxPossibleProgressForSector(MapSectorType sector) const {
    const MapSectorStaticData* const data = GetSectorStaticInfo(sector);
    return data ? data->maxLevels * MAX_STARS_PER_LEVEL : 0;
}

int Campaign::GetMaxPossibleProgress() const {
    int levels = 0;
    for (const MapSectorStaticData& sector : GetMapStaticData().sectors) levels += sector.maxLevels;
    return levels * MAX_STARS_PER_LEVEL * static_cast<int>(ValuesOf<LevelDifficulty>().size());
}

bool Campaign::IsDifficultyUnlocked(LevelDifficulty difficulty, MapSectorType sector) const {
    if (difficulty == LevelDifficulty::Easy) return true;
    const SectorProgressData* const progress = GetSectorProgress(sector);
    if (StarsOf(progress, difficulty) > 0) return true; // stays unlocked even if the map now requires more stars
    const std::optional<int> needed = GetProgressToUnlock(sector, difficulty);
    return needed && progress && StarsOf(progress, GetPreviousDifficulty(difficulty)) >= *needed;
}

bool Campaign::IsPreviousEpisodeCompleted(MapSectorType sector) const {
    const int index = IndexOf(sector);
    if (index <= 0) return index == 0;
    const MapSectorStaticData& previous = GetMapStaticData().sectors[index - 1];
    const SectorProgressData* const progress = GetSectorProgress(previous.mapSectorType);
    if (!progress) return false;
    const auto& levels = progress->levelCompletionData;
    return (levels.IsEmpty() ? 0 : levels[levels.Size() - 1]->level) >= previous.maxLevels;
}

MapSectorType Campaign::GetLatestCompletedSector() const {
    const auto& sectors = GetMapData().sectorsData;
    if (sectors.IsEmpty()) return MapSectorType::None;
    const SectorProgressData& last = *sectors[sectors.Size() - 1];
    const MapSectorStaticData* const data = GetSectorStaticInfo(last.mapSectorType);
    if (data && last.levelCompletionData.Size() == data->maxLevels) return last.mapSectorType;
    return sectors.Size() > 1 ? sectors[sectors.Size() - 2]->mapSectorType : MapSectorType::None;
}

MapSectorsGroupType Campaign::GetSectorGroup(MapSectorType sector) const {
    for (const MapSectorsGroupStaticData& group : GetMapStaticData().groups)
        if (group.sectorTypes.Contains(sector)) return group.groupType;
    return MapSectorsGroupType::None;
}

std::optional<MapSectorsGroupType> Campaign::TryGetNextGroup(MapSectorsGroupType group) const {
    return NextOf(GetMapStaticData().groups, &MapSectorsGroupStaticData::groupType, group);
}

std::optional<MapSectorType> Campaign::GetSectorOpenedBy(MapSectorType sector, int level,
                                                         LevelDifficulty difficulty) const {
    const MapSectorStaticData* const data = GetSectorStaticInfo(sector);
    if (!data || level != data->maxLevels) return std::nullopt;
    for (const LevelDifficulty other : ValuesOf<LevelDifficulty>())
        if (other != difficulty && GetMapLevelProgress(sector, other, level) > 0) return std::nullopt;
    return TryGetNextSector(sector);
}

std::optional<MapSectorType> Campaign::TryGetNextSector(MapSectorType sector) const {
    return NextOf(GetMapStaticData().sectors, &MapSectorStaticData::mapSectorType, sector);
}

const LevelDifficultyProgressData* Campaign::GetProgressData(MapSectorType sector) const {
    return FindFirst(GetMapInfo().difficultyData, &LevelDifficultyProgressData::mapType, sector);
}

const List<MilestoneReward>* Campaign::GetMilestones(MapSectorType sector, LevelDifficulty difficulty) const {
    const LevelDifficultyProgressData* const data = GetProgressData(sector);
    const LevelProgressRewards* const rewards =
        data ? FindFirst(data->progressRewards, &LevelProgressRewards::difficulty, difficulty) : nullptr;
    return rewards ? &rewards->milestoneRewards : nullptr;
}

std::optional<int> Campaign::GetProgressToUnlock(MapSectorType sector, LevelDifficulty difficulty) const {
    const LevelDifficultyProgressData* const data = GetProgressData(sector);
    const RewardUnlockCondition* const condition =
        data ? FindFirst(data->progressToUnlock, &RewardUnlockCondition::difficulty, difficulty) : nullptr;
    return condition ? std::optional(condition->progress) : std::nullopt;
}

LevelPayment CalculateRewards(const List<LevelReward>& rewardsForWin, bool isFirstCompletion) {
    const bool paysFirst = isFirstCompletion && std::ranges::any_of(rewardsForWin, &LevelReward::firstCompletionReward);
    LevelPayment payment;
    for (const LevelReward& reward : rewardsForWin)
        if (reward.firstCompletionReward == paysFirst) payment.Add(reward.type, reward.amount);
    return payment;
}

LevelPayment CalculateDefeatRewards(const List<LevelDefeatReward>& rewardsForDefeat) {
    LevelPayment payment;
    for (const LevelDefeatReward& reward : rewardsForDefeat) payment.Add(reward.type, reward.amount);
    return payment;
}

Poly<PlayerReward> ToMetaReward(CurrenciesType type, int amount) {
    if (type == CurrenciesType::XP) return PlayerExperienceReward(amount);
    return CurrencyReward(type, amount);
}

List<Poly<PlayerReward>> ToMetaRewards(const LevelPayment& payment) {
    List<Poly<PlayerReward>> rewards = Empty;
    for (const auto& [type, amount] : payment) rewards.Add(ToMetaReward(type, amount));
    return rewards;
}

std::vector<const MilestoneReward*> GetCrossedMilestones(const List<MilestoneReward>& milestones, int total,
                                                         int gained) {
    std::vector<const MilestoneReward*> crossed;
    for (const MilestoneReward& each : milestones)
        if (total - gained < each.milestone && each.milestone <= total) crossed.push_back(&each);
    return crossed;
}

} // namespace vettle
