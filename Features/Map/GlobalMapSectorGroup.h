#pragma once

#include "Platform/Engine/UI/Animator.h"
#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/Scenery.h"
#include "Services/Scene/CollisionObserver.h"
#include "SharedCode/Config/GameEnums.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

// One sector on the global map. It is locked until the sector before it is completed.
class MapSectorEntry : public View {
public:
    MapSectorType SectorType() const { return _sectorType; }
    void SetState(bool isLocked, int stars, int totalStars);
    void Highlight(); // marks the sector that the player should play next

    Event<MapSectorType> clicked;

private:
    void OnCreated() override;

    Setting<MapSectorType> _sectorType{this, "sectorType"};
    Setting<Color> _textHighlightColor{this, "textHighlightColor"};
    Setting<Color> _textLockedColor{this, "textLockedColor"};
    Part<Image> _nextPlate{this, "nextPlate"}; // on the sector to play next
    Part<RobotPortrait> _robot{this, "robot"}; // the player's robot on that sector
    Part<Label> _name{this, "name"};
    Part<Label> _starCounter{this, "starCounter"};
    Links<> _activeStateObjects{this, "activeStateObjects"};
    Links<> _inactiveStateObjects{this, "inactiveStateObjects"};
    bool _isLocked = true;
};

// A part of the global map with its sectors. Each group has its own layout.
class GlobalMapSectorGroup : public View {
public:
    bool HasSectorType(MapSectorType sector) const { return FindEntry(sector) != nullptr; }
    MapSectorEntry* FindEntry(MapSectorType sector) const;
    void UpdateState();
    void Animate(); // shows that a sector was unlocked; without an animation if this happened earlier

    Scenery& Background() const { return *_background; }
    Event<MapSectorType> clicked;

private:
    void OnCreated() override;

    Setting<bool> _isPermanentlyLocked{this, "isPermanentlyLocked"};
    Part<Scenery> _background{this, "background"};
    PartList<MapSectorEntry> _entries{this, "entries", 1};
    Part<Animator> _unlockedAnimator{this, "unlockedAnimator"};
};

} // namespace vettle
