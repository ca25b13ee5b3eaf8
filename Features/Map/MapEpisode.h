#pragma once

#include "Features/Map/PVELevelPoint.h"
#include "Platform/Engine/Core/Asset.h"
#include "Platform/Engine/UI/RobotFigure.h"

namespace vettle {

// The map of one sector: its levels on their road, by day or, where it gets harder, by night. Each sector has a layout
// of its own.
class MapEpisode : public View {
public:
    // `narrative` is what is told before its levels.
    void Construct(AssetReference<MapSectorNarrativesStaticData> narrative);

private:
    void ApplyDifficulty(LevelDifficulty difficulty);
    void PlaceRobot();
    float HiddenBy(const Box& figure, int nextLevel) const;
    void OnPVEPointClick(int levelIndex);
    void OpenSagaLevelInfoPopup(int levelIndex);
    Task<> PlayDialogueAndLaunchBattle(int levelIndex);
    Task<> TryPlayDialogueAsync(int levelIndex);

    Setting<Color> _roadBed{this, "roadBed"}; // the sector's own colours, by day
    Setting<Color> _roadAhead{this, "roadAhead"};
    Setting<std::string> _lockedLevel{this, "lockedLevel"};
    Part<View> _dayBackground{this, "dayBackground"};
    Part<View> _nightBackground{this, "nightBackground"};
    PartList<MapRoad> _roads{this, "roads", 11}; // to the second level, and so on
    PartList<PVELevelPoint> _levelPoints{this, "levelPoints", 12};
    Part<RobotFigure> _robot{this, "robot"}; // the player's own, at the next level

    AssetReference<MapSectorNarrativesStaticData> _narrative;
};

} // namespace vettle
