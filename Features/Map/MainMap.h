#pragma once

#include "Features/Map/GlobalMap.h"
#include "Features/Map/MapEpisode.h"
#include "Services/Events/EventType.h"

namespace vettle {

// The map's scene: the global map, or the map of one sector. It loads the maps and tells the HUD of each change.
class MainMap : public View {
public:
    static MainMap& Create(); // in the active scene

    Task<> InitializeAsync(); // ends when the first map is shown

private:
    void OnCreated() override;
    void OnMainMapTypeUpdate(const EventType::OnMainMapUpdateType& update);

    class Opening; // sets `_isOpening` while it exists, so that an error resets it, too

    // Do nothing while another map opens.
    Task<> OpenLocalMapAsync(MapSectorType sector, bool withTransition);
    Task<> OpenGlobalMapAsync(bool withTransition);

    void ShowLocalMap();
    void RaiseLocalMapUpdate() const;
    Task<> ShowGlobalMapAsync();
    Task<bool> TryLoadLocalMapAsync(MapSectorType sector);
    void TrackScreenShow(const char* screen);
    void ReleaseLocalMap();
    void ReleaseGlobalMap();

    AssetReference<MapEpisode> _localMapReference;
    AssetReference<MapSectorNarrativesStaticData> _localMapNarrative;
    Handle<MapEpisode> _localMap;
    AssetReference<GlobalMap> _globalMapReference;
    Handle<GlobalMap> _globalMap;
    MapSectorType _lastSelectedMap = MapSectorType::Junkyard;
    std::string _previousScreen; // its name for analytics
    bool _isOpening = false;
};

Task<> OpenMapAsync(); // call it in the map's scene

} // namespace vettle
