#pragma once

#include "Features/Map/GlobalMapSectorGroup.h"
#include "Platform/Engine/Core/Asset.h"
#include "Services/Scene/SpinnerAnimation.h"
#include "Services/StaticData/MapData.h"

namespace vettle {

// The place of a group. The group is loaded when its place comes into view.
class MapSectorGroupLoadTrigger : public View {
public:
    MapSectorsGroupType GroupType() const { return _groupType; }

private:
    Setting<MapSectorsGroupType> _groupType{this, "groupType"};
};

// The global map is too large to be loaded as a whole. A group is loaded when it comes into view, and stays until
// another group needs its memory; the farthest one is removed first.
class GlobalMapSectors : public View {
public:
    Task<> InitializeAsync(); // ends when the player's own group is loaded

    std::vector<GlobalMapSectorGroup*> GetActiveGroups() const;
    GlobalMapSectorGroup* TryGetActiveGroup(MapSectorType sector) const;
    int GetGroupsInMemory() const; // including groups that are being loaded

    Event<MapSectorType> sectorClicked;

private:
    struct Group {
        MapSectorGroupLoadTrigger* trigger = nullptr;
        bool isWanted = false;  // its place is on the screen
        bool hasFailed = false; // it is tried again only after the group has left the screen
        Running load = {};
        AssetReference<GlobalMapSectorGroup> asset = {};
        Handle<GlobalMapSectorGroup> view = {};
        Handle<SpinnerAnimation> spinner = {};

        bool IsInMemory() const { return view || load.IsRunning(); }
    };

    void OnUpdate() override;
    void UpdateVisibleGroups();
    void RemoveFarthestGroup();
    void LoadNext();
    Task<> LoadAsync(MapSectorsGroupType type);
    void ShowSpinner(Group& group, bool isShown);
    Group* FindGroup(MapSectorsGroupType type);

    PartList<MapSectorGroupLoadTrigger> _triggers{this, "triggers", 3};
    Part<View> _loadedSectorsContainer{this, "loadedSectorsContainer"};
    Template<SpinnerAnimation> _spinner{this, "spinner"};

    std::vector<Group> _groups; // in the order of their triggers
    bool _isStreaming = false;
    int _framesUntilDeletion = 0;
};

} // namespace vettle
