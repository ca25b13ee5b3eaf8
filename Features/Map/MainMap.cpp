#include "Features/Map/MainMap.h"

#include "Features/Map/MainMapHUD.h"
#include "Features/Start/PresentationPopups.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "Services/Analytics/AnalyticsSenderService.h"
#include "Services/Assets/AssetLoaderService.h"
#include "Services/Events/EventService.h"
#include "Services/Map/MapResourceProvider.h"
#include "Services/Map/MapService.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/Loading/LoadingCurtain.h"
#include "UI/Windows/UIService.h"

namespace vettle {

constexpr const char* kCurtainSource = "MainMap";

class MainMap::Opening {
public:
    Opening(MainMap& map, bool withTransition) : _map(map) {
        _map._isOpening = true;
        if (withTransition) _curtain.emplace(Services().curtain, kCurtainSource);
    }
    ~Opening() { _map._isOpening = false; }
    Opening(const Opening&) = delete;

    Task<> LiftCurtainAsync() const { return Services().curtain.HideAsync(kCurtainSource); }

private:
    MainMap& _map;
    std::optional<CurtainHold> _curtain;
};

MainMap& MainMap::Create() { return Build<MainMap>(Stage::Current().scenes.Active(), "MainMap"); }

void MainMap::OnCreated() {
    Listen<&MainMap::OnMainMapTypeUpdate>(Services().events.On<EventType::OnMainMapUpdateType>());
    Listen(Services().events.On<EventType::OnBackToLocalMap>(),
           [this](const auto&) { OpenLocalMapAsync(_lastSelectedMap, true); });
}

// The HUD also raises this event, to open the global map.
void MainMap::OnMainMapTypeUpdate(const EventType::OnMainMapUpdateType& update) {
    if (!_globalMap && update.state == MapSectorType::None) OpenGlobalMapAsync(true);
}

Task<> MainMap::InitializeAsync() {
    const MapSectorType sector = Services().map.GetCurrentMapType();
    return sector == MapSectorType::None ? OpenGlobalMapAsync(false) : OpenLocalMapAsync(sector, false);
}

Task<> MainMap::OpenLocalMapAsync(MapSectorType sector, bool withTransition) {
    if (_localMap || _isOpening) co_return;
    const Opening opening(*this, withTransition);
    _lastSelectedMap = sector;
    Services().map.SetCurrentMapType(sector);
    const bool isThere = co_await TryLoadLocalMapAsync(sector);
    if (isThere)
        ShowLocalMap();
    else
        ReleaseLocalMap();
    const bool isWorldThere = !isThere && !_globalMap;
    if (isWorldThere) co_await ShowGlobalMapAsync();
    co_await opening.LiftCurtainAsync();
    if (isThere) Services().events.Raise(EventType::OnLocalMapReady{});
    if (isWorldThere) Services().events.Raise(EventType::OnGlobalMapReady{});
}

static Task<bool> DownloadAsync(std::vector<std::string> keys) {
    try {
        co_return co_await Services().assetLoader.DownloadAsync(std::move(keys));
    } catch (const std::exception& error) {
        LogWarning(error.what());
        co_return false;
    }
}

Task<bool> MainMap::TryLoadLocalMapAsync(MapSectorType sector) {
    if (!co_await DownloadAsync({GetLocalMapKey(sector), GetMapNarrativesKey(sector)})) {
        co_await ShowNoInternetConnectionPopupAsync({});
        co_return false;
    }
    AssetLoaderService& assets = Services().assetLoader;
    _localMapReference = co_await assets.LoadAsync<MapEpisode>(GetLocalMapKey(sector));
    _localMapNarrative = co_await assets.LoadAsync<MapSectorNarrativesStaticData>(GetMapNarrativesKey(sector));
    co_return _localMapReference&& _localMapNarrative;
}

void MainMap::ShowLocalMap() {
    ReleaseGlobalMap();
    _localMap = Instantiate(_localMapReference, *this);
    _localMap->Construct(std::move(_localMapNarrative));
    RaiseLocalMapUpdate();
    TrackScreenShow("local_map");
}

void MainMap::RaiseLocalMapUpdate() const {
    const MapSectorStaticData* const data = Services().map.GetSectorStaticInfo(_lastSelectedMap);
    Services().events.Raise(
        EventType::OnMainMapUpdateType{_lastSelectedMap, data ? Translate(data->localizationNameKey) : std::string()});
}

Task<> MainMap::OpenGlobalMapAsync(bool withTransition) {
    if (_globalMap || _isOpening) co_return;
    const Opening opening(*this, withTransition);
    co_await ShowGlobalMapAsync();
    co_await opening.LiftCurtainAsync();
    if (_globalMap) Services().events.Raise(EventType::OnGlobalMapReady{});
}

Task<> MainMap::ShowGlobalMapAsync() {
    while (!_globalMapReference) {
        _globalMapReference = co_await Services().assetLoader.LoadAsync<GlobalMap>("GlobalMap");
        if (_globalMapReference) break;
        co_await ShowNoInternetConnectionPopupAsync({});
        if (_localMap) co_return RaiseLocalMapUpdate(); // the HUD already shows the controls of the global map
    }
    ReleaseLocalMap();
    _globalMap = Instantiate(_globalMapReference, *this);
    co_await _globalMap->InitializeAsync();
    Listen(_globalMap->sectorClicked, [this](MapSectorType sector) {
        GivePressFeedback(GameSound::ClickDefault);
        OpenLocalMapAsync(sector, true);
    });
    TrackScreenShow("global_map");
    Services().events.Raise(EventType::OnMainMapUpdateType{{}, Translate("feature_map_btn_text_global_map")});
}

void MainMap::TrackScreenShow(const char* screen) {
    Services().analytics.HandleScreenShow(screen, std::exchange(_previousScreen, screen));
}

void MainMap::ReleaseLocalMap() {
    if (_localMap) _localMap->Destroy();
    _localMap = {};
    _localMapReference.Release();
    _localMapNarrative.Release();
}

void MainMap::ReleaseGlobalMap() {
    if (_globalMap) _globalMap->Destroy();
    _globalMap = {};
    _globalMapReference.Release();
}

// The HUD opens first, because it listens to the map's events.
Task<> OpenMapAsync() {
    if (!co_await Services().ui.OpenWindowWithLoadingScreenAsync<MainMapHUD>())
        throw std::runtime_error("the map has no HUD");
    co_await MainMap::Create().InitializeAsync();
}

} // namespace vettle
