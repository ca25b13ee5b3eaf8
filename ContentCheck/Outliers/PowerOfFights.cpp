#include "ContentCheck/Outliers/PowerOfFights.h"

#include "ContentCheck/Mistakes.h"
#include "Services/StaticData/BattleData.h"
#include "Services/StaticData/StaticDataFiles.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Power/PowerCalculators.h"
#include "SharedCode/Robots/NPCCharacteristics.h"
#include "SharedCode/Towers/TowerConfigs.h"

namespace vettle {
namespace {

struct Enemy {
    Text id;
    int level;
    ElementType element;
};
using Enemies = std::vector<Enemy>; // of all waves

class PowerCheck {
public:
    PowerCheck(const SharedGameConfig& config, StaticDataFiles& data) : _config(config), _data(data) {}

    // Returns the message, or an empty text if the power may be right.
    std::string Compare(int displayedPower, const Enemies& enemies) {
        constexpr double kMaxPowerRatio = 2; // today's fights differ by a factor of at most 1.4
        const double expected = EstimateSquadPower(enemies);
        if (expected <= 0 ||
            (displayedPower <= kMaxPowerRatio * expected && displayedPower * kMaxPowerRatio >= expected))
            return {};
        return Format("players read the power {0}, but the enemies are worth about {1}: Content/Config/README.md "
                      "explains how to measure the power",
                      displayedPower, std::lround(expected / 50) * 50);
    }

private:
    // Estimates the power of a squad that wins every second fight, by a formula that fits today's fights: several
    // enemies are weaker than one enemy with their total power. Returns 0 if an enemy has no valid values, which other
    // checks report.
    double EstimateSquadPower(const Enemies& enemies) {
        double sum = 0;
        for (const Enemy& enemy : enemies) {
            const double power = Rate(enemy);
            if (power <= 0) return 0;
            sum += power;
        }
        return enemies.empty() ? 0 : 1.2 * sum / std::pow(enemies.size(), 0.4);
    }

    double Rate(const Enemy& enemy) {
        const auto* const look = _data.Find<EnemyStaticData>(enemy.id);
        const NPCCharacteristics* const npc = _config.npcs.Find(NPCTemplateId(enemy.id));
        const bool isKnown = look && npc && !npc->levelCharacteristics.IsEmpty() && enemy.level >= 0 &&
                             enemy.level <= npc->levelCharacteristics.Last()->level;
        if (!isKnown) return 0;
        const auto [rated, isNew] = _powers.try_emplace({enemy.id.String(), enemy.level, enemy.element});
        if (isNew) {
            std::vector<AbilityId> abilities;
            for (const auto& ability : look->abilityStaticData) abilities.emplace_back(ability->id);
            rated->second = GetNpcPower(npc->templateId, enemy.level, abilities, enemy.element, _config).ToFloat();
        }
        return rated->second;
    }

    const SharedGameConfig& _config;
    StaticDataFiles& _data;
    std::map<std::tuple<std::string, int, ElementType>, double> _powers;
};

Enemies EnemiesIn(const LevelDifficultyStaticData& fight) {
    Enemies enemies;
    for (const LevelWaveStaticData& wave : fight.waves)
        for (const UnitLevelData& enemy : wave.entities)
            enemies.push_back({enemy.unit.Key(), enemy.level, enemy.elementType});
    return enemies;
}

Enemies EnemiesIn(const ITowerRoomConfig& room) {
    Enemies enemies;
    for (const auto& wave : room.waves)
        for (const auto& enemy : wave->enemies)
            if (enemy) enemies.push_back({enemy->templateValue.Key(), enemy->level, enemy->element});
    return enemies;
}

} // namespace

void CompareFightPowers(const SharedGameConfig& config, StaticDataFiles& data, Mistakes& mistakes) {
    constexpr std::size_t kMaxNotes = 3;
    const std::size_t before = mistakes.notes.size();
    PowerCheck check(config, data);
    const auto compareLevel = [&](const std::string& path, const LevelDifficultyStaticData& fight) {
        if (const std::string problem = check.Compare(fight.power, EnemiesIn(fight)); !problem.empty())
            mistakes.NoteIn<LevelStaticData>(path + "/power", problem);
    };
    for (const auto& [name, level] : data.All<LevelStaticData>()) {
        compareLevel(name.String() + "/easyLevelData", level.easyLevelData);
        compareLevel(name.String() + "/normalLevelData", level.normalLevelData);
        compareLevel(name.String() + "/hardLevelData", level.hardLevelData);
    }
    const auto compareRooms = [&](const char* table, const auto& rooms) {
        for (const ITowerRoomConfig& room : rooms)
            if (const std::string problem = check.Compare(room.power, EnemiesIn(room)); !problem.empty())
                mistakes.Note(table, Text(std::to_string(room.RoomIdValue())), problem, "Power");
    };
    compareRooms("GeneralTowerRooms", config.generalTowerRooms);
    compareRooms("RockTowerRooms", config.rockTowerRooms);
    compareRooms("PaperTowerRooms", config.paperTowerRooms);
    compareRooms("ScissorTowerRooms", config.scissorTowerRooms);
    const std::size_t found = mistakes.notes.size() - before;
    if (found <= kMaxNotes) return;
    mistakes.notes.resize(before + kMaxNotes);
    mistakes.notes.push_back(Format(
        "{0} more fights have a wrong power. Most likely a change in NPCs, Abilities or Effects concerns many enemies",
        found - kMaxNotes));
}

} // namespace vettle
