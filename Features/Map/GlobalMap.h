#pragma once

#include "Features/Map/GlobalMapSectors.h"
#include "Platform/Engine/Scene/Camera.h"
#include "Platform/Engine/UI/ParticleEffect.h"

namespace vettle {

// The map of all sectors. The player scrolls it to the left and right, and taps an open sector to enter it.
class GlobalMap : public View {
public:
    Task<> InitializeAsync(); // ends when the map can be shown

    Event<MapSectorType> sectorClicked;

private:
    void OnUpdate() override;
    void FocusOnActiveSectorGroup();
    Task<> AnimateSectorsAsync();

    bool _isClickBlocked = false; // while a list covers the map
    Part<Camera> _camera{this, "camera"};
    Part<Node> _touches{this, "touches"};
    Part<GlobalMapSectors> _globalMapSectors{this, "globalMapSectors"};
    Part<ParticleEffect> _unlockedPS{this, "unlockedPS"};
};

} // namespace vettle
