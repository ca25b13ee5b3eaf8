#include "Features/Tower/TowerRoomItem.h"

#include "Gameplay/BattleViews/TowerRoom.h"
#include "Gameplay/Battles/EnemyTeam.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Services/GameServices.h"
#include "Services/Map/MapService.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

void TowerRoomItem::Show(TowerId tower, int roomIndex) {
    const PlayerModel& player = Services().backend.Player();
    const ITowerRoomConfig* const room = FindTowerRoom(player.Config(), tower, roomIndex);
    _state = GetTowerRoomState(player, tower, roomIndex);
    _isBoss = room && room->type == TowerRoomType::Boss;
    _roomNumberLabel->text = std::to_string(GetTowerRoomNumber(player.Config(), tower, roomIndex));
    const bool isLight = _state == TowerRoomState::Available && !_isBoss;
    _roomNumberLabel->color = Stage::Current().look.GetColor(isLight ? "edge" : "ink");
    _skull->SetActive(_isBoss);
    _check->SetActive(IsDone());
    _completed->SetActive(IsDone());
    _locked->SetActive(_state == TowerRoomState::Locked);
    _active->SetActive(_state == TowerRoomState::Available);
    for (RobotFigure* enemy : _enemies) enemy->SetActive(false);
    if (!room || room->waves.IsEmpty()) return;
    const Owned<TowerWave>& wave = _isBoss ? room->waves.Last() : room->waves.First();
    if (wave) _enemiesArriving.Start([&] { return ShowEnemiesAsync(SelectTowerPreview(player.Config(), *wave)); });
}

Task<> TowerRoomItem::ShowEnemiesAsync(TowerPreview preview) {
    for (int i = 0; i < std::min<int>(std::ssize(preview.enemies), _enemies.Count()); ++i) {
        const auto entry = co_await LoadTowerEnemyAsync(preview.enemies[i]);
        const auto robot = entry ? CreateEnemyRobot(*entry, Services().backend.Player().Config()) : nullptr;
        if (!robot) continue;
        Dress(_enemies[i], *robot);
        _enemies[i].SetActive(true);
    }
    ShowNearness(_nearness);
}

// Outside the middle of the list, only undefeated bosses are visible.
void TowerRoomItem::ShowNearness(float share) {
    _nearness = share;
    _frame->group.alpha = share;
    _frame->SetActive(share > 0);
    for (RobotFigure* enemy : _enemies) {
        enemy->group.alpha = _isBoss && !IsDone() ? 1 : share;
        if (_isBoss) enemy->tint = Between(_silhouette.Get(), Color{1, 1, 1, 1}, share);
    }
}

} // namespace vettle
