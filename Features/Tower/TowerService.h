#pragma once

#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/Handle.h"
#include "Services/Battles/ITowerService.h"
#include "Services/GameServices.h"
#include "Services/Session/ServicesBootstrapper.h"
#include "Services/StaticData/BattleData.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Towers/TowerEnums.h"

namespace vettle {

class EventService;
class TowerBattle;
class TowerRooms;
class TransitionBackgroundController;
enum class TransitionBackgroundVisualType;
namespace EventType {
struct OnSceneLoaded;
}

struct TowerRoomChoice {
    TowerId towerId;
    int roomIndex = 0;
    int waveIndex = 0;

    bool operator==(const TowerRoomChoice&) const = default;
};

// The room that the player has selected in a tower, and the one that they have challenged. Both are reset when the
// player leaves the tower's scene. The player model keeps the progress.
class TowerService final : public ITowerService {
public:
    explicit TowerService(EventService& events);
    ~TowerService();

    std::optional<TowerSelection> TryGetCurrentSelection() const override;
    std::optional<int> TryGetChallengeRoomNumber() const override;
    void ApplyRoomCompletion(const TowerRoomCompletedMessage& completed) override;

    const std::optional<TowerRoomChoice>& Selected() const { return _selected; }
    const std::optional<TowerRoomChoice>& Challenged() const { return _challenged; }
    void Select(const TowerId& tower, int roomIndex); // ends a challenge
    void ShowWave(int waveIndex) { _selected->waveIndex = waveIndex; }
    void Challenge(const TowerRoomChoice& room) { _selected = _challenged = room; }
    void EndChallenge() { _challenged.reset(); }
    TowerRoomType GetChallengedRoomType() const;

    // Loads the level of this room, or of the challenged or selected one. Empty if the tower has no environment.
    Task<std::optional<LevelContainer>> LoadLevelAsync(TowerRoomChoice room) const;
    Task<std::optional<LevelContainer>> LoadCurrentLevelAsync() const;

    // Doors that close before a battle and open after it
    Task<> PrepareDoorsAsync() const;
    void CloseDoors(TransitionBackgroundVisualType visual) const; // shows the number of the challenged room
    void OpenDoors() const;

    // Closes the selection of robots, the battle or its result behind the doors, and opens the tower's menu. If the
    // menu can't open, the workshop loads.
    void ReturnToMenu(TransitionBackgroundVisualType visual);

    std::weak_ptr<TowerBattle> battle; // in the current scene
    Handle<TowerRooms> rooms;          // the scenery behind the menu; null if no scene shows the battle

private:
    Task<> ReturnToMenuAsync(TransitionBackgroundVisualType visual);
    void OnSceneLoaded(const EventType::OnSceneLoaded& loaded);

    std::optional<TowerRoomChoice> _selected, _challenged;
    std::shared_ptr<TransitionBackgroundController> _doors;
    Subscription _sceneLoaded;
    Latest _returning;
};

inline TowerService& Towers() { return Services().towers; }

} // namespace vettle
