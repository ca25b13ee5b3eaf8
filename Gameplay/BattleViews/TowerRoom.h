#pragma once

#include "Gameplay/BattleViews/Battleground.h"
#include "Gameplay/BattleViews/EnemyFigure.h"
#include "Platform/Engine/Core/Waits.h"
#include "Services/StaticData/BattleData.h"
#include "Services/Towers/Towers.h"

namespace vettle {

// A room of a tower: its walls, and the places where its enemies wait for the player. Each has a layout of its own, in
// Content/Layouts/TowerRoom.
class TowerRoom : public Battleground {
public:
    static constexpr float height = 1512; // with its ceiling and floor: more than any window shows

    // In place of those who stood there. Ends when they all stand there; false if one of them can't.
    Task<bool> ShowEnemiesAsync(TowerPreview preview);
    void HideEnemies();

private:
    void OnCreated() override;
    Task<bool> LoadEnemiesAsync(TowerPreview preview);
    const PartList<View>& PlacesOf(TowerPreviewPreset preset) const;

    PartList<View> _soloGeneral{this, "soloGeneral", 1};
    PartList<View> _twoGeneral{this, "twoGeneral", 2};
    PartList<View> _threeGeneral{this, "threeGeneral", 3};
    PartList<View> _soloLarge{this, "soloLarge", 1};
    PartList<View> _generalLarge{this, "generalLarge", 2};
    PartList<View> _soloBoss{this, "soloBoss", 1};
    PartList<Image> _spinners{this, "spinners", 3}; // where somebody is awaited
    PartList<EnemyFigure> _enemies{this, "enemies", 3};
    Latest _arriving;
};

// As he stands in a battle. Empty when nobody has drawn him.
Task<std::optional<UnitLevelData>> LoadTowerEnemyAsync(const TowerEnemy* enemy);

} // namespace vettle
