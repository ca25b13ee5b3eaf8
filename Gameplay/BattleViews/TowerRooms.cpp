#include "Gameplay/BattleViews/TowerRooms.h"

#include "Gameplay/BattleViews/BattleTemplates.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Records/TypeOf.h"
#include "Services/Assets/AssetLoaderService.h"
#include "Services/Battles/ITowerService.h"
#include "Services/Events/EventService.h"
#include "Services/GameServices.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

constexpr Duration kSlideDuration = Seconds(0.4);

TemplateId GetTowerRoomTemplate(const TowerId& tower, TowerRoomType type) {
    const auto environment = Services().assetLoader.LoadNow<TowerEnvironmentStaticData>(
        TypeName<TowerEnvironmentStaticData>() + "/" + tower.String());
    if (!environment) return {};
    return TemplateId(environment->levelEnvironment.String() + (type == TowerRoomType::Boss ? "Boss" : ""));
}

TowerRooms::TowerRooms(Node& scene, const ITowerService& towers)
    : Attachment(scene), _scene(static_cast<BattleScene&>(scene)) {
    Listen<&TowerRooms::OnRoomChanged>(Services().events.On<EventType::OnTowerRoomChanged>());
    _room = dynamic_cast<TowerRoom*>(_scene.GetBattleground());
    if (const auto chosen = towers.TryGetCurrentSelection())
        OnRoomChanged({.towerId = TowerId(chosen->towerId), .roomIndex = chosen->roomIndex, .waveIndex = {}});
}

void TowerRooms::OnRoomChanged(const EventType::OnTowerRoomChanged& event) {
    const SharedGameConfig& config = Services().backend.Player().Config();
    const ITowerRoomConfig* const row = FindTowerRoom(config, event.towerId, event.roomIndex);
    if (!row) return;
    if (_tower != event.towerId || _roomIndex != event.roomIndex) {
        const bool isFirst = std::exchange(_tower, event.towerId).IsNull();
        const int before = std::exchange(_roomIndex, event.roomIndex);
        if (!isFirst || !_room) Enter(*row, event.roomIndex < before);
    }
    const int wave = event.waveIndex.value_or(0);
    _preview.Start([&] { return ShowEnemiesAsync(row, wave); });
}

// For a lower room, the rooms move up. If the player chooses again during the ride, the movement continues from the
// current position.
void TowerRooms::Enter(const ITowerRoomConfig& row, bool isLower) {
    auto* const next = InstantiateBattleTemplate<TowerRoom>(GetTowerRoomTemplate(_tower, row.type), _scene);
    if (!next) return; // the catalogue has logged the error; the enemies appear in the current room
    next->SetSiblingIndex(0);
    if (_leaving) _leaving->Destroy();
    _leaving = std::exchange(_room, Handle<TowerRoom>(*next));
    _scene.SetBattleground(*next);
    if (!_leaving) return;
    const float distance = isLower ? TowerRoom::height : -TowerRoom::height;
    const float start = _leaving->LocalPosition().y;
    next->SetLocalPosition({0, start - distance, 0});
    Sequence ride;
    ride.Append(MoveLocalTo(*_leaving, {0, distance, 0}, kSlideDuration).With(Ease::InOutQuad));
    ride.Join(MoveLocalTo(*next, {}, kSlideDuration).With(Ease::InOutQuad));
    _slide.Start(ride, {.onCompleted = [this] { FinishSlide(); }});
}

void TowerRooms::FinishSlide() {
    _slide.Kill();
    if (_leaving) std::exchange(_leaving, {})->Destroy();
    if (_room) _room->SetLocalPosition({});
}

// Waits until the end of the frame, so that of several choices only the last one is loaded.
Task<> TowerRooms::ShowEnemiesAsync(const ITowerRoomConfig* row, int wave) {
    _areEnemiesShown = false;
    changed.Raise();
    co_await EndOfFrame();
    const Owned<TowerWave>* const shown = wave < row->waves.Size() ? &row->waves[wave] : nullptr;
    const TowerPreview preview =
        shown && *shown ? SelectTowerPreview(Services().backend.Player().Config(), **shown) : TowerPreview{};
    _areEnemiesShown = !_room || co_await _room->ShowEnemiesAsync(preview);
    changed.Raise();
    if (_areEnemiesShown) _loadingAhead.Start([this] { return LoadNextRoomAsync(); });
}

// Loads the enemies of the next room, where most players go next.
Task<> TowerRooms::LoadNextRoomAsync() const {
    const SharedGameConfig& config = Services().backend.Player().Config();
    const ITowerRoomConfig* const next = FindTowerRoom(config, _tower, _roomIndex + 1);
    if (!next) co_return;
    for (const Owned<TowerWave>& wave : next->waves)
        if (wave)
            for (const TowerEnemy* enemy : SelectTowerPreview(config, *wave).enemies)
                co_await LoadTowerEnemyAsync(enemy);
}

void TowerRooms::HideEnemies() {
    _preview.End();
    FinishSlide();
    _areEnemiesShown = false;
    if (_room) _room->HideEnemies();
}

} // namespace vettle
