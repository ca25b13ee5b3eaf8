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

// Where the player is in a tower, from the hub until he leaves its scene: the room that he looks at, and the one that
// he fights for. What he has won is kept by the rules.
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

    // The level of that room, or of the one that the player is about. Empty when its tower has no place.
    Task<std::optional<LevelContainer>> LoadLevelAsync(TowerRoomChoice room) const;
    Task<std::optional<LevelContainer>> LoadCurrentLevelAsync() const;

    // Doors that close before a fight and open after it
    Task<> PrepareDoorsAsync() const;
    void CloseDoors(TransitionBackgroundVisualType visual) const; // with the number of the challenged room
    void OpenDoors() const;

    // From the choice of robots or a result, behind the doors. Who can't get there finds himself in the workshop.
    void ReturnToMenu(TransitionBackgroundVisualType visual);

    std::weak_ptr<TowerBattle> battle; // on the scene
    Handle<TowerRooms> rooms;          // behind the menu; none when nobody shows the battle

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
