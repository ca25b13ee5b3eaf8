// Loads the game's real content once for all tests.
#pragma once

#include "App/GameConfiguration.h"
#include "Gameplay/Battles/FightSimulation.h"
#include "Platform/Engine/Core/Catalogue.h"
#include "Platform/Values/Format.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/StaticData/GameData.h"
#include "Services/StaticData/MapData.h"
#include "Services/StaticData/StaticDataFiles.h"
#include "SharedCode/Abilities/SkillEffects.h"
#include "SharedCode/Config/SharedGameConfig.h"

#include <gtest/gtest.h>

namespace vettle {

constexpr Fix32 Percent(int percent) { return Fix32::FromRaw(percent * 65536 / 100); }

// An ability with one effect, which it always applies. Its target gets the whole attack or health, others get half of
// it.
struct OwnAbility {
    OwnAbility(SkillType type, SkillEffectName effectName, int chance = 100) {
        effect.effectId = "own";
        effect.effectName = effectName;
        effect.duration = 2;
        effect.levelValue = {Percent(1)};
        AbilityLevelData level;
        level.typeValueMin = level.typeValueMax = Percent(100);
        level.splashValueMin = level.splashValueMax = Percent(50);
        level.effectRelativeValue = {Percent(chance)};
        level.effectLevel = {0};
        levels.abilityLevelData = {level};
        ability.abilityLevels = ConfigRef<AbilityLevelsConfig>("own", &levels);
        ability.skillType = type;
        ability.effects = {ConfigRef<EffectConfig>("own", &effect)};
    }
    OwnAbility(const OwnAbility&) = delete;

    EffectConfig effect;
    AbilityLevelsConfig levels;
    AbilityConfig ability;
    AbilityPtr container = std::make_shared<AbilityContainer>(ability, nullptr, 0);
};

struct Fights : testing::Test {
    static const SharedGameConfig& Config() {
        static const LoadedConfig config = LoadGameConfig();
        return static_cast<const SharedGameConfig&>(*config.shared);
    }
    static StaticDataFiles& Data() {
        static Catalogue catalogue;
        static const auto data = [] {
            auto files = ReadGameData();
            AddGameData(catalogue, files);
            return files;
        }();
        return *data;
    }
    static LevelContainer Level(const std::string& name, LevelDifficulty difficulty = {}) {
        const LevelStaticData& data = *Data().Find<LevelStaticData>(name);
        const LevelDifficultyStaticData& own = difficulty == LevelDifficulty::Easy     ? data.easyLevelData
                                               : difficulty == LevelDifficulty::Normal ? data.normalLevelData
                                                                                       : data.hardLevelData;
        LevelContainer level;
        level.waves = own.waves;
        level.power = own.power;
        return level;
    }
    // One robot each of earth, fire and water, as in the first battle.
    static RobotContainers Squad(int level, int rank = 0) {
        RobotContainers robots;
        for (const auto& [skeleton, set] : {std::pair{"skeleton_tank_rare", "quarry"},
                                            {"skeleton_dd_rare", "volcano"},
                                            {"skeleton_support_rare", "tide"}}) {
            std::vector<ModuleTemplateId> modules{skeleton};
            for (const char* slot : {"head", "torso", "legs", "left_hand", "right_hand"})
                modules.push_back(Format("{0}_{1}", slot, set));
            robots.push_back(CreateRobot(modules, level, rank, Config()));
        }
        return robots;
    }
    // Calls `test` in the squad's first turn. The fight ends afterwards. Robots of a higher level are faster, so the
    // squad makes the first move.
    static SimulatedFight InFight(const std::function<void(Battle&)>& test, RobotContainers opponents = Squad(10),
                                  RobotContainers squad = Squad(20)) {
        const auto player = [&](Battle& battle) {
            test(battle);
            battle.FinishStartedBattle(BattleEndResult::Defeat);
        };
        return FightSimulation({std::move(squad), {}, std::move(opponents), player}, Config(), {}).Result();
    }

    static void StunEnemies(Battle& battle, int turns) {
        for (const UnitPtr& enemy : battle.enemy->units) {
            enemy->skills.AddSkillEffect(Config().effects["stun"], {1, 1}, 0, 1);
            enemy->skills.GetSkillEffects().back()->currentDuration = turns;
        }
    }
    // Skips turns of the player's other robots.
    static void SkipUntilTurnOf(const UnitPtr& robot, Battle& battle) {
        for (int i = 0; i < BattleTeam::MaxUnits && battle.currentRobot != robot; ++i) battle.SkipTurn();
    }

    Loop loop;
};

} // namespace vettle
