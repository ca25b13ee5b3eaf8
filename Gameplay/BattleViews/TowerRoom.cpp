#include "Gameplay/BattleViews/TowerRoom.h"

#include "Gameplay/BattleViews/UnitPlaces.h"
#include "Services/Events/EventService.h"
#include "Services/GameServices.h"
#include "Services/Map/MapService.h"
#include "Services/Robots/RobotContainer.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "UI/Windows/UIService.h"

namespace vettle {

Task<std::optional<UnitLevelData>> LoadTowerEnemyAsync(const TowerEnemy* enemy) {
    return Services().map.levels.LoadEnemyAsync(NPCTemplateId(enemy->templateValue.Key()), enemy->level,
                                                enemy->element);
}

void TowerRoom::OnCreated() {
    for (EnemyFigure* enemy : _enemies)
        Listen(enemy->clicked, [](const std::shared_ptr<RobotContainer>& robot) {
            if (Services().ui.IsTopWindow(UIId::TowerMenuWindow))
                Services().events.Raise(EventType::OnClickedUnit{robot->Id(), robot});
        });
    HideEnemies();
}

void TowerRoom::HideEnemies() {
    _enemyLoading.End();
    for (EnemyFigure* enemy : _enemies) enemy->SetActive(false);
    for (Image* spinner : _spinners) spinner->SetActive(false);
}

const PartList<View>& TowerRoom::GetPlaces(TowerPreviewPreset preset) const {
    using enum TowerPreviewPreset;
    switch (preset) {
    case TwoGeneral: return _twoGeneral;
    case ThreeGeneral: return _threeGeneral;
    case SoloLarge: return _soloLarge;
    case GeneralLarge: return _generalLarge;
    case SoloBoss: return _soloBoss;
    default: return _soloGeneral;
    }
}

Task<bool> TowerRoom::ShowEnemiesAsync(TowerPreview preview) {
    HideEnemies();
    return _enemyLoading.Start([&] { return LoadEnemiesAsync(std::move(preview)); });
}

// All enemies appear together, so that the player never sees half a wave.
Task<bool> TowerRoom::LoadEnemiesAsync(TowerPreview preview) {
    const PartList<View>& places = GetPlaces(preview.preset);
    const int count = std::min<int>(places.Count(), std::ssize(preview.enemies));
    for (int i = 0; i < count; ++i) {
        _spinners[i].SetLocalPosition(places[i].LocalPosition() + Vector3(0, 150));
        _spinners[i].SetActive(true);
    }
    std::vector<UnitLevelData> entries;
    for (int i = 0; i < count; ++i)
        if (auto entry = co_await LoadTowerEnemyAsync(preview.enemies[i])) entries.push_back(*entry);
    if (std::ssize(entries) < count) co_return false; // the spinners stay visible
    for (int i = 0; i < count; ++i) {
        _spinners[i].SetActive(false);
        const Vector2 offset = Vector2(entries[i].unit->towerPreviewOffset) * kUnitsPerMetre;
        _enemies[i].SetLocalPosition(places[i].LocalPosition() + Vector3(offset));
        _enemies[i].Show(entries[i], places[i].scale->x);
        _enemies[i].ShowName(true);
        _enemies[i].ShowArrival();
    }
    std::vector<EnemyFigure*> fromBehind(_enemies.begin(), _enemies.end());
    std::ranges::stable_sort(fromBehind, std::greater(),
                             [](const EnemyFigure* each) { return each->LocalPosition().y; });
    for (int i = 0; i < std::ssize(fromBehind); ++i) fromBehind[i]->SetSiblingIndex(i);
    co_return true;
}

} // namespace vettle
