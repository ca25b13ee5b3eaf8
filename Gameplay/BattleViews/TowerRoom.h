#pragma once

#include "Gameplay/BattleViews/Battleground.h"
#include "Gameplay/BattleViews/EnemyFigure.h"
#include "Platform/Engine/Core/Waits.h"
#include "Services/StaticData/BattleData.h"
#include "Services/Towers/Towers.h"

namespace vettle {

// A room of a tower, with its waiting enemies. Each room has its own layout in Content/Layouts/TowerRoom.
class TowerRoom : public Battleground {
public:
    static constexpr float height = 1512; // including ceiling and floor; more than any window shows

    // Replaces the enemies. Returns false if one of them can't be loaded.
    Task<bool> ShowEnemiesAsync(TowerPreview preview);
    void HideEnemies();

private:
    void OnCreated() override;
    Task<bool> LoadEnemiesAsync(TowerPreview preview);
    const PartList<View>& GetPlaces(TowerPreviewPreset preset) const;

    PartList<View> _soloGeneral{this, "soloGeneral", 1};
    PartList<View> _twoGeneral{this, "twoGeneral", 2};
    PartList<View> _threeGeneral{this, "threeGeneral", 3};
    PartList<View> _soloLarge{this, "soloLarge", 1};
    PartList<View> _generalLarge{this, "generalLarge", 2};
    PartList<View> _soloBoss{this, "soloBoss", 1};
    PartList<Image> _spinners{this, "spinners", 3}; // mark the places of enemies that are still loading
    PartList<EnemyFigure> _enemies{this, "enemies", 3};
    Latest _enemyLoading;
};

// The enemy as it appears in a battle. Empty if its data is missing.
Task<std::optional<UnitLevelData>> LoadTowerEnemyAsync(const TowerEnemy* enemy);

} // namespace vettle
