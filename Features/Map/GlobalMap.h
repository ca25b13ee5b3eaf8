#pragma once

#include "Features/Map/GlobalMapSectors.h"
#include "Platform/Engine/Scene/Camera.h"
#include "Platform/Engine/UI/ParticleEffect.h"

namespace vettle {

// The whole land, which a finger moves to the left and right. A tap on an open sector leads there.
class GlobalMap : public View {
public:
    Task<> InitializeAsync(); // until it can be shown

    Event<MapSectorType> sectorClicked;

private:
    void OnUpdate() override;
    void FocusOnActiveSectorGroup();
    Task<> AnimateSectorsAsync();

    bool _isClickBlocked = false; // a list lies over it
    Part<Camera> _camera{this, "camera"};
    Part<Node> _touches{this, "touches"};
    Part<GlobalMapSectors> _globalMapSectors{this, "globalMapSectors"};
    Part<ParticleEffect> _unlockedPS{this, "unlockedPS"};
};

} // namespace vettle
