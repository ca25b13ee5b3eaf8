// Loads the game's real content once for all tests.
#pragma once

#include "App/GameConfiguration.h"
#include "Gameplay/Battles/FightSimulation.h"
#include "Platform/Engine/Core/Catalogue.h"
#include "Platform/Values/Format.h"
#include "Services/StaticData/GameData.h"
#include "Services/StaticData/MapData.h"
#include "Services/StaticData/StaticDataFiles.h"
#include "SharedCode/Config/SharedGameConfig.h"

#include <gtest/gtest.h>

namespace vettle {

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

    Loop loop;
};

} // namespace vettle
