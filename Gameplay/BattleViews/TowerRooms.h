#pragma once

#include "Gameplay/BattleViews/BattleScene.h"
#include "Gameplay/BattleViews/TowerRoom.h"

namespace vettle {

struct ITowerService;
namespace EventType {
struct OnTowerRoomChanged;
}

// The template of the boss's room has the name of the tower's usual room, followed by "Boss".
TemplateId GetTowerRoomTemplate(const TowerId& tower, TowerRoomType type);

// Shows the selected room and its enemies behind the tower's menu. When the player selects another room, the rooms
// slide like floors that pass a lift. The visible room becomes the battleground.
class TowerRooms : public Attachment {
public:
    TowerRooms(Node& scene, const ITowerService& towers); // `scene` is the `BattleScene`

    bool AreEnemiesShown() const { return _areEnemiesShown; } // those of the latest selection
    void HideEnemies();                                       // the battle shows its own enemies
    Event<> changed;                                          // the enemies have appeared or are loading

private:
    void OnRoomChanged(const EventType::OnTowerRoomChanged& event);
    void Enter(const ITowerRoomConfig& row, bool isLower);
    void FinishSlide();
    Task<> ShowEnemiesAsync(const ITowerRoomConfig* row, int wave);
    Task<> LoadNextRoomAsync() const;

    BattleScene& _scene;
    TowerId _tower; // null before the first room
    int _roomIndex = 0;
    Handle<TowerRoom> _room, _leaving;
    LatestTween _slide;
    Latest _preview, _loadingAhead;
    bool _areEnemiesShown = false;
};

} // namespace vettle
