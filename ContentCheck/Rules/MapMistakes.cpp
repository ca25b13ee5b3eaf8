#include "ContentCheck/Rules/MapMistakes.h"

#include "ContentCheck/Mistakes.h"
#include "Gameplay/Battles/BattleTeam.h"
#include "Services/StaticData/BattleData.h"
#include "Services/StaticData/MapData.h"
#include "Services/StaticData/StaticDataFiles.h"
#include "Services/Towers/Towers.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/GrowthFunds/GrowthFundConfigs.h"
#include "SharedCode/Robots/NPCCharacteristics.h"

namespace vettle {
namespace {

constexpr int kMaxEnemyLevel = 99;
constexpr int kStarsOfLevel = 3;

constexpr std::array kFights{std::pair("easyLevelData", &LevelStaticData::easyLevelData),
                             std::pair("normalLevelData", &LevelStaticData::normalLevelData),
                             std::pair("hardLevelData", &LevelStaticData::hardLevelData)};

void CheckFight(const LevelDifficultyStaticData& fight, const std::string& path, const SharedGameConfig& config,
                Mistakes& mistakes) {
    const auto report = [&](const std::string& where, const std::string& what) {
        mistakes.AddIn<LevelStaticData>(path + where, what);
    };
    if (fight.waves.IsEmpty()) report("", "no enemies, so players win the fight at once");
    for (int wave = 0; wave < fight.waves.Size(); ++wave) {
        const List<UnitLevelData>& enemies = fight.waves[wave].entities;
        const std::string place = Format("/waves/{0}", wave);
        if (enemies.IsEmpty()) report(place, "the wave has no enemies");
        int places = 0; // taken so far
        for (int i = 0; i < enemies.Size(); ++i) {
            const EnemyStaticData* const enemy = enemies[i].unit.Get();
            if (!enemy) continue; // reported elsewhere
            const std::string where = Format("{0}/entities/{1}/unit", place, i);
            if (!config.npcs.ContainsKey(NPCTemplateId(enemy->id)))
                report(where, Format("{0} can't appear: no row in Config/NPCs.csv", enemy->id));
            if (places >= BattleTeam::MaxUnits)
                report(
                    where,
                    Format(
                        "{0} can't appear: the enemies before take all {1} places (a big one takes two, a boss three)",
                        enemy->id, BattleTeam::MaxUnits));
            places += std::max(enemy->size, 1);
        }
        for (int i = 0; i < enemies.Size(); ++i)
            if (enemies[i].level < 1 || enemies[i].level > kMaxEnemyLevel)
                report(Format("{0}/entities/{1}/level", place, i),
                       Format("enemies have a level from 1 to {0}, not {1}", kMaxEnemyLevel, enemies[i].level));
    }
}

void CheckLevels(const MapSectorStaticData& sector, int index, const SharedGameConfig& config, StaticDataFiles& data,
                 Mistakes& mistakes) {
    for (int number = 1; number <= sector.maxLevels; ++number) {
        const std::string name = Format("{0}_{1}", sector.mapSectorType, number);
        const auto* const level = data.Find<LevelStaticData>(Text(name));
        if (!level)
            return mistakes.AddIn<MapStaticData>(Format("sectors/{0}", index), "LevelStaticData.json has no " + name);
        for (const auto& [member, fight] : kFights) CheckFight(level->*fight, name + "/" + member, config, mistakes);
    }
}

void CheckMilestones(const LevelProgressRewards& track, const std::string& path, int stars, Mistakes& mistakes) {
    if (track.milestoneRewards.IsEmpty()) mistakes.AddIn<MapInfoStaticData>(path, "there are no milestones");
    for (int i = 0; i < track.milestoneRewards.Size(); ++i) {
        const MilestoneReward& milestone = track.milestoneRewards[i];
        const std::string place = Format("{0}/milestoneRewards/{1}", path, i);
        if (milestone.rewards.IsEmpty()) mistakes.AddIn<MapInfoStaticData>(place, "the milestone has no reward");
        if (i > 0 && milestone.milestone <= track.milestoneRewards[i - 1].milestone)
            mistakes.AddIn<MapInfoStaticData>(place,
                                              Format("{0} stars stand after {1}, but milestones must rise",
                                                     milestone.milestone, track.milestoneRewards[i - 1].milestone));
        if (milestone.milestone < 1 || milestone.milestone > stars)
            mistakes.AddIn<MapInfoStaticData>(
                place, Format("{0} stars are needed, but the sector has {1}", milestone.milestone, stars));
    }
}

// The map of a sector needs a name and milestones for each difficulty. It also needs a condition to unlock each
// difficulty except the first.
void CheckDifficulties(const MapSectorStaticData& sector, StaticDataFiles& data, Mistakes& mistakes) {
    const MapInfoStaticData& info = data.Get<MapInfoStaticData>();
    const int stars = sector.maxLevels * kStarsOfLevel;
    const auto row =
        std::ranges::find(info.difficultyData, sector.mapSectorType, &LevelDifficultyProgressData::mapType);
    if (row == info.difficultyData.end())
        return mistakes.AddIn<MapInfoStaticData>("difficultyData",
                                                 Format("no row for the sector {0}", sector.mapSectorType));
    const std::string path = Format("difficultyData/{0}", row - info.difficultyData.begin());
    for (int i = 0; i < row->progressToUnlock.Size(); ++i)
        if (const int asked = row->progressToUnlock[i].progress; asked < 0 || asked > stars)
            mistakes.AddIn<MapInfoStaticData>(Format("{0}/progressToUnlock/{1}", path, i),
                                              Format("{0} stars are needed, but the sector has {1}", asked, stars));
    for (const LevelDifficulty difficulty : ValuesOf<LevelDifficulty>()) {
        const auto require = [&](const auto& rows, const char* what) {
            const auto found = std::ranges::find(rows, difficulty, [](const auto& each) { return each.difficulty; });
            if (found == rows.end())
                mistakes.AddIn<MapInfoStaticData>(path, Format("{0} has no {1}", difficulty, what));
            return found;
        };
        if (difficulty != ValuesOf<LevelDifficulty>().front()) require(row->progressToUnlock, "condition to unlock");
        require(info.difficultyCaptions, "name");
        const auto track = require(row->progressRewards, "milestones");
        if (track != row->progressRewards.end())
            CheckMilestones(*track, Format("{0}/progressRewards/{1}", path, track - row->progressRewards.begin()),
                            stars, mistakes);
    }
}

void CheckStories(const MapSectorStaticData& sector, StaticDataFiles& data, Mistakes& mistakes) {
    const std::string name = ToName(sector.mapSectorType);
    const auto* const stories = data.Find<MapSectorNarrativesStaticData>(Text(name));
    if (!stories) return; // reported by `CheckSectors`
    for (const MapDifficultyNarratives& difficulty : stories->allDifficultiesNarratives)
        for (const MapLevelNarratives& level : difficulty.levelsNarratives) {
            if (level.levelIndex < 1 || level.levelIndex > sector.maxLevels)
                mistakes.AddIn<MapSectorNarrativesStaticData>(
                    name, Format("a story belongs to level {0}, but the sector has {1} levels", level.levelIndex,
                                 sector.maxLevels));
            for (const MapDialogue& dialogue : level.dialogues)
                if (dialogue.narrative && stories->TryGetDialogue(difficulty.difficulty, dialogue.type,
                                                                  level.levelIndex) != dialogue.narrative.Get())
                    mistakes.AddIn<MapSectorNarrativesStaticData>(
                        name, Format("level {0} never tells {1}: it is a film, or an earlier row takes its place",
                                     level.levelIndex, dialogue.narrative.Key()));
        }
}

void CheckDialogues(StaticDataFiles& data, Mistakes& mistakes) {
    for (const auto& [name, story] : data.All<NarrativeStaticData>())
        if (story.dialogues.IsEmpty() && story.clip.IsEmpty())
            mistakes.AddIn<NarrativeStaticData>(name.String(), "the story has neither dialogues nor a film");
        else if ((story.narrativeType == NarrativeType::Video) == story.clip.IsEmpty())
            mistakes.AddIn<NarrativeStaticData>(name.String() + "/narrativeType",
                                                "a Video needs a clip, and other types must have none");
}

// Players who have bought a fund must be able to reach all its milestones.
void CheckFunds(const SharedGameConfig& config, const List<MapSectorStaticData>& sectors, Mistakes& mistakes) {
    int stars = 0;
    for (const MapSectorStaticData& sector : sectors)
        stars += sector.maxLevels * kStarsOfLevel * static_cast<int>(ValuesOf<LevelDifficulty>().size());
    for (const GrowthFundConfig& fund : config.growthFunds) {
        const GrowthFundMilestonesConfig* const rewards = fund.milestonesConfig.Get();
        if (fund.IsDeleted() || !rewards) continue; // a missing row is reported elsewhere
        const auto* const tower = fund.mode.As<TowerGrowthFundModeLink>();
        const int maxRequirement = tower ? GetTowerRoomCount(config, tower->towerId) : stars;
        for (const Owned<GrowthFundMilestone>& milestone : rewards->milestones)
            if (milestone->requirement > maxRequirement)
                mistakes.Add("GrowthFundMilestones", rewards->growthFundMilestonesId.AsText(),
                             Format("the milestone needs {0} of {1} {2}", milestone->requirement, maxRequirement,
                                    tower ? "rooms" : "stars"),
                             "Milestones[].Requirement", std::to_string(milestone->requirement));
    }
}

} // namespace

void FindMapMistakes(const SharedGameConfig& config, StaticDataFiles& data, Mistakes& mistakes) {
    CheckDialogues(data, mistakes);
    const List<MapSectorStaticData>& sectors = data.Get<MapStaticData>().sectors;
    CheckFunds(config, sectors, mistakes);
    for (int i = 0; i < sectors.Size(); ++i) {
        CheckLevels(sectors[i], i, config, data, mistakes);
        CheckDifficulties(sectors[i], data, mistakes);
        CheckStories(sectors[i], data, mistakes);
    }
}

} // namespace vettle
