#pragma once

#include "Features/Map/PVELevelPoint.h"
#include "Platform/Engine/Core/Asset.h"
#include "Platform/Engine/UI/RobotFigure.h"

namespace vettle {

// The map of one sector: its levels along a road, by day on the easy difficulty and by night on the others. Each sector
// has its own layout.
class MapEpisode : public View {
public:
    // `narrative` has the dialogues before the levels.
    void Construct(AssetReference<MapSectorNarrativesStaticData> narrative);

private:
    void ApplyDifficulty(LevelDifficulty difficulty);
    void PlaceRobot();
    float GetHiddenArea(const Box& figure, int nextLevel) const;
    void OnPVEPointClick(int levelIndex);
    void OpenSagaLevelInfoPopup(int levelIndex);
    Task<> PlayDialogueAndLaunchBattle(int levelIndex);
    Task<> TryPlayDialogueAsync(int levelIndex);

    Setting<Color> _roadBed{this, "roadBed"}; // the sector's own colours, by day
    Setting<Color> _roadAhead{this, "roadAhead"};
    Setting<std::string> _lockedLevel{this, "lockedLevel"};
    Part<View> _dayBackground{this, "dayBackground"};
    Part<View> _nightBackground{this, "nightBackground"};
    PartList<MapRoad> _roads{this, "roads", 11}; // the first road leads to the second level
    PartList<PVELevelPoint> _levelPoints{this, "levelPoints", 12};
    Part<RobotFigure> _robot{this, "robot"}; // the player's current robot, near the next level

    AssetReference<MapSectorNarrativesStaticData> _narrative;
};

} // namespace vettle
