#pragma once

#include "Gameplay/BattleViews/BattleScene.h"
#include "Gameplay/BattleViews/TowerRoom.h"

namespace vettle {

struct ITowerService;
namespace EventType {
struct OnTowerRoomChanged;
}

// The boss's room has the name of the tower's usual one and "Boss".
TemplateId GetTowerRoomTemplate(const TowerId& tower, TowerRoomType type);

// Behind the menu of a tower: the room that the player looks at, with its enemies. Another one slides in as floors pass
// a lift. The room that is shown is the place of the battle.
class TowerRooms : public Attachment {
public:
    TowerRooms(Node& scene, const ITowerService& towers); // of the battle

    bool AreEnemiesThere() const { return _areEnemiesThere; } // of the room and wave that were chosen last
    void HideEnemies();                                       // the battle brings its own
    Event<> changed;                                          // enemies have come, or are awaited

private:
    void OnRoomChanged(const EventType::OnTowerRoomChanged& event);
    void Enter(const ITowerRoomConfig& row, bool isLower);
    void Arrive();
    Task<> ShowEnemiesAsync(const ITowerRoomConfig* row, int wave);
    Task<> LoadNextRoomAsync() const;

    BattleScene& _scene;
    TowerId _tower; // null before the first room
    int _roomIndex = 0;
    Handle<TowerRoom> _room, _leaving;
    LatestTween _slide;
    Latest _preview, _loadingAhead;
    bool _areEnemiesThere = false;
};

} // namespace vettle
