#include "Features/Map/GlobalMap.h"

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Screen.h"
#include "Services/GameServices.h"
#include "Services/Map/MapService.h"
#include "Services/Sound/AudioService.h"
#include "UI/Controls/Scroller2D.h"

namespace vettle {

Task<> GlobalMap::InitializeAsync() {
    OnUpdate();
    _touches->Attach<Collider>();
    auto& swipes = _touches->Attach<PointerSwipeDetector>();
    swipes.isClickPassthroughEnabled = true;
    swipes.swipeDistanceThreshold = 600; // a unit is one of 1080 on the screen's height
    swipes.noDistanceThreshold = 100;
    auto& scroller =
        _globalMapSectors->Attach<Scroller2D>(*_camera, swipes, Services().map.GetGlobalMapSettings().scrollerParams);
    Listen(_globalMapSectors->sectorClicked, [this](MapSectorType sector) { sectorClicked.Raise(sector); });
    co_await _globalMapSectors->InitializeAsync();
    scroller.UpdateContentBounds();
    FocusOnActiveSectorGroup();
    AnimateSectors();
}

// It sees what a canvas has room for.
void GlobalMap::OnUpdate() { _camera->orthographicSize = Screen::Current().CanvasSize().y / 2; }

void GlobalMap::FocusOnActiveSectorGroup() {
    const MapSectorType current = Services().map.GetCurrentMapType();
    const MapSectorType sector = current == MapSectorType::None ? MapSectorType::Junkyard : current;
    if (const GlobalMapSectorGroup* const group = _globalMapSectors->TryGetActiveGroup(sector))
        _globalMapSectors->Find<Scroller2D>()->FocusOn(group->FindEntry(sector)->Position());
}

void GlobalMap::AnimateSectors() {
    for (GlobalMapSectorGroup* group : _globalMapSectors->GetActiveGroups()) group->Animate();
    GlobalMapSectorGroup* const opened = _globalMapSectors->TryGetActiveGroup(Services().map.GetNewUnlockedSector());
    if (!opened) return;
    Services().audio.PlaySound(AudioContainer{{}, "LockOpens"});
    _unlockedPS->SetPosition(opened->Position());
    _unlockedPS->Play();
    const auto material = std::make_shared<Material>();
    opened->Background().SetMaterial(material);
    Play(ChangeFrom(1.0f, 0.0f, Seconds(0.6), [material](float left) { material->Set("_Dissolve", left); }));
    Services().map.ResetNewUnlockedSector();
}

} // namespace vettle
