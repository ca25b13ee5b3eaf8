#include "Features/Map/GlobalMap.h"

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/UI/Screen.h"
#include "Services/Events/EventService.h"
#include "Services/Events/EventType.h"
#include "Services/GameServices.h"
#include "Services/Map/MapService.h"
#include "Services/Sound/AudioService.h"
#include "Services/StaticData/CommonStaticData.h"
#include "UI/Controls/Scroller2D.h"
#include "UI/Windows/Foreground.h"

namespace vettle {

Task<> GlobalMap::InitializeAsync() {
    OnUpdate();
    _touches->Attach<Collider>();
    auto& swipes = _touches->Attach<PointerSwipeDetector>();
    swipes.isClickPassthroughEnabled = true;
    swipes.swipeDistanceThreshold = 600; // in units of the canvas, which is 1080 units high
    swipes.noDistanceThreshold = 100;
    auto& scroller =
        _globalMapSectors->Attach<Scroller2D>(*_camera, swipes, Services().map.GetGlobalMapSettings().scrollerParams);
    Listen(_globalMapSectors->sectorClicked, [this](MapSectorType sector) {
        if (!_isClickBlocked) sectorClicked.Raise(sector);
    });
    Listen(Services().events.On<EventType::OnGlobalDifficultyStateChanged>(),
           [this](const EventType::OnGlobalDifficultyStateChanged& list) {
               _isClickBlocked = list.opened.value_or(_isClickBlocked);
           });
    Listen(Services().map.onDifficultyChanged, [this](LevelDifficulty) {
        for (GlobalMapSectorGroup* group : _globalMapSectors->GetActiveGroups()) group->UpdateState();
    });
    co_await _globalMapSectors->InitializeAsync();
    scroller.UpdateContentBounds();
    FocusOnActiveSectorGroup();
    AnimateSectorsAsync();
}

// The camera shows exactly the area of the canvas, and the world always fills it.
void GlobalMap::OnUpdate() {
    const Vector2 canvas = Screen::Current().CanvasSize();
    _camera->orthographicSize = canvas.y / 2;
    if (_globalMapSectors->Size() == canvas) return;
    _globalMapSectors->SetSize(canvas);
    if (auto* const scroller = _globalMapSectors->Find<Scroller2D>()) scroller->UpdateContentBounds();
}

// A newly unlocked sector comes first, so that the player sees it.
void GlobalMap::FocusOnActiveSectorGroup() {
    const MapService& map = Services().map;
    for (const MapSectorType sector : {map.GetNewUnlockedSector(), map.GetStartingMapType()})
        if (const GlobalMapSectorGroup* const group = _globalMapSectors->TryGetActiveGroup(sector))
            return _globalMapSectors->Find<Scroller2D>()->FocusOn(group->FindEntry(sector)->Position());
}

// Waits until the curtain has risen. Until then a new sector stays grey.
Task<> GlobalMap::AnimateSectorsAsync() {
    const Handle<GlobalMapSectorGroup> opened =
        _globalMapSectors->TryGetActiveGroup(Services().map.GetNewUnlockedSector());
    if (opened) opened->Background().SetMaterial(StaticData().materials->mapSpriteGrayScale.Make());
    co_await Until([] { return !Foreground::Now().isCurtainVisible; });
    for (GlobalMapSectorGroup* group : _globalMapSectors->GetActiveGroups()) group->Animate();
    if (!opened) co_return;
    Services().map.ResetNewUnlockedSector();
    Services().audio.PlaySound(AudioContainer{{}, "LockOpens"});
    co_await Delay(Seconds(0.4));
    if (!opened) co_return;
    _unlockedPS->SetPosition(opened->Position());
    _unlockedPS->Play();
    const auto material = std::make_shared<Material>();
    opened->Background().SetMaterial(material);
    Play(ChangeFrom(1.0f, 0.0f, Seconds(0.6), [material](float left) { material->Set("_Dissolve", left); }));
}

} // namespace vettle
