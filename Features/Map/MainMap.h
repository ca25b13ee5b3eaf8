#pragma once

#include "Features/Map/GlobalMap.h"
#include "Features/Map/MapEpisode.h"
#include "Services/Events/EventType.h"

namespace vettle {

// The map's scene: the whole land, or one sector of it. It loads what it shows and tells the HUD of each change.
class MainMap : public View {
public:
    static MainMap& Create(); // in the scene that is there

    Task<> InitializeAsync(); // until the first view is there

private:
    void OnCreated() override;
    void OnMainMapTypeUpdate(const EventType::OnMainMapUpdateType& update);

    class Opening; // while it lasts, and however it ends

    // Nothing happens while another one opens.
    Task<> OpenLocalMapAsync(MapSectorType sector, bool withTransition);
    Task<> OpenGlobalMapAsync(bool withTransition);

    void ShowLocalMap();
    void TellOfLocalMap() const;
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
    std::string _previousScreen; // as analytics know it
    bool _isOpening = false;
};

Task<> OpenMapAsync(); // in its scene

} // namespace vettle
