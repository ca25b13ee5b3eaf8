#pragma once

#include "Features/Map/MapRoad.h"
#include "Platform/Engine/Core/Tween.h"
#include "Services/Scene/CollisionObserver.h"
#include "UI/Items/LevelWidgets.h"

namespace vettle {

// A level on the road of its sector: locked, the next one, or completed, with its stars. Changes after a victory appear
// when the map plays its animations.
class PVELevelPoint : public View {
public:
    // `road` leads to this level; null for the first one.
    void Initialize(int levelIndex, MapRoad* road, const std::string& lockedByDay);
    int LevelIndex() const { return _levelIndex; }

    Event<int> onClick;

private:
    void RegisterAnimations();
    void UpdateState();
    void ShowState(LevelState state);
    void SetRoadVisible(bool isVisible) const;
    void OnTap();
    void ExecuteClick();

    Task<> PlayCompletedAsync(CancelToken token);
    Task<> PlayUnlockAsync(CancelToken token);
    Task<> PlayNewStarsAsync(int count, CancelToken token);

    Part<DifficultySpriteChanger> _lockObject{this, "lockObject"};
    Part<DifficultySpriteChanger> _unlockObject{this, "unlockObject"};
    Part<DifficultySpriteChanger> _completedObject{this, "completedObject"};
    Part<Label> _number{this, "number"};
    Setting<Color> _unlockedColor{this, "unlockedColor"};
    Setting<Color> _lockedColor{this, "lockedColor"};
    Setting<Color> _nextColor{this, "nextColor"};
    Setting<float> _nextSize{this, "nextSize", 48}; // of its number
    Part<LevelStarsComponent> _starsComponent{this, "starsComponent"};
    PartList<Image> _flyingStars{this, "flyingStars", 3};

    int _levelIndex = 0;
    float _usualSize = 0; // of the number
    Handle<MapRoad> _road;
    CollisionObserver* _collisionObserver = nullptr;
    LatestTween _breathing;
};

} // namespace vettle
